#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

// Binds what the game keeps for the whole run: its services, settings, saved sections and records. Services start in
// this order.
class PimbrelInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
};

} // namespace Corvanne::Pimbrel
