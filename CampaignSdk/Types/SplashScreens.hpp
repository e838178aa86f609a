// What stands on the screen before an advertisement. Times are in seconds.
#pragma once

#include "Utilities/BoxedValue.hpp"

namespace Corvanne::Orbisk {

struct ISplashScreen {
    virtual ~ISplashScreen() = default;
    Utilities::BoxedMap Attributes;
};

struct NoSplash final : ISplashScreen {
    double Timeout = 0; // the longest wait for the advertisement
};

struct LoaderSplash final : ISplashScreen {
    double MinTime = 0, MaxTime = 0;
};

// Announces the advertisement and counts down to it.
struct PopupSplash final : ISplashScreen {
    double Time = 0, Timeout = 0, MaxTime = 0;
    bool IsForced = false; // the player can't close it
};

} // namespace Corvanne::Orbisk
