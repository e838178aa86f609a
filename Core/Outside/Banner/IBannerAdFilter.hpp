#pragma once

namespace Corvanne::Core {

// May keep the banner away.
struct IBannerAdFilter {
    virtual bool IsBannerAllowed() = 0;
    virtual ~IBannerAdFilter() = default;
};

} // namespace Corvanne::Core
