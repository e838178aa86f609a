/*
 * Moves a shown number towards its target on each update and writes it into the label through a
 * format. SetValue only sets the target and the start time, Update does the counting, and
 * SetValueForce skips it.
 */
#include "SceneUtilities/TextSmoothCounter.hpp"

#include "Engine/Time.hpp"
#include "Utilities/NumberExtensions.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(TextSmoothCounter);

void TextSmoothCounter::Describe(MemberTable& table)
{
    table.Member("TextFormat", &TextSmoothCounter::_textFormat);
    table.Member("LerpTime", &TextSmoothCounter::_lerpTime);
}

void TextSmoothCounter::Awake() { Show(std::to_string(_visualValue)); }

void TextSmoothCounter::SetValue(std::uint64_t value)
{
    _setTime = Time::Now();
    _targetValue = value;
}

void TextSmoothCounter::SetValueForce(std::uint64_t value)
{
    _visualValue = _targetValue = value;
    Show(std::to_string(value));
}

void TextSmoothCounter::Update()
{
    if (_visualValue == _targetValue)
        return;
    // A time of zero or less counts as over, which also avoids the division.
    auto passed = _lerpTime > 0 ? std::clamp((Time::Now() - _setTime) / _lerpTime, 0., 1.) : 1;
    bool up = _visualValue < _targetValue;
    // Unsigned values would wrap below zero, so the smaller is taken from the larger. From 0 to
    // 100, an update at a quarter of the time adds 25; one at half adds 38 of the remaining 75.
    auto way = up ? _targetValue - _visualValue : _visualValue - _targetValue;
    // The end is reached exactly, however large the number is.
    auto step =
        passed < 1 ? std::min(way, static_cast<std::uint64_t>(std::ceil(static_cast<long double>(way) * passed))) : way;
    if (step == 0)
        return;
    _visualValue = up ? _visualValue + step : _visualValue - step;
    Show(NumberExtensions::ToBigNumberString(_visualValue));
}

void TextSmoothCounter::Show(std::string number)
{
    auto text = _textFormat;
    // Only the first {0} is replaced.
    if (auto place = text.find("{0}"); place != std::string::npos)
        text.replace(place, 3, number);
    Text().Text = text;
}

} // namespace Corvanne::Utilities
