#pragma once

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Whoever taps too early sees what is missing: the counter bounces.
class CounterBounce {
public:
    void Play(Component& owner, const Label& counter)
    {
        _bounce.Kill(true); // else the next one would begin with the size of the moment
        _bounce = Tweens::PunchScale(*counter.GetNode().Parent(), {0.4f, 0.4f}, 0.5f, 4, 0.5f).Owner(owner);
    }

private:
    Tween _bounce;
};

} // namespace Corvanne::Core
