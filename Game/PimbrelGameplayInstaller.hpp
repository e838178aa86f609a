#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Render/Camera.hpp"

namespace Corvanne::Pimbrel {

// Binds what plays the boards of a level: the rules, the board and the session. Every module gets a game of its own
// with a seed of its own.
class PimbrelGameplayInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    static void InstallPopups(Container& container);

    Handle<Camera> _gameplayCamera;
};

} // namespace Corvanne::Pimbrel
