/*
 * Moves values over time, frame by frame. A new tween puts itself into the running list; Tick adds
 * the frame's time, and AdvanceTo begins the effect, applies a part of it or finishes it. Finish
 * and Stop both lead to Close, which takes the tween off the list, calls onEnd and lets waiters go
 * on. A sequence is a tween without an effect that advances its steps itself, so a step leaves the
 * running list when it is added. Tween and Sequence are handles on this shared state, and dropping
 * one doesn't end the tween.
 */
#include "Engine/Motion/Tween.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"

#include <algorithm>
#include <numbers>

namespace Corvanne {

namespace Detail {

class TweenState : public std::enable_shared_from_this<TweenState> {
public:
    // A step added at 1 with a delay of 0.5 has start 1 and begin 1.5. It is handed the time since
    // start and takes off its delay itself.
    struct Step {
        double start; // before its delay
        double begin; // after it
        std::shared_ptr<TweenState> tween;
    };

    std::unique_ptr<TweenEffect> effect; // none for timers and sequences
    // Without the delay; in a sequence it grows with each step and interval.
    double duration = 0;
    double delay = 0;
    Ease ease = DefaultEase;
    std::optional<Curve> curve;
    std::string id;
    // An empty pointer binds the tween to nothing; one that points to false ends it.
    std::shared_ptr<bool> ownerLife, targetLife;
    // Only compared by address, in Tweens::Kill.
    const SceneObject* target = nullptr;
    std::stop_token until;
    bool unscaled = false;
    bool paused = false;
    std::function<void()> onStart, onUpdate, onComplete, onEnd;
    std::vector<Step> steps; // of a sequence, in the order in which they begin
    double lastStart = 0;    // of the step appended last

    bool Ended() const { return _ended; }
    bool Forced() const { return _forced; }
    Task<> End() const { return _end.GetTask(); }

    void Run();
    void StopRunningAlone();
    void AdvanceTo(double time);
    void Stop(bool complete);
    void AddStep(double start, std::shared_ptr<TweenState> tween);

private:
    bool IsBound() const
    {
        return (!ownerLife || *ownerLife) && (!targetLife || *targetLife) && !until.stop_requested();
    }
    void Tick();
    template <class Work>
    void StopIfItFails(Work work);
    void Begin();
    void Apply(double part);
    void Finish(bool forced);
    void Close();

