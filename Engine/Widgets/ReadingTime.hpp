#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Time.hpp"

#include <algorithm>

namespace Corvanne {

// For what costs the player something: a tap counts only if they could have read what it is for. A finger that comes
// down too early was on its way to what stood there before, and so is the quick row of taps that it began. But nobody
// taps in vain for long.
class ReadingTime {
public:
    static constexpr double LongestRow = 3.5; // seconds after which it answers within a row, too

    // It appeared, or means something else from now on.
    void Begin() { _begin = Time::UnscaledNow(); }
    // Whether the finger was meant for it.
    bool Allows(const PointerEvent& press, double longestRow = LongestRow) const
    {
        double begin = std::max(_begin, press.FoundAt); // it may have been covered
        return press.RowBeganAt >= begin + PointerEvent::ReadingSeconds || press.PressedAt >= begin + longestRow;
    }

private:
    double _begin = 0;
};

} // namespace Corvanne
