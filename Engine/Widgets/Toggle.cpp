/*
 * Switches a value by tap and keeps the toggles of a group exclusive. Created binds Allow and Show
 * to IsOn; Show sets the marks and, for a toggle that is on, has the group turn the others off.
 * The group's list of handles is maintained by SetGroup alone.
 */
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne {

SCENE_COMPONENT(Toggle);
SCENE_COMPONENT(ToggleGroup);

void Toggle::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("IsOn", &Toggle::IsOn);
    table.Member("Checkmark", &Toggle::Checkmark);
    table.Member("Unchecked", &Toggle::Unchecked);
    table.Member("Group", &Toggle::Group);
}

void Toggle::Created()
{
    Selectable::Created();
    IsOn.Bind([this](bool on) { return Allow(on); }, [this](bool silently) { Show(silently); });
    SetGroup(Group);
    Show(true);
}

void Toggle::SetGroup(ToggleGroup* group)
{
    // Removed first, so that setting the same group twice leaves one entry.
    if (Group)
        std::erase(Group->_toggles, this);
    Group = group;
    if (!group)
        return;
    std::erase_if(group->_toggles, [](auto& toggle) { return !toggle; });
    group->_toggles.emplace_back(this);
}

// If an earlier toggle in the list is on while a later one turns on, Active() still finds the
// earlier one. Only _turningOff then lets it go off.
bool Toggle::Allow(bool on) const
{
    // The last one of a group stays on.
    return on || (Group && !Group->AllowSwitchOff && !Group->_turningOff && Group->Active() == this);
}

void Toggle::Show(bool silently)
{
    if (Checkmark)
        Checkmark->SetActive(IsOn);
    if (Unchecked)
        Unchecked->SetActive(!IsOn);
    if (Group && IsOn)
        Group->TurnOthersOff(*this, silently);
}

void Toggle::OnPointerClick(PointerEvent& event)
{
    if (event.Button == PointerButton::Left && IsInteractable())
        IsOn = !IsOn;
}

void ToggleGroup::Describe(MemberTable& table) { table.Member("AllowSwitchOff", &ToggleGroup::AllowSwitchOff); }

Toggle* ToggleGroup::Active() const
{
    for (auto& toggle : _toggles)
        if (toggle && toggle->IsOn)
            return toggle;
    return nullptr;
}

void ToggleGroup::TurnOthersOff(const Toggle& on, bool silently)
{
    _turningOff = true;
    // Goes through a copy, because switching a toggle runs callbacks, and one that calls SetGroup
    // would change _toggles during the loop.
    for (auto toggles = _toggles; auto& toggle : toggles) {
        if (!toggle || toggle == &on)
            continue;
        if (silently)
            toggle->IsOn.SetSilently(false);
        else
            toggle->IsOn = false;
    }
    _turningOff = false;
}

} // namespace Corvanne
