#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Container/Roles.hpp"
#include "Utilities/DateTime.hpp"

namespace Corvanne::Core {

class CommonProfile;
class NetworkTimeService;

// Knows when the player gets the next daily gift. Time goes by the server's clock, so that nobody gets one sooner by
// changing their own.
class DailyGiftClock final : public Object, public ITickable {
public:
    Utilities::TimeSpan NextDateLeft() const;

    // The next gift comes after so many seconds.
    void Wait(double seconds);
    // The clock is followed from here on. Whoever has not waited yet, or whose profile doesn't say how long, waits at
    // most so many seconds.
    void Follow(double seconds);
    void Tick() override;

private:
    bool _isFollowing = false;
    Need<CommonProfile> _profile{this};
    Need<NetworkTimeService> _time{this};
};

} // namespace Corvanne::Core
