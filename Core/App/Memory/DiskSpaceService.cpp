#include "Core/App/Memory/DiskSpaceService.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Native/NativeService.hpp"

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
    constexpr int megabyte = 1024 * 1024;
    auto bytes = _nativeService->GetFreeRam();
    return bytes / megabyte + (bytes % megabyte > 0);
}

} // namespace Corvanne::Core
