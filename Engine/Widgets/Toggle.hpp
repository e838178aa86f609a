#pragma once

#include "Engine/Widgets/ControlValue.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

class ToggleGroup;

// A switch that a tap turns on and off.
class Toggle : public Selectable, public IPointerClick {
public:
    ControlValue<bool> IsOn;
    Handle<Node> Checkmark;    // shown while it is on
    Handle<Node> Unchecked;    // shown while it is off
    Handle<ToggleGroup> Group; // later changes go through SetGroup

    void SetGroup(ToggleGroup* group);

    void Created() override;
    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    bool Allow(bool on) const;
    void Show(bool silently);
};

// Of the toggles that name this group, at most one is on.
class ToggleGroup final : public Component {
public:
    bool AllowSwitchOff = false; // a tap may turn off the one that is on

    // The one that is on, or none.
    Toggle* Active() const;
    static void Describe(MemberTable& table);

private:
    friend class Toggle;
    void TurnOthersOff(const Toggle& on, bool silently);

    std::vector<Handle<Toggle>> _toggles;
    bool _turningOff = false;
};

} // namespace Corvanne
