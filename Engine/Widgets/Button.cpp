#include "Engine/Widgets/Button.hpp"

#include "Engine/Time.hpp"

namespace Corvanne {

SCENE_COMPONENT(Button);

namespace {

constexpr double ReadingTime = 0.5;

} // namespace

void Button::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("Costly", &Button::_isCostly);
    table.Method("Click", &Button::Click);
}

void Button::SetCostly(bool isCostly)
{
    _isCostly = isCostly;
    _readableSince = Time::UnscaledNow();
}

void Button::Enabled()
{
    Selectable::Enabled();
    _readableSince = Time::UnscaledNow();
}

bool Button::IsPressMeant() const { return !_isCostly || _pressedAt >= _readableSince + ReadingTime; }

void Button::OnPointerDown(PointerEvent& event)
{
    _pressedAt = Time::UnscaledNow();
    if (IsPressMeant())
        Selectable::OnPointerDown(event);
}

void Button::OnPointerClick(PointerEvent& event)
{
    if (event.Button == PointerButton::Left && IsInteractable() && IsPressMeant())
        Click();
}

} // namespace Corvanne
