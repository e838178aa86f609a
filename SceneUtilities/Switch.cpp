/*
 * Keeps an on/off state and lets an animator show it, by a trigger in SetState or by a direct jump
 * in SetStateForce. Both address the animator first, while _state is still the old value, and then
 * store and announce through Change.
 */
#include "SceneUtilities/Switch.hpp"

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(Switch);

void Switch::Describe(MemberTable& table)
{
    table.Member("Default", &Switch::_default);
    table.Member("Animator", &Switch::_animator);
    table.Member("OnTrigger", &Switch::_onTrigger);
    table.Member("OffTrigger", &Switch::_offTrigger);
}

void Switch::Awake()
{
    if (!_animator)
        _animator = Require<Animator>();
    // A state set before this point wins, because Change has cleared the flag.
    if (_defaultRequired)
        SetStateForce(_default);
}

// An inactive animator was passed over by the setters, so it catches up here.
void Switch::Enabled() { ShowState(_state); }

void Switch::SetState(bool state)
{
    if (state != _state && _animator && _animator->IsActiveAndEnabled())
        _animator->SetTrigger(state ? _onTrigger : _offTrigger);
    Change(state);
}

void Switch::SetStateForce(bool state)
{
    if (state != _state)
        ShowState(state);
    Change(state);
}

void Switch::Change(bool state)
{
    _defaultRequired = false;
    // Stored before it is published, so IsOn agrees with what subscribers receive.
    if (std::exchange(_state, state) != state)
        _switchChanged.Publish(state);
}

void Switch::ShowState(bool state)
{
    if (_animator && _animator->IsActiveAndEnabled())
        _animator->Play(state ? "On" : "Off");
}

void Switch::OnPointerClick(PointerEvent&) { SetState(!_state); }

} // namespace Corvanne::Utilities
