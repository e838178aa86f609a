#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class ConfigService;
class CommonConfig;
class NativeService;

// How much storage and memory are free, in megabytes, and whether that is enough to save.
class DiskSpaceService final : public Service {
public:
    int GetFreeDiskSpace() const;
    // More than the threshold of the configuration.
    bool IsEnoughDiskSpace() const { return GetMissingDiskSpace() > 0; }
    // What is free beyond the threshold; negative when storage is missing.
    int GetMissingDiskSpace() const;
    int GetFreeRam() const;

private:
    Need<CommonConfig> _commonConfig{this};
    Ready<NativeService> _nativeService{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
