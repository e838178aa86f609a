#include "Core/Offers/Bonuses/DailyGiftClock.hpp"

#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"

namespace Corvanne::Core {

using Utilities::DateTime, Utilities::TimeSpan;

TimeSpan DailyGiftClock::NextDateLeft() const { return _profile->DailyGiftAvailabilityDate.Value() - _time->UtcNow(); }

void DailyGiftClock::Wait(double seconds)
{
    _profile->DailyGiftAvailabilityDate = _time->UtcNow().AddSeconds(seconds);
    _profile->DailyGiftWait = seconds;
    _profile->DailyGiftDateAhead = DateTime();
}

void DailyGiftClock::Follow(double seconds)
{
    _isFollowing = true;
    if (_profile->DailyGiftWait > 0)
        return;
    auto& date = _profile->DailyGiftAvailabilityDate;
    auto before = date.Value();
    Wait(seconds);
    if (before != DateTime() && before < date.Value())
        date = before;
}

// A wait that is longer than it was at first began while the clock stood ahead, and begins anew. Once the clock shows
// the time of that gift again, its own wait counts: nobody gains by turning the clock back and forth. But a gift that
// lies ready stays.
void DailyGiftClock::Tick()
{
    if (!_isFollowing)
        return;
    auto& date = _profile->DailyGiftAvailabilityDate;
    auto& ahead = _profile->DailyGiftDateAhead;
    auto now = _time->UtcNow(), latest = now.AddSeconds(_profile->DailyGiftWait);
    if (date.Value() > latest) {
        if (ahead == DateTime())
            ahead = date.Value();
        date = latest;
    } else if (ahead != DateTime() && ahead <= latest) {
        date = std::exchange(ahead, DateTime());
    } else if (date.Value() <= now) {
        ahead = DateTime();
    }
}

} // namespace Corvanne::Core
