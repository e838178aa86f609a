#include "Engine/Widgets/Button.hpp"

namespace Corvanne {

SCENE_COMPONENT(Button);

void Button::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Method("Click", &Button::Click);
}

void Button::OnPointerClick(PointerEvent& event)
{
    if (event.Button == PointerButton::Left && IsInteractable())
        Click();
}

} // namespace Corvanne
