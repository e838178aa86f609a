#pragma once

#include "Core/App/DebugMenu/DebugInstaller.hpp"

namespace Corvanne::Pimbrel {

// Adds the game's own pages to the debug menu.
class PimbrelDebugInstaller final : public Core::DebugInstaller {
public:
    void InstallBindings(Container& container) override;
};

} // namespace Corvanne::Pimbrel
