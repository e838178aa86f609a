/*
 * Moves a panel through Hide, Showing, Show and Hiding and plays its animators on the way. Each
 * show or hide gets its own stop source from BeginRun, which stops the run before it. A coroutine
 * that wakes after a wait looks at its run or at State to learn whether something else has taken
 * the panel over meanwhile. Setting up and tearing down come in as callbacks, so this code decides
 * only when they run and what state listeners see around them.
 */
#include "Core/Panels/PanelAnimationController.hpp"

#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// No animation of a panel takes this long: its controller lacks the state that ends it.
constexpr double SuspiciousWait = 5;

} // namespace

void PanelAnimationController::Fail(const char* action, const Component& panel, PanelState state)
{
    throw std::logic_error(
        fmt::format("Can't {} Panel {} from state {}", action, panel.GetNode().Name, Utilities::EnumName(state)));
}

void PanelAnimationController::CancelRun()
{
    // The destroy callback is dropped first. _run is already null when the stop is requested, so
    // code that reacts to the stop no longer takes the old run for the current one.
    _disposable.Clear();
    if (auto run = std::exchange(_run, nullptr))
        run->request_stop();
}

PanelAnimationController::Run PanelAnimationController::BeginRun(Component& panel)
{
    CancelRun();
    _run = std::make_shared<std::stop_source>();
    // Destroying the panel's object ends whatever runs.
    auto onDestroy = std::make_shared<std::stop_callback<std::function<void()>>>(panel.DestroyToken(),
                                                                                 [run = _run] { run->request_stop(); });
    // Holding the stop callback here keeps it registered until the next run or a cancel clears
    // _disposable.
    _disposable.Add([onDestroy]() mutable { onDestroy.reset(); });
    return _run;
}

Task<> PanelAnimationController::ShowAsync(Component& panel, std::vector<PanelAnimator>& animators,
                                           std::function<Task<>()> initialize, std::function<void()> deInitialize,
                                           bool instantShow)
{
    if (State != PanelState::Hide)
        Fail("show", panel, State);
    auto run = BeginRun(panel);
    State = PanelState::Showing;
    panel.GetNode().SetActive(true);
    std::exception_ptr failure;
    try {
        co_await initialize();
    } catch (...) {
        // Kept rather than passed on at once: the panel has to be taken back first, and only if no
        // other run owns it by now.
        failure = std::current_exception();
    }
    // The first test catches a hide or a newer run. The second catches a destroyed panel, whose
    // run is stopped but still stored in _run.
    bool isOvertaken = run != _run || run->stop_requested();
    if (failure && !isOvertaken)
        Withdraw(deInitialize);
    if (failure)
        std::rethrow_exception(failure);
    if (isOvertaken)
        co_return;
    co_await AnimationTask(animators, true, instantShow, run->get_token(), panel.Place());
    // A hide that came meanwhile has set the state itself and may already be further.
    if (State == PanelState::Showing)
        State = PanelState::Show;
}

Task<> PanelAnimationController::HideAsync(Component& panel, std::vector<PanelAnimator> animators,
                                           std::function<void()> deInitialize, bool instantHide)
{
    if (State == PanelState::Showing) {
        CancelRun();
        // Passing through Show lets the hide below start from the same state as any other.
        // Listeners see Showing, Show, Hiding, with a frame between the last two.
        State = PanelState::Show;
        co_await NextFrame();
        if (State == PanelState::Hide)
            co_return; // its loader or the whole scene went away
    }
    if (State != PanelState::Show)
        Fail("hide", panel, State);
    auto run = BeginRun(panel);
    State = PanelState::Hiding;
    // Instant animators are played only after the animated ones have arrived, so that no part
    // jumps away early. With instantHide the animated list is empty and AnimationTask returns
    // without waiting a frame.
    std::vector<PanelAnimator> animated, instant;
    for (auto& animator : animators)
        (instantHide || animator.HideConfig.UseInstance ? instant : animated).push_back(animator);
    co_await AnimationTask(animated, false, false, run->get_token(), panel.Place());
    for (auto& animator : instant)
        animator.PlayHide(true);
    // Torn down before the state becomes Hide, because the loader answers Hide by unloading the
    // panel.
    deInitialize();
    State = PanelState::Hide;
}

void PanelAnimationController::Terminate(const std::function<void()>& deInitialize)
{
    if (State == PanelState::Hiding)
        Log::Error("Panel state is hiding, and you are trying to terminate it.");
    if (IsHiddenOrHiding(State))
        return;
    State = PanelState::Hiding;
    State = PanelState::Hide;
    deInitialize();
}

void PanelAnimationController::Withdraw(const std::function<void()>& deInitialize)
{
    // A failure of deInitialize is only logged, so that the panel still reaches Hide and the
    // caller gets the failure that stopped the show.
    CancelRun();
    State = PanelState::Hiding;
    try {
        deInitialize();
    } catch (...) {
        Log::Exception(std::current_exception(), "A panel that could not be shown");
    }
    State = PanelState::Hide;
}

Task<> PanelAnimationController::AnimationTask(std::vector<PanelAnimator> animators, bool show, bool instant,
                                               std::stop_token token, std::string place)
{
    // With delays 0 and 0.5 the first animator starts at once and the second in the first frame
    // where the summed deltas reach 0.5. An instant show ignores the delays.
    auto waiting = animators;
    float elapsed = 0;
    while (!token.stop_requested() && !waiting.empty()) {
        for (auto i = waiting.begin(); i != waiting.end();) {
            auto delay = instant ? 0 : (show ? i->ShowConfig : i->HideConfig).Delay;
            if (delay > elapsed) {
                ++i;
                continue;
            }
            show ? i->PlayShow(instant) : i->PlayHide(false);
            i = waiting.erase(i);
        }
        if (waiting.empty())
            break;
        co_await TryNextFrame(token);
        elapsed += Time::Delta();
    }
    // Counted from the last start, so delays don't add to the suspicious time. The warning comes
    // once and the waiting goes on.
    auto started = Time::Now();
    bool warned = false;
    auto unfinished = [&](auto& animator) { return show ? !animator.IsShowed() : !animator.IsHidden(); };
    while (!token.stop_requested() && std::ranges::any_of(animators, unfinished)) {
        co_await TryNextFrame(token);
        if (!warned && Time::Now() - started > SuspiciousWait) {
            warned = true;
            Log::Warning(fmt::format("{} waits for an animator that does not reach \"{}\"", place,
                                     show ? "ui_panel_anim_show" : "ui_panel_anim_hide"));
        }
    }
}

} // namespace Corvanne::Core
