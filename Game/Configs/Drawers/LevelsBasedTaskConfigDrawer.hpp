#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Game/Configs/TasksConfig.hpp"

namespace Corvanne::Pimbrel {

// Warns of two tasks with one name.
class LevelsBasedTaskConfigDrawer final : public Core::ConfigSectionDrawer<TasksConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, TasksConfig& config) override;
};

} // namespace Corvanne::Pimbrel
