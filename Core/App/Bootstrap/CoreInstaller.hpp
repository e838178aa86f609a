#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

// Binds the framework: the application object, well-known nodes of the boot scene, what the profile keeps, settings and
// services. Services load in this order as far as their needs allow.
class CoreInstaller final : public Installer {
public:
    Engine::Handle<Engine::Node> RootTransform;
    Engine::Handle<Engine::Camera> SystemCamera;
    Engine::Handle<Engine::Node> GamePopupsRoot;
    Engine::Handle<Engine::Node> SystemPopupsRoot;
    Engine::Handle<Engine::Node> OverlayPopupsRoot;

    void InstallBindings(Engine::Container& container) override;
    static void Describe(Engine::MemberTable& table);

private:
    void BindBaseApp(Engine::Container& container);
    void BindInstances(Engine::Container& container);
    void BindBaseClasses(Engine::Container& container);
    void BindSections(Engine::Container& container);
    void BindServices(Engine::Container& container);
};

} // namespace Corvanne::Core
