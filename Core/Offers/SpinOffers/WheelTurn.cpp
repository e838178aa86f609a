/*
 * Turns a wheel clockwise to a given angle and calls OnTick as sectors pass.
 */
#include "Core/Offers/SpinOffers/WheelTurn.hpp"

#include "Engine/Motion/Tween.hpp"

#include <cmath>

namespace Corvanne::Core {

float WheelTurn::Way(float from) const
{
    float start = std::fmod(std::fmod(from, 360.f) + 360.f, 360.f);
    // From 300 to 90 with one full turn: 90 - 300 - 720 = -930, which ends at -630, the same as
    // 90.
    return Angle - start - 360 * (FullTurns + 1);
}

Task<> WheelTurn::Play(Node& wheel, std::stop_token token) const
{
    auto sectorAt = [this](float rotation) {
        float sector = 360.f / static_cast<float>(std::max(Sectors, 1));
        // Adding 0.5 puts the edges midway between sectors: with 8 of them and no shift, at 22.5
        // degrees.
        return std::floor((rotation + TickShift) / sector + 0.5f);
    };
    auto follow = [=, this, &wheel, last = sectorAt(wheel.LocalRotation())]() mutable {
        auto now = sectorAt(wheel.LocalRotation());
        if (std::exchange(last, now) != now && OnTick)
            OnTick();
    };
    co_await Tweens::RotateBy(wheel, Way(wheel.LocalRotation()), Seconds)
        .Ease(Curve)
        .OnUpdate(follow)
        .Wait(token, OnCancel::KillAndThrow);
}

} // namespace Corvanne::Core
