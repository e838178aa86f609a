#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

// Binds what plays the boards of a level: the rules, the board and the session. Every module gets a game of its own with
// a seed of its own.
class PimbrelGameplayInstaller final : public Core::Installer {
public:
    void InstallBindings(Engine::Container& container) override;
};

} // namespace Corvanne::Pimbrel
