#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Time.hpp"

namespace Corvanne {

// For what costs the player something: a tap counts only if they could have read what it is for. A finger that comes
// down too early was on its way to what stood there before.
class ReadingTime {
public:
    // It appeared, or means something else from now on.
    void Begin() { _begin = Time::UnscaledNow(); }
    // Whether the finger was meant for it.
    bool Allows(const PointerEvent& press) const
    {
        return !press.IsStray && press.PressedAt >= _begin + PointerEvent::ReadingSeconds;
    }

private:
    double _begin = 0;
};

} // namespace Corvanne
