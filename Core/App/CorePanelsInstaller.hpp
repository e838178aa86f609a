#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Core/Panels/Panel.hpp"

namespace Corvanne::Core {

// Binds the framework's own screens and popups under their ids.
class CorePanelsInstaller final : public Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<Panel> _staticSplash; // stands in the boot scene
};

} // namespace Corvanne::Core
