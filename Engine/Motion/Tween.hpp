// Changes that take a while: Tweens::MoveTo(node, place, 0.3f).Ease(Ease::BackOut).Owner(*this).
// A tween starts by itself in the frame after the one in which it was made, after that frame's component updates. It
// reads its start value when it starts, which is after its delay.
#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Math/Vector.hpp"
#include "Engine/Motion/Curve.hpp"
#include "Engine/Scene/Node.hpp"

#include <functional>
#include <memory>
#include <stop_token>
#include <string>
#include <string_view>
#include <utility>

namespace Corvanne {

// What a cancelled token does to the tween that is being waited for, and how the wait ends.
enum class OnCancel {
    Kill,         // the tween stops where it stands; the wait ends normally
    KillAndThrow, // the tween stops where it stands; the wait throws OperationCancelled
    Complete,     // the tween jumps to its end; the wait ends normally
};

namespace Detail {

// What a tween changes.
struct TweenEffect {
    virtual ~TweenEffect() = default;
    virtual void Begin() = 0;
    virtual void Apply(float part) = 0;
};
class TweenState;

} // namespace Detail

// A handle to a running or ended tween; copies mean the same one. It may be dropped: the tween runs on.
class Tween {
public:
    Tween() = default; // no tween: not running, killing it does nothing
    explicit Tween(std::unique_ptr<Detail::TweenEffect> effect, float seconds);

    // ---- To be set before it starts
    Tween& Delay(float seconds);
    Tween& Ease(Ease ease);
    Tween& Ease(const Curve& curve); // the whole curve, stretched over the time
    Tween& Id(std::string id);
    // The tween is killed once its owner is destroyed or handed back to its pool.
    Tween& Owner(const SceneObject& owner);
    // The same, and Tweens::Kill(target) finds it.
    Tween& Target(const SceneObject& target);
    // The tween is killed once the token is cancelled.
    Tween& Until(std::stop_token token);
    // Runs whatever the time scale is.
    Tween& Unscaled();
    Tween& OnStart(std::function<void()> call);
    Tween& OnUpdate(std::function<void()> call);   // after every change
    Tween& OnComplete(std::function<void()> call); // at the end, natural or forced
    Tween& OnEnd(std::function<void()> call);      // at the end and when it is killed

    // Stops it where it stands, or first jumps to the end. Its waiters go on inside this call.
    void Kill(bool complete = false) const;
    void Pause() const;
    void Resume() const;

    bool IsRunning() const; // from its making to its end, pauses included
    // Whether it was brought to its end by force. False after a natural end and after a plain kill.
    bool WasForced() const;

    // Ends when the tween does, however that comes about.
    Task<> Wait(std::stop_token token = {}, OnCancel cancel = OnCancel::Kill) const;
    auto operator co_await() const { return Wait().operator co_await(); }

    bool operator==(const Tween&) const = default;

private:
    friend class Sequence;
    std::shared_ptr<Detail::TweenState> _state;
};

// Tweens on one line of time. What is put into a sequence is run by it and no longer by itself.
class Sequence : public Tween {
public:
    Sequence() = default; // no sequence; Tweens::Sequence makes one

    Sequence& Append(const Tween& tween);                // after everything so far
    Sequence& Join(const Tween& tween);                  // together with the one appended last
    Sequence& Insert(float seconds, const Tween& tween); // at this time
    Sequence& Call(std::function<void()> call);          // after everything so far
    Sequence& Interval(float seconds);

private:
    friend class Tweens;
    explicit Sequence(Tween tween) : Tween(std::move(tween)) {}
};

// Makes tweens, and finds the running ones again.
class Tweens {
public:
    // Calls apply with every value on the way. Numbers are floats, whatever they are written as.
    template <class T, class Apply>
    static Tween Value(T from, std::type_identity_t<T> to, float seconds, Apply apply)
    {
        if constexpr (std::is_arithmetic_v<T>)
            return Change([from] { return static_cast<float>(from); }, std::move(apply), static_cast<float>(to),
                          seconds);
        else
            return Change([from] { return from; }, std::move(apply), to, seconds);
    }
    // The same in whole numbers.
    template <class Apply>
    static Tween Count(int from, int to, float seconds, Apply apply)
    {
        return Value(from, to, seconds, [apply](float value) mutable { apply(static_cast<int>(std::lround(value))); });
    }
    // From what get gives at the start.
    template <class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get>>>
    static Tween Change(Get get, Set set, std::type_identity_t<T> to, float seconds)
    {
        struct Effect final : Detail::TweenEffect {
            Effect(Get get, Set set, T to) : get(std::move(get)), set(std::move(set)), to(to) {}
            void Begin() override { from = get(); }
            void Apply(float part) override { set(part == 1 ? to : Lerp(from, to, part)); }
            Get get;
            Set set;
            T from{}, to;
        };
        return Tween(std::make_unique<Effect>(std::move(get), std::move(set), to), seconds);
    }
    // A member of a component: Member(*image, &Image::FillAmount, 1, 0.3f).
    template <std::derived_from<Component> C, class Base, class T>
    static Tween Member(C& component, T Base::* member, std::type_identity_t<T> to, float seconds)
    {
        return Change([&component, member] { return component.*member; },
                      [&component, member](T value) { component.*member = value; }, to, seconds)
            .Target(component);
    }
    // The alpha of whatever has a Color or, as groups do, an Alpha.
    template <std::derived_from<Component> C>
    static Tween Fade(C& component, float alpha, float seconds)
    {
        if constexpr (requires { component.Alpha = alpha; })
            return Member(component, &C::Alpha, alpha, seconds);
        else
            return Change([&component] { return component.Color.a; },
                          [&component](float value) { component.Color.a = value; }, alpha, seconds)
                .Target(component);
    }

    static Tween MoveTo(Node& node, Vector3 world, float seconds);
    static Tween MoveLocalTo(Node& node, Vector3 local, float seconds);
    static Tween MoveRectTo(Node& node, Vector2 position, float seconds); // Rect().Position
    static Tween ScaleTo(Node& node, Vector2 scale, float seconds);
    static Tween ScaleTo(Node& node, float scale, float seconds)
    {
        return ScaleTo(node, Vector2{scale, scale}, seconds);
    }
    static Tween RotateTo(Node& node, float degrees, float seconds); // by the numbers: 0 to 720 are two turns
    static Tween RotateBy(Node& node, float degrees, float seconds);
    // Swings by the punch and back, ever less, and ends where it began. Elasticity is how far it swings to the other
    // side, from 0 to 1.
    static Tween PunchScale(Node& node, Vector2 punch, float seconds, int vibrato = 10, float elasticity = 1);
    // A timer.
    static Tween After(float seconds, std::function<void()> call);
    static Sequence Sequence();

    // All running tweens of that id or target.
    static void Pause(std::string_view id);
    static void Resume(std::string_view id);
    static void Kill(std::string_view id, bool complete = false);
    static void Kill(const SceneObject& target, bool complete = false);
    static int RunningCount();
    // Drops all where they stand, without a word to anybody.
    static void Reset();
};

} // namespace Corvanne
