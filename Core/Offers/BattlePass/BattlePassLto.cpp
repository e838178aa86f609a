/*
 * Keeps the badge in step with its battle pass. OfferAdded finds the pass at the offer's spot and
 * follows its currency, its count of items to open, the level its panel has shown and the updates
 * of the service. Each of these leads to UpdateVisual, which records what the badge shows and
 * passes it to Show.
 */
#include "Core/Offers/BattlePass/BattlePassLto.hpp"

#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassLto);

void BattlePassLto::Describe(MemberTable& table)
{
    LimitedTimeOfferBase::Describe(table);
    table.Member("ProgressSlider", &BattlePassLto::_progressSlider).Required();
    table.Member("ClaimCounterHolder", &BattlePassLto::_claimCounterHolder).Required();
    table.Member("ClaimCounterLabel", &BattlePassLto::_claimCounterLabel).Required();
    table.Member("NotActivatedStateObjects", &BattlePassLto::_notActivatedStateObjects);
    table.Member("ActivatedStateObjects", &BattlePassLto::_activatedStateObjects);
}

void BattlePassLto::Destroyed()
{
    LimitedTimeOfferBase::Destroyed();
    _following.Clear();
}

void BattlePassLto::OnButtonClick() { Detach(Ignore(_quellonService->RequestCampaign(Offer()->Spot))); }

bool BattlePassLto::IsStillWanted()
{
    // Looked up by the badge's own spot if OfferAdded hasn't found a pass yet.
    if (!_battlePassInfo)
        _battlePassInfo = _battlePassService->GetBattlePassAt(OfferSpot);
    return _battlePassInfo && !_battlePassInfo->GetNotCollectedItems().empty();
}

std::string BattlePassLto::GetFormattedTimer()
{
    auto left = OfferTimeLeft();
    if (left < Utilities::TimeSpan())
        return _localizer->Translate("battle.pass.timer.finished");
    return _localizer->Translate(left, TimerUtils::FormatOfTimeLeft(left));
}

void BattlePassLto::OfferAdded(const Orbisk::LtoInfo& offer)
{
    // Cleared before the lookup, so the badge stops following the earlier pass even if the new
    // spot has none.
    _following.Clear();
    _battlePassInfo = _battlePassService->GetBattlePassAt(offer.Spot);
    if (!_battlePassInfo)
        return;
    UpdateVisual();
    auto update = [this](int) { UpdateVisual(); };
    auto& user = _battlePassInfo->UserInfo;
    _following += _wallet->Currencies.Get(_battlePassInfo->Currency).SubscribeChanges(update);
    _following += user.LastKnownItemsToOpenCount.SubscribeChanges(update);
    _following += user.LastViewedInternalPassLevel.SubscribeChanges(update);
    // The offer is captured by value, because the callback can outlive the reference given to
    // OfferAdded.
    _following += _battlePassService->BattlePassUpdated().Subscribe([=, this] {
        if (!Offer() && _battlePassInfo->IsEnded() && IsStillWanted())
            Keep(offer); // premium came after the end
        UpdateVisual();
    });
}

void BattlePassLto::UpdateVisual()
{
    auto [progress, stage] = _battlePassService->GetPassProgress(_battlePassInfo->Id);
    auto& user = _battlePassInfo->UserInfo;
    // These two aren't among the properties that OfferAdded follows, so writing them doesn't start
    // another update.
    user.LastViewedExternalPassLevel = stage;
    user.LastViewedExternalCurrencyCount = progress;
    Show(progress, stage, _battlePassService->GetNumberOfAvailableItems(_battlePassInfo->Id));
}

void BattlePassLto::Show(int progress, int stage, int rewards)
{
    // Stage 0 counts as news too, so the badge is lit before anything is completed.
    bool isNews = stage != _battlePassInfo->UserInfo.LastViewedInternalPassLevel || stage == 0;
    for (auto& object : _activatedStateObjects)
        object->SetActive(isNews);
    for (auto& object : _notActivatedStateObjects)
        object->SetActive(!isNews);

    auto& stages = _battlePassInfo->Stages;
    // A stage past the end takes the cost of the last one. With 30 of 120 the share is 0.25; a
    // stage that costs nothing gives 1, and a pass without stages 0. News fills the slider
    // whatever the share.
    int cost = stages.empty() ? 0 : stages[std::min<std::size_t>(stage, stages.size() - 1)].AmountToUnlock;
    float share = cost > 0 ? static_cast<float>(progress) / static_cast<float>(cost) : !stages.empty();
    _progressSlider->FillAmount = isNews && !stages.empty() ? 1 : share;

    _claimCounterHolder->SetActive(rewards > 0);
    _claimCounterLabel->Text = std::to_string(rewards);
}

} // namespace Corvanne::Core
