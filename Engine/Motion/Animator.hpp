#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Motion/AnimatorController.hpp"
#include "Engine/Motion/ClipRig.hpp"
#include "Engine/Scene/Component.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvanne {

// Moves the nodes below it through the states of its controller. Code sets parameters, and the controller's file says
// what they lead to.
//
// While it is inactive it stands still, but keeps what it is told. A transition that fades leaves the old state the
// current one until the fade is over; so does Play until the next evaluation.
class Animator final : public Component {
public:
    AssetHandle<AnimatorController> Controller; // may be exchanged at any time; parameters keep their values
    float Speed = 1;
    bool Unscaled = false;      // goes on while the game's time stands still
    bool KeepState = true;      // goes on where it was when it becomes active again; else it begins anew
    bool WriteDefaults = false; // gives the members their first values back when it becomes inactive

    void SetTrigger(AnimatorParameter name);
    void ResetTrigger(AnimatorParameter name) { Set(name, 0); }
    void SetBool(AnimatorParameter name, bool value) { Set(name, value); }
    void SetInteger(AnimatorParameter name, int value) { Set(name, static_cast<float>(value)); }
    void SetFloat(AnimatorParameter name, float value) { Set(name, value); }
    float Value(AnimatorParameter name) const; // 0 for one that was never set

    // Goes to a state at the next evaluation; "at" is the part of its clip that has passed, 1 for its end.
    void Play(std::string_view state, float at = 0) { Ask(state, at, 0); }
    void CrossFade(std::string_view state, float seconds) { Ask(state, 0, seconds); }
    // Takes a transition that is due, then goes on by some game time. With 0 a trigger takes effect at once.
    void Evaluate(float seconds);

    // The name of the current state; empty without a controller.
    const std::string& CurrentState() const;
    bool IsIn(std::string_view state) const { return CurrentState() == state; }
    // In seconds at speed 1; 0 if the controller has no such clip.
    float ClipLength(std::string_view clip) const;
    // Gives everything that the clips move the values from before.
    void RestoreDefaults() { _rig.Restore(); }

    void Created() override { Prepare(); }
    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);

private:
    struct Request {
        int state = -1;
        float at = 0;
        float fade = 0;
    };

    bool Prepare();
    void Ask(std::string_view state, float at, float fade);
    void Set(AnimatorParameter name, float value);
    void Enter(Request request);
    void TakeTransition();
    bool IsDue(const AnimatorController::Transition& transition) const;

    ClipRig _rig;
    AssetHandle<AnimatorController> _prepared; // what the rig is bound to
    std::shared_ptr<bool> _preparedLife;
    std::vector<std::pair<AnimatorParameter, float>> _values;
    Request _asked;
    int _current = 0; // the state that counts
    int _shown = 0;   // the state that plays: another one during a fade
    float _faded = 0;
    float _fade = 0; // 0 when nothing fades
    Subscription _ticking;
};

} // namespace Corvanne
