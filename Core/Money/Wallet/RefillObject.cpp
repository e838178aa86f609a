/*
 * Places, scales and fades one icon from the time alone, so MoveTo needs nothing from earlier
 * calls. Three phases follow one another: springing aside, flying to the finish and bursting. With
 * the default times the icon arrives after 0.8 seconds and ends after 0.92.
 */
#include "Core/Money/Wallet/RefillObject.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RefillObject);

void RefillObject::Describe(MemberTable& table)
{
    using R = RefillObject;
    table.Member("Icon", &R::_icon).Required();
    table.Member("Counter", &R::_counter);
    table.Member("Group", &R::_group).Required();
    table.Member("ArrivalSounds", &R::_arrivalSounds);
    table.Member("SpringTime", &R::_springTime);
    table.Member("FlyTime", &R::_flyTime);
    table.Member("BurstTime", &R::_burstTime);
    table.Member("SpringSize", &R::_springSize);
    table.Member("Speed", &R::_speed);
    table.Member("FlySize", &R::_flySize);
    table.Member("Bend", &R::_bend);
    table.Member("BurstSize", &R::_burstSize);
}

void RefillObject::ShowCounter(bool isShown)
{
    if (!_counter)
        return;
    _counter->Text = "x" + std::to_string(CountValue);
    _counter->GetNode().SetActive(isShown);
}

std::string RefillObject::ArrivalSound() const
{
    // The sounds begin again after the last: with three of them, the icon of order 4 plays the
    // second.
    return _arrivalSounds.empty() ? "" : _arrivalSounds[static_cast<std::size_t>(Order) % _arrivalSounds.size()];
}

void RefillObject::MoveTo(float seconds, const Way& way)
{
    // Tells how far a phase has come, from 0 to 1. A phase without length jumps to 1 at its
    // beginning, which avoids a division by zero.
    auto part = [&](float begin, float length) {
        return length > 0 ? std::clamp((seconds - begin) / length, 0.f, 1.f) : seconds >= begin ? 1.f : 0.f;
    };
    float spring = part(0, _springTime);
    float flight = part(_springTime, _flyTime);
    float burst = part(ArrivalTime(), _burstTime);
    float passed = _speed.Evaluate(flight);
    auto from = Lerp(way.Start, way.Aside, Evaluate(Ease::QuadOut, spring));
    // The control point of a quadratic curve. The path itself goes only half as far off the line
    // as _bend says.
    auto over = (from + way.Finish) * 0.5f + _bend;
    auto place = Lerp(Lerp(from, over, passed), Lerp(over, way.Finish, passed), passed);
    float size = _springSize.Evaluate(spring) * _flySize.Evaluate(flight) * std::lerp(1.f, _burstSize, burst);
    GetNode().SetLocalPosition(place);
    GetNode().SetLocalScale({size, size});
    _group->Alpha = 1 - burst;
}

} // namespace Corvanne::Core
