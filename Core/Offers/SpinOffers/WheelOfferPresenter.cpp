/*
 * Runs a wheel of prizes that can change its look between steps. FindDesign picks the panel whose
 * type the step names; _design holds it, and the buttons and the spin go through it, so ShowStep
 * has to set it before they are used. Spin turns the design's wheel to the step's reward, shows
 * the prize and marks the sector as taken. ShowEnd reports a design's end, and ChangeDesign calls
 * it too when another one takes over.
 */
#include "Core/Offers/SpinOffers/WheelOfferPresenter.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Offers/SpinOffers/WheelTurn.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(WheelOfferPresenter);

WheelOfferPresenter::WheelOfferPresenter()
    : SpinOfferPanel(SpinStep::WheelSpins, {"lucky.spin.free", "lucky.wheel.promo.button.spin"})
{
}

// ---- The screen and its designs

WheelOfferCreativeControls& WheelOfferPresenter::Wheels() const
{
    return dynamic_cast<WheelOfferCreativeControls&>(Controls());
}

WheelOfferPanel* WheelOfferPresenter::FindDesign(const std::string& name) const
{
    auto isNamed = [&](auto& element) { return Utilities::EnumText(element.Type) == name; };
    auto& all = Wheels().WheelOfferPanels;
    auto found = std::ranges::find_if(all, isNamed);
    return found == all.end() ? nullptr : found->WheelOfferPanel.Get();
}

void WheelOfferPresenter::CollectCloseButtons()
{
    for (auto& element : Wheels().WheelOfferPanels) {
        _closeButtons.push_back(element.WheelOfferPanel->CloseButton);
        // Each design starts hidden; ShowStep turns on the one it needs through ChangeDesign.
        element.WheelOfferPanel->GetNode().SetActive(false);
    }
}

void WheelOfferPresenter::SetupProducts()
{
    for (auto& element : Wheels().WheelOfferPanels)
        _disposers += element.WheelOfferPanel->WheelButton->Button->Clicked().Subscribe([this] { OnSpinClick(); });
}

void WheelOfferPresenter::TimerUpdate()
{
    // _design is empty until the first ShowStep. A design with both timers gets just the panel
    // updated.
    if (_design && _design->TimerPanel)
        BundleCreativePanel::TimerUpdate(*_design->TimerPanel);
    else if (_design && _design->TimerText)
        BundleCreativePanel::TimerUpdate(*_design->TimerText);
}

std::string WheelOfferPresenter::FindProblem(const SpinStep& step, const Orbisk::ProductDef& product) const
{
    auto design = FindDesign(step.Design);
    if (!design)
        return "there is no design \"" + step.Design + "\"";
    // Spare sectors are allowed: a payout of 6 fits a wheel of 8, one of 9 does not.
    bool hasRoom = product.Payout.size() <= design->WheelOfferSpin->WheelOfferRewards.size();
    return hasRoom ? "" : "the wheel has too few sectors for " + product.Id;
}

// ---- Steps

void WheelOfferPresenter::ShowStep()
{
    if (auto next = FindDesign(Step().Design); next != _design)
        ChangeDesign(*next);
    auto& wheel = *_design->WheelOfferSpin;
    ShowRewards(wheel.WheelOfferRewards);
    if (wheel.Animator)
        wheel.Animator->SetTrigger("play_idle_animation");
}

void WheelOfferPresenter::ChangeDesign(WheelOfferPanel& next)
{
    if (_design) {
        // ShowEnd reads _design, so it has to run before the new design is stored below. The first
        // design replaces none and appears without an animation.
        ShowEnd();
        Detach(PlayChange(_design, next));
    }
    next.GetNode().SetActive(true);
    _design = next;
}

Task<> WheelOfferPresenter::PlayChange(Handle<WheelOfferPanel> previous, Handle<WheelOfferPanel> next) const
{
    next->GetNode().SetActive(true);
    auto shown = AnimatorControllerBase::DoAnimator(next->Animator, "play_show_panel_animation", DestroyToken());
    co_await AnimatorControllerBase::DoAnimator(previous->Animator, "play_hide_panel_animation", DestroyToken());
    co_await shown;
    // The old panel goes off only after both animations have ended, since switching it off sooner
    // would cut its hiding short.
    previous->GetNode().SetActive(false);
}

void WheelOfferPresenter::ShowEnd()
{
    if (!_design->CustomEventOnClose.empty())
        _analytics->LogEvent(WheelOfferPanelFinishedEvent(_design->CustomEventOnClose));
}

Task<bool> WheelOfferPresenter::Spin()
{
    auto wheel = _design->WheelOfferSpin;
    co_await WaitBeforeSpin(_design->DelayBeforeAnimation);

    if (wheel->Animator)
        wheel->Animator->SetTrigger("play_spin_animation");
    auto sectors = static_cast<int>(wheel->WheelOfferRewards.size());
    auto tick = [this, pointer = wheel->RatchetAnimator] {
        _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyRewardHighlight).ToString());
        if (pointer)
            pointer->SetTrigger("play_collision_animation");
    };
    // Sectors follow clockwise from the top and angles grow counter-clockwise, so turning by a
    // sector's own offset brings it up: reward 3 of 8 gives 360 * 3 / 8 = 135 degrees.
    WheelTurn turn{.Angle = 360.f * static_cast<float>(Step().Reward) / static_cast<float>(sectors),
                   .FullTurns = wheel->AnimationSpeed,
                   .Seconds = wheel->SpinTime,
                   .Curve = wheel->AnimationCurve,
                   .Sectors = sectors,
                   .TickShift = wheel->DelayAngleRatchetAnimation,
                   .OnTick = tick};
    co_await turn.Play(*wheel->WheelRoot, DestroyToken());

    _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyGetReward).ToString());
    auto reward = wheel->WheelOfferRewards[Step().Reward];
    // The prize's task is kept and awaited after the animation, so the sector is marked as taken
    // when both are over.
    auto prize = ShowPrize(reward->Image->GetNode().WorldPosition(), wheel->WheelRoot->WorldPosition());
    co_await AnimatorControllerBase::DoAnimator(wheel->Animator, "play_reward_animation", DestroyToken());
    co_await prize;
    reward->SetTaken(true);
    co_return true;
}

} // namespace Corvanne::Core
