/*
 * Answers how much disk space and RAM is free, by putting the native service's figures against the
 * configured alert level or into larger units.
 */
#include "Core/App/Memory/DiskSpaceService.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Native/NativeService.hpp"

#include <cmath>

namespace Corvanne::Core {

void DiskSpaceService::Construct(CommonConfig& commonConfig, NativeService& nativeService)
{
    _commonConfig = &commonConfig;
    _nativeService = &nativeService;
}

std::vector<RequireService> DiskSpaceService::Requirements() const
{
    return {Requires<NativeService>(), Requires<ConfigService>()};
}

int DiskSpaceService::GetFreeDiskSpace() const { return _nativeService->GetFreeMemorySpace(); }

int DiskSpaceService::GetMissingDiskSpace() const { return GetFreeDiskSpace() - _commonConfig->FreeMemoryAlertCount; }

int DiskSpaceService::GetFreeRam() const
{
    // Multiplying by 2^-20 divides by 1,048,576, and the result is rounded up: 1,572,864 gives 1.5
    // and so 2.
    return static_cast<int>(std::ceil(static_cast<float>(_nativeService->GetFreeRam()) * 0x1p-20f));
}

} // namespace Corvanne::Core
