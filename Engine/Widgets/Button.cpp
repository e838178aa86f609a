#include "Engine/Widgets/Button.hpp"

namespace Corvanne {

SCENE_COMPONENT(Button);

void Button::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("Costly", &Button::_isCostly);
    table.Member("LongestRow", &Button::_longestRow);
    table.Method("Click", &Button::Click);
}

void Button::SetCostly(bool isCostly)
{
    _isCostly = isCostly;
    _readingTime.Begin();
}

void Button::Enabled()
{
    Selectable::Enabled();
    _readingTime.Begin();
}

void Button::OnPointerDown(PointerEvent& event)
{
    if (IsMeant(event))
        Selectable::OnPointerDown(event);
}

void Button::OnPointerClick(PointerEvent& event)
{
    if (event.Button == PointerButton::Left && IsInteractable() && IsMeant(event))
        Click();
}

} // namespace Corvanne
