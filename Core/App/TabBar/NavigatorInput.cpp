/*
 * Filters pointer drags and publishes those that count as movements of the tabs. The first
 * movement while interactable settles in _isDragAllowed whether the gesture counts, and the answer
 * holds until the next OnBeginDrag. OnEndDrag uses it to choose between a swipe and a plain
 * release.
 */
#include "Core/App/TabBar/NavigatorInput.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Math/Angle.hpp"

#include <cmath>

namespace Corvanne::Core {

SCENE_COMPONENT(NavigatorInput);

void NavigatorInput::SetInteractable(bool isInteractable)
{
    // One hold at most is kept here, so repeated calls with false don't add up and a single true
    // lets go.
    if (isInteractable)
        _interactableDisposable.Dispose();
    else if (!_interactableDisposable)
        _interactableDisposable = _interactableElement.Disable();
}

void NavigatorInput::OnBeginDrag(PointerEvent&)
{
    _isDragAllowed.reset();
    _pointerDown.Publish();
}

void NavigatorInput::OnDrag(PointerEvent& event)
{
    if (!_interactableElement.Interactable())
        return;
    if (!_isDragAllowed)
        _isDragAllowed = IsAllowed(event);
    if (*_isDragAllowed && event.Delta.x != 0)
        _positionChanged.Publish(event.Delta);
}

bool NavigatorInput::IsAllowed(const PointerEvent& event) const
{
    if (_disabledDrags)
        for (auto node : EventSystem::HitAll(event.ScreenPosition))
            if (_disabledDrags->Contains(*node))
                return false;
    auto way = event.ScreenPosition - _initialDragPosition;
    // A way of (-100, 20) gives about 169 degrees, above 135, and is allowed; (30, 100) gives
    // about 73 and isn't.
    auto angle = Degrees(std::abs(std::atan2(way.y, way.x)));
    return angle < AllowedDragAngle || angle > 180 - AllowedDragAngle;
}

void NavigatorInput::OnEndDrag(PointerEvent& event)
{
    if (!_interactableElement.Interactable())
        return;
    if (_isDragAllowed.value_or(false) && event.Delta.Length() / Scale > SwipeThreshold)
        _swiped.Publish(event.Delta);
    else
        _pointerUp.Publish();
}

} // namespace Corvanne::Core
