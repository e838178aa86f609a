/*
 * Lets a scroll view stand inside another one by sending movement across its own direction to the
 * handlers above. A drag is assigned once, in OnBeginDrag, and _routeToParent holds to that until
 * OnEndDrag; scroll events are judged one by one.
 */
#include "Core/Panels/RecycledContainers/ScrollRectFasterEx.hpp"

#include "Engine/Input/PointerEvent.hpp"

#include <cmath>

namespace Corvanne::Core {

SCENE_COMPONENT(ScrollRectFasterEx);

bool ScrollRectFasterEx::IsForOthers(Vector2 way) const
{
    auto across = std::abs(way.x), along = std::abs(way.y);
    // In a list that scrolls only vertically, a way of (30, 10) is for others and (10, 30) is its
    // own. Equal parts stay here.
    return (!Horizontal && across > along) || (!Vertical && across < along);
}

void ScrollRectFasterEx::OnPotentialDrag(PointerEvent& event)
{
    // The direction is still unknown at this point, so both sides are told.
    SendAbove(GetNode(), &IPotentialDrag::OnPotentialDrag, event);
    ScrollView::OnPotentialDrag(event);
}

void ScrollRectFasterEx::OnBeginDrag(PointerEvent& event)
{
    _routeToParent = IsForOthers(event.ScreenPosition - event.PressPosition);
    _routeToParent ? SendAbove(GetNode(), &IBeginDrag::OnBeginDrag, event) : ScrollView::OnBeginDrag(event);
}

void ScrollRectFasterEx::OnDrag(PointerEvent& event)
{
    _routeToParent ? SendAbove(GetNode(), &IDrag::OnDrag, event) : ScrollView::OnDrag(event);
}

void ScrollRectFasterEx::OnEndDrag(PointerEvent& event)
{
    _routeToParent ? SendAbove(GetNode(), &IEndDrag::OnEndDrag, event) : ScrollView::OnEndDrag(event);
    _routeToParent = false;
}

void ScrollRectFasterEx::OnScroll(PointerEvent& event)
{
    IsForOthers(event.Scroll) ? SendAbove(GetNode(), &IScroll::OnScroll, event) : ScrollView::OnScroll(event);
}

} // namespace Corvanne::Core
