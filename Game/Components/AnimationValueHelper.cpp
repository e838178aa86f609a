/*
 * Compares both numbers every frame with what was told last and tells subscribers about a
 * difference.
 */
#include "Game/Components/AnimationValueHelper.hpp"

#include <cmath>

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AnimationValueHelper);

void AnimationValueHelper::Describe(MemberTable& table)
{
    table.Member("IntValue", &AnimationValueHelper::_intValue);
    table.Member("FloatValue", &AnimationValueHelper::_floatValue);
}

void AnimationValueHelper::ChangeIntValue(int value)
{
    // Set before telling, so that Update doesn't tell the same value again.
    _intValue = _prevIntValue = value;
    _intValueChanged(value);
}

void AnimationValueHelper::ChangeFloatValue(float value)
{
    _floatValue = _prevFloatValue = value;
    _floatValueChanged(value);
}

void AnimationValueHelper::Update()
{
    // Measured from the last told value, so small steps add up: from 0, 0.0004 and 0.0008 stay
    // silent and 0.0012 is told.
    if (std::abs(_floatValue - _prevFloatValue) > 0.001f)
        ChangeFloatValue(_floatValue);
    if (_intValue != _prevIntValue)
        ChangeIntValue(_intValue);
}

} // namespace Corvanne::Pimbrel
