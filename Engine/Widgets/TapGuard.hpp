#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Render/Drawable.hpp"
#include "Engine/Time.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne {

// When something answers a tap.
enum class TapAnswer {
    AtOnce,     // it costs nothing
    OnceRead,   // nothing is lost, but it has to be seen first; however impatient the finger is
    OnceRested, // it costs money, a film, a plate or a consent: nobody gives that by tapping on
};
constexpr auto EnumTable(TapAnswer) { return Utilities::OwnNames<TapAnswer>(); }

// Passes over taps that can't have been meant for its node, and shows until when: everything there stays pale.
class TapGuard final : public DrawModifier {
public:
    static constexpr double ReadingSeconds = 0.5; // that it has to stand there before somebody has read it
    static constexpr double RestingSeconds = 0.8; // without another tap at the same place

    // It appeared, or means something else from now on.
    void Begin() { _begin = Time::UnscaledNow(); }
    void Begin(TapAnswer answer);

    // Whether a finger that comes down can mean what is there. A node without a guard takes every one.
    static bool AllowsPress(const Node& node, const PointerEvent& press);
    // The same once it is lifted: it may mean something else by now. A tap that doesn't count begins the waiting.
    static bool AllowsClick(const Node& node, const PointerEvent& press);
    TapAnswer Answer() const { return _answer; }
    // Another tap would be passed over, too.
    bool IsWaiting() const { return Time::UnscaledNow() < _waitsUntil; }

    void Enabled() override { Begin(); }
    void LateUpdate() override;
    void Apply(DrawScope& scope, SceneDrawer& drawer) override;
    static void Describe(MemberTable& table);

private:
    // From when on a press counts.
    double ReadyAfter(double lastTouch) const;

    TapAnswer _answer = TapAnswer::OnceRested;
    double _begin = 0, _waitsUntil = 0;
    float _alpha = 1;
};

} // namespace Corvanne
