/*
 * Plays a spin as a light that hops over the cells of a dance floor and stops on the reward the
 * campaign has fixed in advance. The base calls Spin when the record has moved past the step on
 * screen. MakeRun lays out the whole path first, a tween walks along it by index, and then the
 * prize is shown and its cell marked as taken.
 */
#include "Core/Offers/SpinOffers/DiscoPartyPresenter.hpp"

#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DiscoPartyCreativeControls);
SCENE_COMPONENT(DiscoPartyPresenter);

void DiscoPartyCreativeControls::Describe(MemberTable& table)
{
    using C = DiscoPartyCreativeControls;
    CreativeControls::Describe(table);
    table.Member("Rewards", &C::Rewards);
    table.Member("AnimationSpeed", &C::AnimationSpeed);
    table.Member("SpinDuration", &C::SpinDuration);
    // Required, since SpinButton() dereferences it unchecked; the base tests the extra panels for
    // null.
    table.Member("SpinButton", &C::SpinButton).Required();
    table.Member("SpinButtonExtraPanelsView", &C::SpinButtonExtraPanelsView);
    table.Member("DelayBeforeAnimation", &C::DelayBeforeAnimation);
}

DiscoPartyPresenter::DiscoPartyPresenter()
    : SpinOfferPanel(SpinStep::DiscoSpins, {"party.promo.button.dance", "party.promo.button.dance"})
{
}

void DiscoPartyPresenter::SetupProducts()
{
    _disposers += SpinButton().Button->Clicked().Subscribe([this] { OnSpinClick(); });
}

std::string DiscoPartyPresenter::FindProblem(const SpinStep&, const Orbisk::ProductDef& product) const
{
    // Spare cells are fine, as ShowRewards clears them. With the base's check of Reward this keeps
    // the target a valid index into Rewards.
    return product.Payout.size() <= Floor().Rewards.size() ? "" : "the floor has too few cells for " + product.Id;
}

std::vector<int> DiscoPartyPresenter::MakeRun(int cells, int taken, int target, int rounds)
{
    std::vector<int> run;
    for (int round = 0; round <= rounds; ++round)
        for (int cell = 0; cell < cells; ++cell) {
            // The target passes although its bit is set already, because the purchase is booked
            // before its spin plays. With 4 cells, taken 0b0110, target 2 and 1 round the run is
            // 0, 2, 3, 0, 2.
            bool isOpen = cell == target || (taken >> cell & 1) == 0;
            if (isOpen)
                run.push_back(cell);
            if (round == rounds && cell == target)
                return run;
        }
    return run;
}

Task<bool> DiscoPartyPresenter::Spin()
{
    auto& floor = Floor();
    co_await WaitBeforeSpin(floor.DelayBeforeAnimation);

    int target = Step().Reward, last = -1;
    auto run = MakeRun(static_cast<int>(floor.Rewards.size()), Record().Progress, target, floor.AnimationSpeed);
    auto light = [&, this](int place) {
        // The tween may report one place on several frames, and only the first may play the sound.
        // Starting from -1 lets place 0 through.
        if (std::exchange(last, place) == place)
            return;
        _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyRewardHighlight).ToString());
        if (auto animator = floor.Rewards[run[place]]->Get<Animator>())
            animator->SetTrigger("play_highlight_reward_animation");
    };
    co_await Tweens::Count(0, static_cast<int>(run.size()) - 1, floor.SpinDuration, light)
        .Ease(Ease::Linear)
        .Owner(*this)
        .Wait(DestroyToken(), OnCancel::KillAndThrow);

    _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyGetReward).ToString());
    auto& reward = *floor.Rewards[target];
    auto place = reward.Image->GetNode().WorldPosition();
    auto prize = ShowPrize(place, reward.GetNode().Parent()->WorldPosition());
    co_await AnimatorControllerBase::DoAnimator(reward.Get<Animator>(), "play_finish_spin_reward_animation",
                                                DestroyToken());
    co_await prize;
    reward.SetTaken(true);
    co_return true;
}

} // namespace Corvanne::Core
