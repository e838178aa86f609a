/*
 * Decides by time whether a tap on a node counts, and draws the node paler while a further tap
 * would be refused. ReadyAfter computes the earliest valid press from the moment the node appeared
 * and the last touch; both static checks rest on it. A refused click sets _waitsUntil, which
 * LateUpdate turns into a fading alpha for Apply.
 */
#include "Engine/Widgets/TapGuard.hpp"

#include "Engine/Render/CanvasGroup.hpp"

namespace Corvanne {

SCENE_COMPONENT(TapGuard);

namespace {

constexpr float PaleAlpha = 0.65f, FadeSeconds = 0.1f;
constexpr float LegibleAlpha = 0.3f; // of what still fades in

} // namespace

void TapGuard::Describe(MemberTable& table) { table.Member("Answer", &TapGuard::_answer); }

void TapGuard::Begin(TapAnswer answer)
{
    _answer = answer;
    _waitsUntil = 0;
    Begin();
}

double TapGuard::ReadyAfter(double lastTouch) const
{
    if (_answer == TapAnswer::AtOnce)
        return 0;
    double read = _begin + ReadingSeconds;
    if (_answer == TapAnswer::OnceRead)
        return read;
    // What appears under a tapping finger gets another tap before anybody can stop it.
    bool isUnderFinger = lastTouch < _begin && _begin < lastTouch + RestingSeconds;
    // For OnceRested, with a begin at 10: a touch at 9.9 gives 10.8, one at 9 gives 10.5, and one
    // at 12 gives 12.8.
    return std::max(read, (isUnderFinger ? _begin : lastTouch) + RestingSeconds);
}

bool TapGuard::AllowsPress(const Node& node, const PointerEvent& press)
{
    auto guard = node.Get<TapGuard>();
    return !guard || press.PressedAt >= guard->ReadyAfter(press.TouchedBefore);
}

bool TapGuard::AllowsClick(const Node& node, const PointerEvent& press)
{
    if (AllowsPress(node, press))
        return true;
    auto& guard = node.Require<TapGuard>();
    guard._waitsUntil = guard.ReadyAfter(press.PressedAt);
    return false;
}

void TapGuard::LateUpdate()
{
    // Renewed each frame while the node is too faint, so the reading time starts once it is
    // legible.
    if (CanvasGroup::AlphaOf(GetNode()) < LegibleAlpha)
        Begin();
    float goal = IsWaiting() ? PaleAlpha : 1, step = Time::UnscaledDelta() / FadeSeconds;
    _alpha += std::clamp(goal - _alpha, -step, step);
}

void TapGuard::Apply(DrawScope& scope, SceneDrawer&) { scope.Tint.a *= _alpha; }

} // namespace Corvanne
