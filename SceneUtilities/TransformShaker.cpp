/*
 * Puts a node at a random point around its resting place on each update until a countdown ends,
 * then back.
 */
#include "SceneUtilities/TransformShaker.hpp"

#include "Engine/Math/Angle.hpp"
#include "Engine/Time.hpp"

#include <cmath>

namespace Corvanne::Utilities {

SCENE_COMPONENT(TransformShaker);

void TransformShaker::Describe(MemberTable& table)
{
    table.Member("ShakeAmount", &TransformShaker::_shakeAmount);
    table.Member("DecreaseFactor", &TransformShaker::_decreaseFactor);
    table.Member("ShakeDuration", &TransformShaker::_shakeDuration);
}

void TransformShaker::Shake()
{
    // During a shake the node is displaced, so taking its position again would make the resting
    // place drift.
    if (!Shaking())
        _originalPos = GetNode().LocalPosition();
    _shakeTime = _shakeDuration;
}

void TransformShaker::Update()
{
    if (!Shaking())
        return;
    _shakeTime -= Time::Delta() * _decreaseFactor;
    auto place = _originalPos;
    // Asked again after the countdown: the last update adds no offset and so restores the place.
    if (Shaking()) {
        auto angle = Radians(static_cast<float>(_random.Next(360)));
        // The root spreads the points evenly over the disc: a draw of 250 gives half the amount,
        // not a quarter.
        auto distance = _shakeAmount * std::sqrt(static_cast<float>(_random.Next(1001)) / 1000);
        place.x += distance * std::cos(angle);
        place.y += distance * std::sin(angle);
    }
    GetNode().SetLocalPosition(place);
}

} // namespace Corvanne::Utilities
