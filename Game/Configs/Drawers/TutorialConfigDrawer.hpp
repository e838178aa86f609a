#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Game/Configs/TutorialConfig.hpp"

namespace Corvanne::Pimbrel {

// The cells that each tutorial leaves open, a row each.
class TutorialConfigDrawer final : public Core::ConfigSectionDrawer<TutorialConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, TutorialConfig& config) override;
};

} // namespace Corvanne::Pimbrel
