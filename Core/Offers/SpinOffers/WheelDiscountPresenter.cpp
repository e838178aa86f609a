/*
 * Runs a wheel whose sectors are discounts or another chance. FindProblem checks a product against
 * the wheel, ShowStep writes its values on the sectors, and Spin turns the wheel to the sector
 * that the step names. The outcome is settled before the wheel moves: Step().Reward indexes both
 * the sectors and the product's rewards. A won discount hides the panel, after which
 * WheelDiscountProcessor offers it; another chance leaves the panel open.
 */
#include "Core/Offers/SpinOffers/WheelDiscountPresenter.hpp"

#include "Core/Offers/SpinOffers/WheelDiscountProcessor.hpp"
#include "Core/Offers/SpinOffers/WheelTurn.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(WheelDiscountCreativeControls);
SCENE_COMPONENT(WheelDiscountPresenter);

void WheelDiscountCreativeControls::WheelDiscountSector::Describe(MemberTable& table)
{
    table.Member("TextLabel", &WheelDiscountSector::TextLabel).Required();
    table.Member("Animator", &WheelDiscountSector::Animator);
    table.Member("Angle", &WheelDiscountSector::Angle);
}

void WheelDiscountCreativeControls::WheelDiscountTitle::Describe(MemberTable& table)
{
    table.Member("TitleType", &WheelDiscountTitle::TitleType);
    table.Member("Title", &WheelDiscountTitle::Title).Required();
}

void WheelDiscountCreativeControls::Describe(MemberTable& table)
{
    using C = WheelDiscountCreativeControls;
    CreativeControls::Describe(table);
    table.Member("WheelRoot", &C::WheelRoot).Required();
    table.Member("Titles", &C::Titles);
    table.Member("Sectors", &C::Sectors);
    table.Member("SpinButton", &C::SpinButton).Required();
    table.Member("SpinButtonExtraPanelsView", &C::SpinButtonExtraPanelsView);
    table.Member("DelayBeforeAnimation", &C::DelayBeforeAnimation);
    table.Member("AnimationCurve", &C::AnimationCurve);
    table.Member("AnimationSpeed", &C::AnimationSpeed);
    table.Member("SpinDuration", &C::SpinDuration);
}

WheelDiscountPresenter::WheelDiscountPresenter()
    : SpinOfferPanel(SpinStep::WheelSpins, {"lucky.spin.free", "lucky.wheel.promo.button.spin"})
{
    // A purchase here pays for a spin, so the panel has to stay open until the wheel has turned;
    // Spin hides it on a discount.
    CloseAfterPurchase = false;
}

void WheelDiscountPresenter::SetupProducts()
{
    // This title stays until a spin lands on another chance and Spin switches to TryMoreSpin.
    ChangeTitle(WheelDiscountTitleType::YouWin);
    _disposers += SpinButton().Button->Clicked().Subscribe([this] { OnSpinClick(); });
}

int WheelDiscountPresenter::CountRewards(const Orbisk::ProductDef& product) const
{
    return static_cast<int>(WheelDiscountRewardData::ListOf(product).size());
}

std::string WheelDiscountPresenter::FindProblem(const SpinStep&, const Orbisk::ProductDef& product) const
{
    auto rewards = WheelDiscountRewardData::ListOf(product);
    if (std::ranges::any_of(
            rewards, [](auto& reward) { return reward.RewardType == RewardType::Discount && !reward.IsDiscount(); }))
        return "a discount of " + product.Id + " has no value";
    // ShowStep and Spin index the rewards by sector without a check of their own, so the counts
    // must be equal: 8 sectors with 7 rewards are refused here.
    return rewards.size() == Wheel().Sectors.size() ? "" : product.Id + " has to fill each sector";
}

// A discount that was won and not offered yet is won once more before the player's eyes.
int WheelDiscountPresenter::FirstStep() const { return Record().CurrentStep - (Record().Progress == 0 ? 0 : 1); }

void WheelDiscountPresenter::ShowStep()
{
    auto rewards = WheelDiscountRewardData::ListOf(StepProduct());
    auto& sectors = Wheel().Sectors;
    for (std::size_t i = 0; i < sectors.size(); ++i)
        FillFormat(*sectors[i].TextLabel, {rewards[i].Value});
}

void WheelDiscountPresenter::ChangeTitle(WheelDiscountTitleType type) const
{
    // Titles are compared one by one, so several nodes may share a type.
    for (auto& title : Wheel().Titles)
        title.Title->SetActive(title.TitleType == type);
}

Task<bool> WheelDiscountPresenter::Spin()
{
    auto& wheel = Wheel();
    auto& sector = wheel.Sectors[Step().Reward];
    co_await WaitBeforeSpin(wheel.DelayBeforeAnimation);
    auto tick = [this] { _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyRewardHighlight).ToString()); };
    // The angle comes from the sector's own data, not from its index. The ticks take the sectors
    // as equally wide: 8 of them tick every 45 degrees.
    WheelTurn turn{.Angle = static_cast<float>(sector.Angle),
                   .FullTurns = static_cast<float>(wheel.AnimationSpeed),
                   .Seconds = wheel.SpinDuration,
                   .Curve = wheel.AnimationCurve,
                   .Sectors = static_cast<int>(wheel.Sectors.size()),
                   .OnTick = tick};
    co_await turn.Play(*wheel.WheelRoot, DestroyToken());
    _audioService->TryPlay(SoundId(CommonSounds::DiscoPartyGetReward).ToString());
    co_await AnimatorControllerBase::DoAnimator(sector.Animator, "play_reward_animation", DestroyToken());

    // False goes with a panel that has hidden itself, true with one that stays open. A Discount
    // without a positive value would pass for another chance here, which is why FindProblem
    // refuses it.
    if (WheelDiscountRewardData::ListOf(StepProduct())[Step().Reward].IsDiscount()) {
        Hide();
        co_return false;
    }
    ChangeTitle(WheelDiscountTitleType::TryMoreSpin);
    co_return true;
}

void WheelDiscountPresenter::ShowEnd()
{
    SpinButton().ShowText("disabled_text");
    if (auto close = CloseButton())
        close->Interactable = true;
}

Orbisk::ProductPtr WheelDiscountPresenter::MakeSoldProduct() const { return Step().ProductOf(*Campaign()); }

} // namespace Corvanne::Core
