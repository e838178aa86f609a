/*
 * Takes a panel through its showing and hiding. The animation controller gets the work as
 * callbacks: RunInitializers for a show, DeInitialize for a hide. What Initialize subscribes lives
 * in _disposers until DeInitialize, whereas _hideDisposers are cleared after the hide has ended.
 * Close buttons and the Back key both lead to HideByCloseButton, and only while the panel is shown
 * or showing.
 */
#include "Core/Panels/Panel.hpp"

#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(Panel);

void Panel::Describe(MemberTable& table)
{
    table.Member("CloseButtons", &Panel::_closeButtons);
    table.Member("HandleBackButtonClick", &Panel::_handleBackButtonClick);
    table.Member("SupportBanner", &Panel::_supportBanner);
    table.Member("InstantShow", &Panel::InstantShow);
    table.Member("InstantHide", &Panel::InstantHide);
    table.Member("Animators", &Panel::_animators);
}

Task<> Panel::ShowAsync()
{
    // Undoes the preparations of a show that is given up, so that its steps and subscriptions
    // don't carry over to the next one.
    auto giveUp = [this] {
        _initializers.clear();
        _hideDisposers.Clear();
        DeInitialize();
    };
    co_await _animationController.ShowAsync(
        *this, _animators, [this] { return RunInitializers(); }, giveUp, InstantShow);
}

void Panel::Withdraw()
{
    if (State() == PanelState::Hide)
        _animationController.Withdraw([] {});
}

Subscription Panel::StandAside()
{
    for (auto& animator : _animators)
        animator.PlayHide();
    // The subscription may outlive the panel, hence the handle. A panel that was hidden in the
    // meantime must not be animated back in.
    return Subscription([panel = Handle(this)] {
        if (panel && IsShownOrShowing(panel->State()))
            for (auto& animator : panel->_animators)
                animator.PlayShow();
    });
}

Task<> Panel::RunInitializers()
{
    Initialize();
    // A hide does not stop the steps, so a later show may have begun before they end: the list is then its own.
    auto run = ++_initializersRun;
    // The loop goes through a copy, since _initializers may be cleared or refilled while a step is
    // waiting. Comparing the sizes afterwards reveals a step that was added meanwhile.
    for (auto steps = _initializers; auto& step : steps) {
        co_await step();
        if (run == _initializersRun && _initializers.size() != steps.size())
            throw std::logic_error("Initializers were added while they were being run.");
    }
    // A run that a later show has overtaken must not clear that show's steps.
    if (run == _initializersRun)
        _initializers.clear();
}

Task<> Panel::HideAsync()
{
    if (State() == PanelState::Hide)
        co_return;
    // A second caller waits for the hide that is under way instead of starting another.
    if (State() == PanelState::Hiding || IsAboutToHide())
        co_return co_await WaitForState(PanelState::Hide);
    _isHideAsked = true;
    co_await _animationController.HideAsync(*this, _animators, [this] { DeInitialize(); }, InstantHide);
    _hideDisposers.Clear();
}

void Panel::Hide()
{
    if (!IsAboutToHide())
        Detach(HideAsync());
}

Task<> Panel::WaitForState(PanelState requiredState)
{
    co_await WaitForValue<PanelState>(State(), [=](const PanelState& state) { return state == requiredState; });
}

Task<> Panel::ShowAndWaitForHideAsync()
{
    // The show has to end first: a panel that is still hidden would already meet the condition
    // below.
    co_await ShowAsync();
    co_await WaitForState(PanelState::Hide);
}

void Panel::AddInitializer(std::function<Task<>()> step)
{
    // Adding during the show passes this check, but RunInitializers throws if it happens while the
    // steps run.
    if (State() == PanelState::Show || State() == PanelState::Hiding)
        throw std::logic_error("Initializer can be added only when panel is hidden.");
    _initializers.push_back(std::move(step));
}

void Panel::Initialize()
{
    _isHideAsked = false;
    // Any value but Ignore subscribes to the stack, although OnBackKey hides the panel only for
    // Hide.
    if (_handleBackButtonClick != BackButtonHandle::Ignore)
        _disposers += _navigationStack->Subscribe([this](int) { OnBackKey(); });
    // The banner stays off for as long as _disposers holds this, that is until DeInitialize.
    if (!_supportBanner && _mediator)
        _disposers += _mediator->TemporaryDisableBanner();
    for (auto& button : _closeButtons)
        if (button)
            _disposers += button->Clicked().Subscribe([this] {
                if (IsShownOrShowing(State()))
                    HideByCloseButton();
            });
}

void Panel::DeInitialize() { _disposers.Clear(); }

void Panel::OnBackKey()
{
    // The key does nothing while ShowCloseButtonsAfter holds the buttons back, or else it would
    // get round the wait.
    if (_handleBackButtonClick != BackButtonHandle::Hide || _closeButtonsWait > 0 || !IsShownOrShowing(State()))
        return;
    auto usable = [](auto& button) { return button && button->IsActiveAndEnabled() && button->Interactable; };
    // A panel without close buttons can be left by the key. If it has some, at least one must be
    // usable.
    if (!_closeButtons.empty() && std::ranges::none_of(_closeButtons, usable))
        return;
    _audioService->TryPlay(SoundId(CommonSounds::DefaultClick).ToString());
    HideByCloseButton();
}

void Panel::TerminateInternal()
{
    Terminate();
    _animationController.Terminate([this] { DeInitialize(); });
}

void Panel::Destroyed()
{
    // Whoever waits for this panel gets an answer, and the Back key goes on to the next one. A hide that still runs
    // sees to that itself.
    if (!IsShownOrShowing(State()))
        return;
    TerminateInternal();
    _hideDisposers.Clear();
}

Task<> Panel::ShowCloseButtonsAfter(float showAfter, float appearTime)
{
    if (showAfter <= 0)
        co_return;
    // Handles, because buttons may be destroyed during the waits below.
    std::vector<Handle<CanvasGroup>> groups;
    for (auto& button : _closeButtons)
        if (button)
            groups.push_back(button->GetNode().GetOrAdd<CanvasGroup>());
    auto show = [&](float alpha) {
        for (auto& group : groups)
            if (group) {
                group->Alpha = alpha;
                // Clicks count only at full opacity, not while the buttons fade in.
                group->Interactable = alpha == 1;
            }
    };
    // Counts the calls that are still waiting, as several may overlap.
    ++_closeButtonsWait;
    show(0);

    // The panel may still be hidden: it is shown within this frame.
    auto end = Time::Now() + showAfter;
    do
        co_await NextFrame();
    while (Time::Now() < end && !IsHiddenOrHiding(State()));
    // Whoever waits longest shows them.
    for (float elapsed = 0; _closeButtonsWait == 1 && elapsed < appearTime && !IsHiddenOrHiding(State());
         elapsed += Time::Delta()) {
        // An appearTime of 0 never gets here, so there is no division by zero.
        show(elapsed / appearTime);
        co_await NextFrame();
    }
    // With waits of 2 and 5 seconds the first call only lowers the count to 1; the second fades
    // the buttons in and shows them fully. A hide also ends up here, so they are visible again for
    // the next show.
    if (--_closeButtonsWait == 0)
        show(1);
}

} // namespace Corvanne::Core
