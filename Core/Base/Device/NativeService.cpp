/*
 * Gives the service its desktop wrapper at startup, unless one was put in place before.
 */
#include "Core/Base/Device/NativeService.hpp"

#include "Core/Base/Device/DesktopNativeWrapper.hpp"

namespace Corvanne::Core {

Task<> NativeService::InitializeAsync(std::stop_token)
{
    if (!Wrapper)
        Wrapper = std::make_unique<DesktopNativeWrapper>();
    return FinishedTask();
}

} // namespace Corvanne::Core
