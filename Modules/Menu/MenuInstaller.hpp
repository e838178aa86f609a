#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::Pimbrel {

class PanelsConfig;

// Binds the menu's screens and the controller that plays it.
class MenuInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _safeAreaRoot, _backgroundRoot; // on the menu's own canvas
};

} // namespace Corvanne::Pimbrel
