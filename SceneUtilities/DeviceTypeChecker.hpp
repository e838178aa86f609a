#pragma once

#include "Engine/Screen.hpp"

#include <algorithm>
#include <cmath>

namespace Corvanne::Utilities {

// Tells tablets from phones by the size and shape of the screen.
class DeviceTypeChecker {
public:
    static float DeviceDiagonalSizeInInches()
    {
        auto size = Screen::Size();
        return std::hypot(size.x / Screen::Dpi(), size.y / Screen::Dpi());
    }
    // The longer side by the shorter.
    static float GetAspectRatio()
    {
        auto size = Screen::Size();
        return std::max(size.x, size.y) / std::min(size.x, size.y);
    }
    static bool IsTablet() { return DeviceDiagonalSizeInInches() > 6.5f && GetAspectRatio() < 2; }
};

} // namespace Corvanne::Utilities
