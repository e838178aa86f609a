/*
 * Passes on the free space and memory that the native service reports, set against the configured
 * limit or converted.
 */
#include "Core/Base/Device/DiskSpaceService.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NativeService.hpp"

#include <cmath>

namespace Corvanne::Core {

int DiskSpaceService::GetFreeDiskSpace() const { return _nativeService->GetFreeMemorySpace(); }

// Negative when space is short: 300 free with a limit of 500 gives -200.
int DiskSpaceService::GetMissingDiskSpace() const { return GetFreeDiskSpace() - _commonConfig->FreeMemoryAlertCount; }

int DiskSpaceService::GetFreeRam() const
{
    // Multiplies by 1/1048576 and rounds up, so a single byte already gives 1.
    return static_cast<int>(std::ceil(static_cast<float>(_nativeService->GetFreeRam()) * 0x1p-20f));
}

} // namespace Corvanne::Core
