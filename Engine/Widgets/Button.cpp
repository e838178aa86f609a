/*
 * Lets presses and clicks through only while the button is interactable and TapGuard allows them;
 * an accepted left click ends in Click, which publishes to the subscribers.
 */
#include "Engine/Widgets/Button.hpp"

namespace Corvanne {

SCENE_COMPONENT(Button);

void Button::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Method("Click", &Button::Click);
}

void Button::SetAnswer(TapAnswer answer) { GetNode().GetOrAdd<TapGuard>().Begin(answer); }

void Button::OnPointerDown(PointerEvent& event)
{
    if (IsInteractable() && TapGuard::AllowsPress(GetNode(), event))
        Selectable::OnPointerDown(event);
}

void Button::OnPointerClick(PointerEvent& event)
{
    if (event.Button == PointerButton::Left && IsInteractable() && TapGuard::AllowsClick(GetNode(), event))
        Click();
}

// Without a TapGuard on the node, nothing holds the button down.
bool Button::StaysPressed() const
{
    auto guard = Get<TapGuard>();
    return guard && guard->IsWaiting();
}

} // namespace Corvanne
