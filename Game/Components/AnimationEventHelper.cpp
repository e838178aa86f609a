/*
 * Turns the listed texts into callable methods once, on creation, and calls them in the order of
 * the list.
 */
#include "Game/Components/AnimationEventHelper.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AnimationEventHelper);

void AnimationEventHelper::Describe(MemberTable& table)
{
    table.Member("Event", &AnimationEventHelper::_event);
    table.Method("SendEvent", &AnimationEventHelper::SendEvent);
}

void AnimationEventHelper::Created()
{
    // Later changes to the list don't reach the calls.
    for (auto& target : _event)
        _methods.emplace_back(GetNode(), target);
}

void AnimationEventHelper::SendEvent()
{
    for (auto& method : _methods)
        method.Call();
}

} // namespace Corvanne::Pimbrel
