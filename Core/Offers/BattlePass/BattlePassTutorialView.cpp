/*
 * Lifts one element and a pointing hand above the rest by giving each a canvas of its own, while a
 * click area of the same size takes the taps in the element's place. Show sets this up, and each
 * LateUpdate repeats Follow, so that area and hand keep up with an element that moves. What was
 * added is held in _lifted, and clearing that takes it off again.
 */
#include "Core/Offers/BattlePass/BattlePassTutorialView.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/CanvasGroup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassTutorialView);

namespace {

constexpr int AboveThePopups = 201;

} // namespace

void BattlePassTutorialView::Describe(MemberTable& table)
{
    table.Member("Hand", &BattlePassTutorialView::_hand).Required();
    table.Member("ClickArea", &BattlePassTutorialView::_clickArea).Required();
}

void BattlePassTutorialView::Show(Node& element)
{
    // Showing a second element without Hide in between first takes the canvases off the former one
    // and the hand.
    _lifted.Clear();
    Lift(element, AboveThePopups);
    Lift(*_hand, AboveThePopups + 1);
    GetNode().SetActive(true);
    _element = element;
    Follow();
}

void BattlePassTutorialView::Follow()
{
    if (!_element)
        return;
    auto& area = _clickArea->GetNode();
    area.Rect().Pivot = _element->Rect().Pivot;
    area.Rect().Size = _element->LocalRect().Size();
    area.SetWorldPosition(_element->WorldPosition());
    ShowHand();
}

// Above all popups, and out of reach of touches.
void BattlePassTutorialView::Lift(Node& node, int order)
{
    Handle canvas = node.Add<Canvas>();
    canvas->OverrideSorting = true;
    canvas->SortingOrder = order;
    Handle group = node.Add<CanvasGroup>();
    group->BlocksRaycasts = false;
    // The nodes may be destroyed before this runs, so both handles are tested first.
    _lifted += Subscription([canvas, group] {
        if (canvas)
            canvas->GetNode().DestroyComponent(*canvas);
        if (group)
            group->GetNode().DestroyComponent(*group);
    });
}

// Below the element, as far as there is room.
void BattlePassTutorialView::ShowHand()
{
    _hand->SetWorldPosition(_element->WorldPosition());
    auto& place = _hand->Rect().Position;
    // An element 100 high puts the hand 150 below it. If the view's rect starts at y = -540 and
    // the hand's at -60, the hand goes no lower than -480.
    place.y -= 1.5f * _element->LocalRect().height;
    place.y = std::max(place.y, GetNode().LocalRect().y - _hand->LocalRect().y);
}

Task<bool> BattlePassTutorialView::WaitForClick(std::stop_token token)
{
    CompletionSource<> click;
    // Taps count from here on. The subscription lives as long as this coroutine, so it ends with
    // the tap or the token.
    auto waiting = _clickArea->Clicked().Subscribe([click]() mutable { click.TrySet(); });
    co_return co_await TryWaitFor(click.GetTask(), token);
}

void BattlePassTutorialView::Hide()
{
    _lifted.Clear();
    GetNode().SetActive(false);
}

} // namespace Corvanne::Core
