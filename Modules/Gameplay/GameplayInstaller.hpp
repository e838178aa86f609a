#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

class PanelsConfig;

// Binds the screens and popups of a level, and the controller that leads through it.
class GameplayInstaller : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

protected:
    // The screens and popups in which the modes of the game differ, and the controller.
    virtual void InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea);

private:
    Handle<Node> _safeAreaRoot, _backgroundRoot; // on the level's own canvas
};

} // namespace Corvanne::Pimbrel
