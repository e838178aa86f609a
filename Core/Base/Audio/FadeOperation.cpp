/*
 * Advances a linear loudness factor over time, from a given start factor.
 */
#include "Core/Base/Audio/FadeOperation.hpp"

namespace Corvanne::Core {

FadeOperation::FadeOperation(Fade direction, float duration, float startFactor)
    : _direction(direction), _duration(duration), _factor(startFactor)
{
    if (duration > 0) {
        // The start factor becomes time already spent: fading out from 0.25 over 2 seconds starts
        // at 1.5, leaving 0.5.
        _progress = (direction == Fade::In ? startFactor : 1 - startFactor) * duration;
        return;
    }
    _factor = direction == Fade::In ? 1.f : 0.f;
    _completed = true;
}

void FadeOperation::UpdateProgress(float seconds)
{
    if (_duration <= 0)
        return;
    _progress += seconds;
    auto part = std::clamp(_progress / _duration, 0.f, 1.f);
    _factor = _direction == Fade::In ? part : 1 - part;
    _completed = part == 1;
}

} // namespace Corvanne::Core
