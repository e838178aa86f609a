#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

// Binds the screens and popups of a level, and the controller that leads through it.
class GameplayInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _safeAreaRoot, _backgroundRoot; // on the level's own canvas
};

} // namespace Corvanne::Pimbrel
