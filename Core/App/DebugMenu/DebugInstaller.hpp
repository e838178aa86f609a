#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Core/Panels/SystemPanels/VersionPanel.hpp"

namespace Corvanne::Core {

// Binds the debug menu and the framework's pages. It runs after all other installers, and in development builds only. A
// game derives its own to add pages.
class DebugInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<VersionPanel> _versionPanel;
};

} // namespace Corvanne::Core
