#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

// Binds the framework: the application object, well-known nodes of the boot scene, what the profile keeps, settings and
// services. Services load in this order as far as their needs allow.
class CoreInstaller final : public Installer {
public:
    Handle<Node> RootTransform;
    Handle<Camera> SystemCamera;
    Handle<Node> GamePopupsRoot;
    Handle<Node> SystemPopupsRoot;
    Handle<Node> OverlayPopupsRoot;

    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    void BindBaseApp(Container& container);
    void BindInstances(Container& container);
    void BindBaseClasses(Container& container);
    void BindSections(Container& container);
    void BindServices(Container& container);
};

} // namespace Corvanne::Core
