/*
 * Puts a handler that does nothing on the navigation stack when a module is unloaded, and takes it
 * off when the next has loaded or the service ends.
 */
#include "Core/App/Modules/ModuleLoadService.hpp"

namespace Corvanne::Core {

void ModuleLoadService::Construct(IPlatformNavigationStack& navigationStack, IModuleHistory& moduleHistory)
{
    AddDisposer(moduleHistory.OnModuleUnloaded().Subscribe(
        [this, stack = &navigationStack](Engine::Container&) { _backKeyHold = stack->Subscribe([](int) {}); }));
    AddDisposer(moduleHistory.OnModuleLoaded().Subscribe([this](Engine::Container&) { _backKeyHold.Dispose(); }));
}

void ModuleLoadService::Terminate()
{
    _backKeyHold.Dispose();
    Service::Terminate();
}

} // namespace Corvanne::Core
