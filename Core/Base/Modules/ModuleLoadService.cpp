/*
 * From a module's unloading until the next one has loaded, an empty handler put on top of the
 * navigation stack swallows the Back key.
 */
#include "Core/Base/Modules/ModuleLoadService.hpp"

namespace Corvanne::Core {

void ModuleLoadService::Construct()
{
    AddDisposer(_moduleHistory->OnModuleUnloaded().Subscribe(
        [this](Container&) { _backKeyHold = _navigationStack->Subscribe([](int) {}); }));
    AddDisposer(_moduleHistory->OnModuleLoaded().Subscribe([this](Container&) { _backKeyHold.Dispose(); }));
}

void ModuleLoadService::Terminate()
{
    _backKeyHold.Dispose();
    Service::Terminate();
}

} // namespace Corvanne::Core