    double _time = 0;
    // Lets Tick pass over the frame in which the tween was made.
    std::int64_t _madeIn = Time::FrameCount();
    bool _begun = false;
    bool _completing = false; // by force; its callbacks may ask for the same again
    bool _ended = false;
    bool _forced = false;
    CompletionSource<> _end;
    Subscription _ticking;
};

} // namespace Detail

using Detail::TweenState;

namespace {

// A millionth of a second keeps a tween of n frames from taking n + 1.
constexpr double slack = 1e-6;

// Owns the tweens that run by themselves.
std::vector<std::shared_ptr<TweenState>>& Running()
{
    static std::vector<std::shared_ptr<TweenState>> running;
    return running;
}

template <class Visit>
void ForEachRunning(Visit visit)
{
    // Goes through a copy, because a visit may stop tweens and so erase them from the list. Tweens
    // started during the visits are not visited.
    for (auto tweens = Running(); auto& tween : tweens)
        visit(*tween);
}

void Call(const std::function<void()>& call)
{
    if (call)
        call();
}

// The tween ends and its waiters go on, whatever the last callbacks do.
void CallAtEnd(std::function<void()> call)
{
    try {
        Call(call);
    } catch (...) {
        Log::Exception(std::current_exception(), "A callback at the end of a tween failed");
    }
}

struct Punch final : Detail::TweenEffect {
    Punch(Node& node, Vector2 punch, int vibrato, float elasticity)
        : node(node), punch(punch), vibrato(vibrato), elasticity(elasticity)
    {
    }
    // Read at the beginning rather than when the tween is made, so changes during a delay count.
    void Begin() override { from = node.LocalScale(); }
    void Apply(float part) override
    {
        // Vibrato counts half swings, which shrink towards the end. With 2 of them, part 0.25
        // gives 1 * 0.75 and part 0.75 gives -1 * 0.25, the latter times elasticity. The exact 0
        // at the end brings back the scale from before.
        auto swing = part == 1 ? 0 : std::sin(part * vibrato * std::numbers::pi_v<float>) * (1 - part);
        node.SetLocalScale(from + punch * (swing < 0 ? swing * elasticity : swing));
    }
    Node& node;
    Vector2 punch, from;
    int vibrato;
    float elasticity;
};

} // namespace

// ---- A tween's life

void TweenState::Run()
{
    // The list's share keeps a tween going when nobody holds its handle.
    Running().push_back(shared_from_this());
    _ticking = FrameLoop::Every(FramePhase::Update, [this] { Tick(); });
}

void TweenState::StopRunningAlone()
{
    _ticking.Dispose();
    // This may drop the last share but the caller's, so whoever ends a tween must hold one until
    // it is done.
    std::erase(Running(), shared_from_this());
}

void TweenState::Tick()
{
    auto keepAlive = shared_from_this();
    // Stands before the test for paused, so a paused tween also ends when its target or owner is
    // gone.
    if (!IsBound())
        return Stop(false);
    // The delta of the frame in which it was made covers time before the tween existed, so it
    // isn't counted.
    if (paused || _madeIn == Time::FrameCount())
        return;
    _time += unscaled ? Time::UnscaledDelta() : Time::Delta();
    StopIfItFails([this] { AdvanceTo(_time); });
}

template <class Work>
void TweenState::StopIfItFails(Work work)
{
    try {
        work();
    } catch (...) {
        // The exception goes no further than this. The tween ends without onComplete, but onEnd is
        // called and waiters go on.
        Log::Exception(std::current_exception(), "A tween failed and was stopped");
        Stop(false);
    }
}

void TweenState::AdvanceTo(double time)
{
    if (_ended || time < delay - slack)
        return;
    // Steps of a sequence are not ticked, so their own bounds are checked here.
    if (!IsBound())
        return Stop(false);
    Begin();
    time -= delay;
    // Steps are sorted by begin, so the loop may end at the first one still to come. Going by
    // index and asking for the size each time allows callbacks to add steps.
    for (std::size_t i = 0; i < steps.size() && !_ended && steps[i].begin <= time + slack; ++i)
        std::shared_ptr(steps[i].tween)->AdvanceTo(time - steps[i].start);
    // A duration of 0 always ends here, so the division below has a divisor above 0.
    if (time >= duration - slack)
        Finish(false);
    else
        Apply(std::max(time, 0.0) / duration);
}

void TweenState::Begin()
{
    // Finish also calls this, for a tween that is completed before its delay is over.
    if (_begun || _ended)
        return;
    _begun = true;
    // Called before the effect begins, so an effect that reads its starting value there sees what
    // onStart has set. The callback may also stop the tween, hence the second test of _ended.
    Call(onStart);
    if (effect && !_ended)
        effect->Begin();
}

void TweenState::Apply(double part)
{
    if (_ended)
        return;
    auto passed = static_cast<float>(part);
    if (effect)
        effect->Apply(curve ? curve->Evaluate(passed * curve->LastTime()) : Evaluate(ease, passed));
    Call(onUpdate);
}

void TweenState::Finish(bool forced)
{
    Begin();
    // Steps that haven't begun are begun and finished too, in their order. One whose target or
    // owner is gone is only stopped.
    for (std::size_t i = 0; i < steps.size() && !_ended; ++i)
        if (auto step = steps[i].tween; !step->_ended)
            step->IsBound() ? step->Finish(forced) : step->Stop(false);
    // Shows the exact end, however far the last frame came. Its onUpdate may stop the tween, and
    // then onComplete must not follow.
    Apply(1);
    if (_ended)
        return;
    // Set before the callbacks, so one that kills this tween again does nothing and IsRunning is
    // already false.
    _ended = true;
    _forced = forced;
    CallAtEnd(std::exchange(onComplete, nullptr));
    Close();
}

void TweenState::Stop(bool complete)
{
    if (_ended)
        return;
    auto keepAlive = shared_from_this();
    // A tween that is no longer bound is stopped even if completion was asked for, since its
    // effect may need the object that is gone.
    if (complete && IsBound()) {
        if (!std::exchange(_completing, true))
            StopIfItFails([this] { Finish(true); });
        return;
    }
    _ended = true;
    // Goes through a copy, because a step's onEnd may change the list. Steps that have ended
    // already ignore the call.
    for (auto all = steps; auto& step : all)
        step.tween->Stop(false);
    Close();
}

void TweenState::Close()
{
    // Off the list first, then onEnd, then the waiters; onEnd therefore no longer finds this tween
    // among the running ones.
    StopRunningAlone();
    CallAtEnd(std::exchange(onEnd, nullptr));
    _end.TrySet();
}

void TweenState::AddStep(double start, std::shared_ptr<TweenState> tween)
{
    // From here on the sequence drives the tween. Since only Tick looks at paused and unscaled,
    // those of a step have no effect; the sequence's own count.
    tween->StopRunningAlone();
    lastStart = start;
    // A step at 0.5 with delay 0.2 and duration 0.8 stretches a sequence of 1 to 1.5. The delay is
    // read now, so a later change doesn't move the step in the order or lengthen the sequence.
    duration = std::max(duration, start + tween->delay + tween->duration);
    auto begin = start + tween->delay;
    // Steps with the same begin stay in the order in which they were added.
    auto place = std::ranges::upper_bound(steps, begin, {}, &Step::begin);
    steps.insert(place, {start, begin, std::move(tween)});
}

// ---- Tween

Tween::Tween(std::unique_ptr<Detail::TweenEffect> effect, float seconds) : _state(std::make_shared<TweenState>())
{
    _state->effect = std::move(effect);
    _state->duration = std::max(seconds, 0.f);
    // The tween runs from here on, but settings chained to it in the same frame still come in
    // time, as Tick skips that frame.
    _state->Run();
}

Tween& Tween::Delay(float seconds) { return _state->delay = std::max(seconds, 0.f), *this; }
Tween& Tween::Ease(Corvanne::Ease ease) { return _state->ease = ease, *this; }
// Once set, a curve is used in place of the ease.
Tween& Tween::Ease(const Curve& curve) { return _state->curve = curve, *this; }
Tween& Tween::Id(std::string id) { return _state->id = std::move(id), *this; }
Tween& Tween::Owner(const SceneObject& owner) { return _state->ownerLife = owner.Life(), *this; }
Tween& Tween::Until(std::stop_token token) { return _state->until = std::move(token), *this; }
Tween& Tween::Unscaled() { return _state->unscaled = true, *this; }
// There is room for one callback of each kind; setting another replaces it.
Tween& Tween::OnStart(std::function<void()> call) { return _state->onStart = std::move(call), *this; }
Tween& Tween::OnUpdate(std::function<void()> call) { return _state->onUpdate = std::move(call), *this; }
Tween& Tween::OnComplete(std::function<void()> call) { return _state->onComplete = std::move(call), *this; }
Tween& Tween::OnEnd(std::function<void()> call) { return _state->onEnd = std::move(call), *this; }

Tween& Tween::Target(const SceneObject& target)
{
    // Kill by target finds the tween through this address, and the life ends it when the target
    // goes.
    _state->target = &target;
    _state->targetLife = target.Life();
    return *this;
}

void Tween::Kill(bool complete) const
{
    // The copy keeps the state while Stop runs, as a callback may change or destroy this handle.
    if (auto state = _state)
        state->Stop(complete);
}

void Tween::Pause() const
{
    if (_state)
        _state->paused = true;
}

void Tween::Resume() const
{
    if (_state)
        _state->paused = false;
}

bool Tween::IsRunning() const { return _state && !_state->Ended(); }
bool Tween::WasForced() const { return _state && _state->Forced(); }

Task<> Tween::Wait(std::stop_token token, OnCancel cancel) const
{
    if (!IsRunning())
        return FinishedTask();
    // State, token and choice are parameters, not captures: a coroutine keeps its parameters,
    // while the lambda object is gone after this statement.
    return [](std::shared_ptr<TweenState> state, std::stop_token token, OnCancel cancel) -> Task<> {
        bool cancelled = false;
        {
            // If a stop has been requested already, the callback runs right here and the wait
            // below finds the tween stopped.
            std::stop_callback callback(token, [&cancelled, state, complete = cancel == OnCancel::Complete] {
                // Must be set before Stop, which may let the wait go on and end this block.
                cancelled = true;
                std::shared_ptr(state)->Stop(complete); // this callback is gone when the wait ends inside the call
            });
            co_await state->End();
        }
        // Stands after the block, where the callback is no longer registered. With the other
        // choices a cancelled wait simply returns.
        if (cancelled && cancel == OnCancel::KillAndThrow)
            throw OperationCancelled();
    }(_state, std::move(token), cancel);
}

// ---- Sequence

Sequence& Sequence::Append(const Tween& tween) { return Insert(static_cast<float>(_state->duration), tween); }
// Starts together with the step added last, while Append starts at the end of all steps so far.
Sequence& Sequence::Join(const Tween& tween) { return Insert(static_cast<float>(_state->lastStart), tween); }
Sequence& Sequence::Call(std::function<void()> call) { return Append(Tweens::After(0, std::move(call))); }
// Adds no step, only length, so the next Append begins later and a last interval delays the end.
Sequence& Sequence::Interval(float seconds) { return _state->duration += seconds, *this; }

Sequence& Sequence::Insert(float seconds, const Tween& tween)
{
    // A sequence inside itself would advance itself without end; an empty handle has nothing to
    // add.
    if (tween._state && tween != *this)
        _state->AddStep(seconds, tween._state);
    return *this;
}

// ---- Tweens

Tween Tweens::MoveTo(Node& node, Vector3 world, float seconds)
{
    // Both functions hold the node by reference. Target ends the tween with the node's life,
    // before they could be called on a node that is gone; the functions below rely on the same.
    return Change([&node] { return node.WorldPosition(); }, [&node](Vector3 place) { node.SetWorldPosition(place); },
                  world, seconds)
        .Target(node);
}

Tween Tweens::MoveLocalTo(Node& node, Vector3 local, float seconds)
{
    return Change([&node] { return node.LocalPosition(); }, [&node](Vector3 place) { node.SetLocalPosition(place); },
                  local, seconds)
        .Target(node);
}

Tween Tweens::MoveRectTo(Node& node, Vector2 position, float seconds)
{
    return Change([&node] { return node.Rect().Position; }, [&node](Vector2 place) { node.Rect().Position = place; },
                  position, seconds)
        .Target(node);
}

Tween Tweens::ScaleTo(Node& node, Vector2 scale, float seconds)
{
    return Change([&node] { return node.LocalScale(); }, [&node](Vector2 value) { node.SetLocalScale(value); }, scale,
                  seconds)
        .Target(node);
}

Tween Tweens::RotateTo(Node& node, float degrees, float seconds)
{
    return Change([&node] { return node.LocalRotation(); }, [&node](float value) { node.SetLocalRotation(value); },
                  degrees, seconds)
        .Target(node);
}

Tween Tweens::RotateBy(Node& node, float degrees, float seconds)
{
    // Adds only the change since the last value, so other turns of the node are kept: values of 30
    // and then 50 add 30 and 20.
    auto turned = [&node, last = 0.f](float value) mutable {
        node.SetLocalRotation(node.LocalRotation() + value - std::exchange(last, value));
    };
    return Value(0.f, degrees, seconds, turned).Target(node);
}

Tween Tweens::PunchScale(Node& node, Vector2 punch, float seconds, int vibrato, float elasticity)
{
    // Linear replaces the default ease, so the swings are spaced evenly in time.
    return Tween(std::make_unique<Punch>(node, punch, vibrato, elasticity), seconds).Ease(Ease::Linear).Target(node);
}

Tween Tweens::After(float seconds, std::function<void()> call)
{
    // Has no duration: once the delay has passed, the first advance finishes it and so makes the
    // call.
    return Tween(nullptr, 0).Delay(seconds).OnComplete(std::move(call));
}

// Starts with a duration of 0 that grows with its steps. Left empty, it ends at the first tick
// that counts time, so steps belong in the frame in which it is made.
Sequence Tweens::Sequence() { return Corvanne::Sequence(Tween(nullptr, 0)); }

void Tweens::Pause(std::string_view id)
{
    // Or-ing leaves other tweens as they are. Steps are not in the running list, so this and the
    // functions below reach a sequence only through its own id or target, not through those of its
    // steps.
    ForEachRunning([id](TweenState& tween) { tween.paused |= tween.id == id; });
}

void Tweens::Resume(std::string_view id)
{
    ForEachRunning([id](TweenState& tween) { tween.paused &= tween.id != id; });
}

void Tweens::Kill(std::string_view id, bool complete)
{
    ForEachRunning([&](TweenState& tween) {
        if (tween.id == id)
            tween.Stop(complete);
    });
}

void Tweens::Kill(const SceneObject& target, bool complete)
{
    ForEachRunning([&](TweenState& tween) {
        if (tween.target == &target)
            tween.Stop(complete);
    });
}

// Only drops the list's shares: no tween is stopped here, so neither onComplete nor onEnd is
// called.
void Tweens::Reset() { Running().clear(); }
int Tweens::RunningCount() { return static_cast<int>(Running().size()); }

} // namespace Corvanne
