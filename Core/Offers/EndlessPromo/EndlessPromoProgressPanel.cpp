/*
 * Draws the progress through the stages of an offer as a bar for one stage at a time. Progress is
 * a single number whose whole part is the stage and whose fraction is the filled share of it.
 * Initialize shows it at once and stores the offer, which the other steps read, so it has to come
 * before SetProgress. SetProgress then animates from the old number to the new one and changes the
 * reward whenever a stage is full.
 */
#include "Core/Offers/EndlessPromo/EndlessPromoProgressPanel.hpp"

#include "CampaignSdk/Creatives/UniversalElementsContainer.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Offers/Bundle/BundleViews.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoOffer.hpp"
#include "Engine/Motion/Tween.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(EndlessPromoTooltipItem);
SCENE_COMPONENT(EndlessPromoProgressPanel);

void EndlessPromoTooltipItem::Describe(MemberTable& table)
{
    table.Member("Image", &EndlessPromoTooltipItem::_image).Required();
    table.Member("Amount", &EndlessPromoTooltipItem::_amount).Required();
}

void EndlessPromoTooltipItem::SetData(Sprite sprite, const std::string& amount)
{
    // Tested before the sprite is moved away. An empty one switches the image off, which is how
    // Clear leaves only an empty text.
    _image->SetEnabled(static_cast<bool>(sprite));
    _image->Sprite = std::move(sprite);
    _amount->Text = amount;
}

void EndlessPromoProgressPanel::Describe(MemberTable& table)
{
    table.Member("Slider", &EndlessPromoProgressPanel::_slider).Required();
    table.Member("RewardTooltip", &EndlessPromoProgressPanel::_rewardTooltip).Required();
    table.Member("Bundle", &EndlessPromoProgressPanel::_bundle);
    table.Member("CurrencySprite", &EndlessPromoProgressPanel::_currencySprite);
    table.Member("Animation", &EndlessPromoProgressPanel::_animation);
    table.Member("TimeAnimation", &EndlessPromoProgressPanel::_timeAnimation);
}

void EndlessPromoProgressPanel::Initialize(const EndlessPromoOffer& offer, int points)
{
    _offer = &offer;
    _currentProgress = offer.ClampedProgress(points);
    // A progress of 1.25 shows stage 1 a quarter full. With 3 stages, 3.0 has no stage of its own,
    // so the last one is shown full with its target. The offer needs at least one stage.
    bool isFull = CurrentStage() >= std::ssize(offer.Stages);
    SetVisualProgress(isFull ? 1 : _currentProgress - static_cast<float>(CurrentStage()),
                      offer.Stages[isFull ? offer.Stages.size() - 1 : CurrentStage()].Target);
    ShowReward(CurrentStage());
}

Task<> EndlessPromoProgressPanel::SetProgress(int points)
{
    // The new progress is stored before anything moves, so CurrentStage() below is already the
    // stage to arrive at. Without a change there is neither sound nor animation.
    float before = std::exchange(_currentProgress, _offer->ClampedProgress(points));
    if (before == _currentProgress)
        co_return;
    _audioService->TryPlay(SoundId(CommonSounds::ProgressBarMove).ToString());
    int stage = static_cast<int>(before);
    float share = before - static_cast<float>(stage);
    // From 0.5 to 2.25, stage 0 runs from 0.5 to 1, stage 1 from 0 to 1, and the part after the
    // loop runs stage 2 from 0 to 0.25. Only the first stage starts at the old share.
    for (; stage < CurrentStage(); ++stage) {
        co_await Play(std::exchange(share, 0.f), 1, _offer->Stages[stage].Target);
        // The filled stage plays its animation while its own reward is still shown; the next
        // reward comes after it.
        co_await AnimatorControllerBase::DoAnimator(_rewardTooltip->Get<Animator>(), "play_stage_filled",
                                                    DestroyToken());
        ShowReward(stage + 1);
    }
    // Skipped when the last stage is full, as there is no further target to read.
    if (stage < std::ssize(_offer->Stages))
        co_await Play(share, _currentProgress - static_cast<float>(stage), _offer->Stages[stage].Target);
}

Task<> EndlessPromoProgressPanel::Play(float from, float to, int target)
{
    return Tweens::Value(from, to, _timeAnimation, [=, this](float share) { SetVisualProgress(share, target); })
        .Ease(_animation)
        .Owner(*this)
        .Wait(DestroyToken(), OnCancel::KillAndThrow);
}

void EndlessPromoProgressPanel::SetVisualProgress(float share, int target)
{
    _slider->Show(share);
    // A share of 0.25 with a target of 200 reads "50/200". Rounding keeps a float just below a
    // whole number from showing one point less.
    if (_slider->Text)
        _slider->Text->Text = fmt::format("{}/{}", std::lround(share * static_cast<float>(target)), target);
}

// A full bar promises nothing more.
void EndlessPromoProgressPanel::ShowReward(int stage)
{
    bool isFull = stage >= std::ssize(_offer->Stages);
    _rewardTooltip->GetNode().SetActive(!isFull);
    if (isFull)
        return;
    auto& payouts = _offer->Stages[stage].Payouts;
    // A picture needs a single payout whose type has currency settings. Anything else clears the
    // tooltip and shows the bundle instead, also a single payout without settings.
    auto settings = payouts.size() == 1 ? _commonConfig->GetCurrencySettings(payouts.front().Type) : nullptr;
    if (settings)
        _rewardTooltip->SetData(settings->DefaultIcon.RuntimeKey(), fmt::format("{}", payouts.front().Quantity));
    else
        _rewardTooltip->Clear();
    if (_bundle)
        _bundle->SetActive(!settings);
}

void EndlessPromoProgressPanel::UpdateProductPlace(const Node& place, const Orbisk::ProductDef& product) const
{
    auto elements = place.Get<Orbisk::UniversalElementsContainer>();
    auto tooltip =
        elements ? elements->TryGetElement<EndlessPromoTooltipItem>(EndlessPromoConstants::CurrencyTooltip) : nullptr;
    if (!tooltip)
        return;
    int points = 0;
    bool hasPoints = ProductDefExtensions::TryGetAttribute(product, EndlessPromoConstants::ProgressBarPoints, points);
    // A product without points hides the tooltip, so the "0" written below isn't seen.
    tooltip->GetNode().SetActive(hasPoints);
    tooltip->SetData(_currencySprite, std::to_string(points));
}

} // namespace Corvanne::Core
