#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>

namespace Corvanne::Utilities {

// A tap turns it on and off. An animator with the states "On" and "Off" shows it.
class Switch final : public Component, public IPointerClick {
public:
    bool IsOn() const { return _state; }
    const Subject<bool>& OnSwitchChanged() const { return _switchChanged; }

    void SetState(bool state);
    void SetStateForce(bool state); // without the animation

    void OnPointerClick(PointerEvent& event) override;
    void Awake() override;
    void Enabled() override;
    static void Describe(MemberTable& table);

private:
    void Change(bool state);
    void ShowState(bool state);

    bool _default = false;
    Handle<Animator> _animator; // the node's own if it is left out
    std::string _onTrigger = "on";
    std::string _offTrigger = "off";
    bool _state = false;
    bool _defaultRequired = true; // until somebody sets a state
    Subject<bool> _switchChanged;
};

} // namespace Corvanne::Utilities
