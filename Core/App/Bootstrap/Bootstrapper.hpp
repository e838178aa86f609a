#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Templates.hpp"

#include <stop_token>
#include <vector>

namespace Corvanne::Core {

class DebugMenu;
class SceneContext;
class Service;

// Starts the application from the boot scene: composes its objects, loads every service after those it needs, and hands
// over to the application object. When the scene goes, so do the services.
class Bootstrapper final : public Component {
public:
    Handle<Installer> CoreInstaller;  // binds after the installers beside the scene context
    Handle<Installer> DebugInstaller; // binds last, in development builds only

    Handle<Node> DebugVersionPanel; // shown in development builds, with the version in its text

    // In the order in which they were loaded.
    const std::vector<Service*>& Services() const { return _services; }

    void Started() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    Task<> RunOrTell(std::stop_token token);
    Task<> RunAsync(std::stop_token token);
    void ShowVersion();
    Container& Compose(SceneContext& context);
    Task<> LoadServices(DebugMenu* menu, std::stop_token token);

    std::vector<Service*> _services;
    std::stop_source _start;
};

} // namespace Corvanne::Core
