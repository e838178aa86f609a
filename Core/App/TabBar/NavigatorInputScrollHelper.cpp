/*
 * Shares a gesture between the lists and the tab bar's NavigatorInput. The lists get the beginning
 * of the drag at once, the input only when OnDrag finds the movement greater across than along.
 * From then on _moveType sends the events to one side, until OnEndDrag resets it and switches the
 * lists on again.
 */
#include "Core/App/TabBar/NavigatorInputScrollHelper.hpp"

#include "Engine/Scene/References.hpp"

#include <cmath>

namespace Corvanne::Core {

SCENE_COMPONENT(NavigatorInputScrollHelper);

void NavigatorInputScrollHelper::Describe(MemberTable& table)
{
    table.Member("ParentScrollRects", &NavigatorInputScrollHelper::_parentScrollRects);
}

NavigatorInput* NavigatorInputScrollHelper::FindInput()
{
    // The search starts at the top of the tree and its result is kept; while nothing is found,
    // each call searches again.
    if (!_navigatorInput) {
        auto root = &GetNode();
        while (root->Parent())
            root = root->Parent();
        _navigatorInput = root->GetInChildren<NavigatorInput>();
    }
    return _navigatorInput;
}

void NavigatorInputScrollHelper::SetScrollEnable(bool isEnabled)
{
    for (auto& list : _parentScrollRects)
        if (list)
            list->SetEnabled(isEnabled);
}

template <class TTaker>
void NavigatorInputScrollHelper::SendToLists(void (TTaker::*call)(PointerEvent&), PointerEvent& event)
{
    for (auto& list : _parentScrollRects)
        if (list)
            (static_cast<TTaker&>(*list).*call)(event);
}

void NavigatorInputScrollHelper::OnPotentialDrag(PointerEvent& event)
{
    // Passed on before the choice is made, because the input measures its angle from the position
    // it stores here.
    if (auto input = FindInput())
        input->OnPotentialDrag(event);
}

void NavigatorInputScrollHelper::OnBeginDrag(PointerEvent& event)
{
    SetScrollEnable(true);
    SendToLists(&IBeginDrag::OnBeginDrag, event);
    _moveType = NavigatorInputMoveType::None;
}

void NavigatorInputScrollHelper::OnDrag(PointerEvent& event)
{
    auto input = FindInput();
    if (!input)
        return;
    _lastPointerEventData = event;
    // Equal amounts decide nothing: (3, 3) leaves the type at None and reaches neither side, while
    // (5, 2) turns to the tabs.
    auto across = std::abs(event.Delta.x), along = std::abs(event.Delta.y);
    if (_moveType == NavigatorInputMoveType::None && across > along)
        TurnToTabs(event);
    else if (_moveType == NavigatorInputMoveType::None && across < along)
        _moveType = NavigatorInputMoveType::Scroll;
    if (_moveType == NavigatorInputMoveType::Drag)
        input->OnDrag(event);
    else if (_moveType == NavigatorInputMoveType::Scroll)
        SendToLists(&IDrag::OnDrag, event);
}

void NavigatorInputScrollHelper::TurnToTabs(PointerEvent& event)
{
    _moveType = NavigatorInputMoveType::Drag;
    SetScrollEnable(false);
    _navigatorInput->OnBeginDrag(event);
}

void NavigatorInputScrollHelper::OnEndDrag(PointerEvent& event)
{
    auto type = std::exchange(_moveType, NavigatorInputMoveType::None);
    _lastPointerEventData.reset();
    // A gesture that never got a direction ends at the lists too, since they were given its
    // beginning.
    if (type == NavigatorInputMoveType::Drag && _navigatorInput)
        _navigatorInput->OnEndDrag(event);
    else
        SendToLists(&IEndDrag::OnEndDrag, event);
    SetScrollEnable(true);
}

void NavigatorInputScrollHelper::Disabled()
{
    // This has to be a copy, as OnEndDrag clears the field before it uses the event.
    if (auto last = _lastPointerEventData)
        OnEndDrag(*last);
}

} // namespace Corvanne::Core
