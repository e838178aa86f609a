/*
 * Runs a state machine whose states play clips on a rig. Each tick calls Evaluate, which binds the
 * controller if it changed, enters the state asked for or else takes a due transition, and
 * advances the rig. Parameters live in _values, apart from the controller, and transitions test
 * them there. Prepare must succeed before a state index is used, since the indexes belong to the
 * controller it bound.
 */
#include "Engine/Motion/Animator.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Scene/Node.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne {

SCENE_COMPONENT(Animator);

void Animator::Describe(MemberTable& table)
{
    table.Member("Controller", &Animator::Controller);
    table.Member("Speed", &Animator::Speed);
    table.Member("Unscaled", &Animator::Unscaled);
    table.Member("KeepState", &Animator::KeepState);
    table.Member("WriteDefaults", &Animator::WriteDefaults);
}

void Animator::Enabled()
{
    // The callback captures this, so Disabled has to dispose of the subscription. Unscaled is read
    // at each tick and may change in between.
    _ticking =
        FrameLoop::Every(FramePhase::Animation, [this] { Evaluate(Unscaled ? Time::UnscaledDelta() : Time::Delta()); });
}

void Animator::Disabled()
{
    _ticking.Dispose();
    if (!KeepState && Prepare())
        Enter({0});
    if (WriteDefaults)
        RestoreDefaults();
}

// Binds the clips after the controller was exchanged, and after the node came back from its pool as a new one.
bool Animator::Prepare()
{
    if (Controller == _prepared && _preparedLife == Life())
        return static_cast<bool>(Controller);
    _prepared = Controller;
    _preparedLife = Life();
    // The request and both indexes refer to the old controller's list of states and mean nothing
    // in the new one.
    _asked = {};
    _current = _shown = 0;
    if (!Controller)
        return false;
    // Only a name without a value gets its start value, so what was set earlier, even under
    // another controller, stays.
    for (auto& parameter : Controller->parameters)
        if (std::ranges::find(_values, parameter.name, &std::pair<AnimatorParameter, float>::first) == _values.end())
            _values.emplace_back(parameter.name, parameter.value);
    _rig.Bind(*this, Controller->clips, Controller.Path());
    if (!Controller->states.empty())
        Enter({0});
    return true;
}

void Animator::SetTrigger(AnimatorParameter name)
{
    // The trigger is stored as 1 even after the warning, and stays so until a transition that
    // tests it is taken or code resets it.
    auto known = Prepare() ? Controller->FindParameter(name) : nullptr;
    if (Controller && (!known || !known->isTrigger))
        Log::Warning(fmt::format("{}: {} has no trigger {}", Place(), Controller.Path(), name.Name()));
    Set(name, 1);
}

void Animator::Set(AnimatorParameter name, float value)
{
    for (auto& [known, current] : _values)
        if (known == name) {
            current = value;
            return;
        }
    _values.emplace_back(name, value);
}

float Animator::Value(AnimatorParameter name) const
{
    for (auto& [known, value] : _values)
        if (known == name)
            return value;
    return 0;
}

void Animator::Ask(std::string_view state, float at, float fade)
{
    // Prepare has to run before the request is stored, because it clears _asked whenever it binds
    // anew.
    auto found = Prepare() ? Controller->FindState(state) : -1;
    if (found < 0)
        Log::Error(
            fmt::format("{}: {} has no state {}", Place(), Controller ? Controller.Path() : "no controller", state));
    else
        _asked = {found, at, fade};
}

void Animator::Enter(Request request)
{
    auto& state = Controller->states[request.state];
    // With a fade, _current keeps the old state until Evaluate finishes the fade; without one,
    // both indexes change at once.
    if (request.fade > 0)
        _rig.Hold();
    else
        _current = request.state;
    _shown = request.state;
    _faded = 0;
    _fade = std::max(request.fade, 0.f);
    // "at" is a share of the clip's length: 0.25 of a clip of 2 seconds starts it at 0.5 seconds.
    _rig.Start(state.clip, state.clip && state.clip->loop, state.clip ? state.clip->length * request.at : 0);
}

bool Animator::IsDue(const AnimatorController::Transition& transition) const
{
    using enum AnimatorController::Test;
    return std::ranges::all_of(transition.conditions, [this](auto& condition) {
        auto value = condition.test == Ended ? 0 : Value(condition.parameter);
        switch (condition.test) {
        case Ended:
            return _rig.HasEnded();
        case Trigger:
            return value != 0;
        case Equal:
            return value == condition.value;
        case Unequal:
            return value != condition.value;
        case Less:
            return value < condition.value;
        case LessOrEqual:
            return value <= condition.value;
        case Greater:
            return value > condition.value;
        case GreaterOrEqual:
            return value >= condition.value;
        }
        return false;
    });
}

void Animator::TakeTransition()
{
    // Triggers set during a fade stay set and are tested once it is over.
    if (_fade > 0)
        return;
    // Takes the first due transition in list order and reports whether there was one. Without the
    // check for the current state, a comparison in AnyState that stays true would restart its
    // state at each evaluation.
    auto take = [this](const std::vector<AnimatorController::Transition>& transitions, bool fromAny) {
        for (auto& transition : transitions) {
            auto isTrigger = [](auto& condition) { return condition.test == AnimatorController::Test::Trigger; };
            // From any state, the current one included, only a trigger leads into the same state again.
            if (fromAny && transition.to == _current && std::ranges::none_of(transition.conditions, isTrigger))
                continue;
            if (!IsDue(transition))
                continue;
            // Uses up just the triggers of the transition taken; others wait for their own.
            for (auto& condition : transition.conditions)
                if (isTrigger(condition))
                    Set(condition.parameter, 0);
            Enter({transition.to, 0, transition.fade});
            return true;
        }
        return false;
    };
    if (!take(Controller->anyState, true))
        take(Controller->states[_current].transitions, false);
}

void Animator::Evaluate(float seconds)
{
    if (!IsActiveAndEnabled() || !Prepare() || Controller->states.empty())
        return;
    if (_asked.state >= 0)
        Enter(std::exchange(_asked, {}));
    else
        TakeTransition();
    auto controller = Controller; // events may exchange it
    // A fade runs with Speed but not with the state's own speed. With a fade of 0.2 and 0.05
    // passed, the weight is 0.25. At 1 the new state becomes current before the rig advances, so
    // its own transitions can already follow below.
    auto passed = seconds * Speed;
    auto weight = 1.f;
    if (_fade > 0) {
        _faded += passed;
        weight = std::min(_faded / _fade, 1.f);
        if (weight == 1) {
            _fade = 0;
            _current = _shown;
        }
    }
    _rig.Advance(passed * controller->states[_shown].speed, weight);
    // What follows a clip that has ended follows in the same frame.
    if (Controller == controller && _rig.HasEnded())
        TakeTransition();
}

const std::string& Animator::CurrentState() const
{
    static const std::string none;
    // _current is an index into _prepared, so an exchanged controller shows here only after the
    // next Prepare.
    return _prepared && !_prepared->states.empty() ? _prepared->states[_current].name : none;
}

float Animator::ClipLength(std::string_view clip) const
{
    auto found = Controller ? Controller->FindClip(clip) : nullptr;
    return found ? found->length : 0;
}

} // namespace Corvanne
