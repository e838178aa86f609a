/*
 * Removes the records of finished offers and keeps offers that share a name apart.
 * ClearCacheForAsync notes an id in DeleteInfo and saves before it waits for the panel to hide;
 * InitializeAsync clears the ids still noted there, so a removal that was cut short is completed
 * at the next start. TurnTo swaps records between BundleInfo, which holds the current one under
 * the plain id, and OtherOffers. Reward counters in RewardedProducts move or go with their record.
 */
#include "Core/Offers/StepOffers/ProfileCleanerService.hpp"

#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<> ProfileCleanerService::InitializeAsync(std::stop_token)
{
    for (auto& infoId : _profile->DeleteInfo)
        ClearCacheFor(infoId);
    if (!std::exchange(_profile->DeleteInfo, {}).empty())
        _profile->Save();
    if (OrbiskManager::Initialized())
        ClearOldRounds();
    CatchUp();
    // One that the clock had taken away may have nothing left: a late payment has brought its presents.
    AddDisposer(OrbiskManager::Lto::OnAdded().Subscribe([this](auto&) { CatchUp(); }));
    return FinishedTask();
}

// The SDK hears of it first: an offer that came back would give its presents once more.
void ProfileCleanerService::ClearOldRounds()
{
    auto endOf = [](const BundleDataModel& record) { return record.OfferEnd.value_or(Utilities::DateTime()); };
    for (auto& infoId : Orbisk::OfferRound::LongOver(_profile->BundleInfo, endOf))
        if (_profile->BundleInfo.at(infoId).PaidSteps.empty()) {
            OrbiskManager::Lto::CompleteActiveLto(infoId);
            ClearCacheFor(infoId);
            _profile->Save();
        }
}

void ProfileCleanerService::CatchUp()
{
    for (auto processor : _processors)
        Detach(processor->CatchUp());
}

// ---- Finished offers

void ProfileCleanerService::ClearCacheForAsync(const std::string& infoId)
{
    // A failed insert means that the id is already waiting, so a second call starts no second
    // wait.
    auto record = _profile->BundleInfo.find(infoId);
    if (record == _profile->BundleInfo.end() || !_profile->DeleteInfo.insert(infoId).second)
        return;
    _profile->Save();
    Detach(ClearWhenHidden(infoId, record->second.ScreenId));
}

// The open panel shows the progress to its end. A screen may be known to the menu or a level only.
Task<> ProfileCleanerService::ClearWhenHidden(std::string infoId, std::string screenId)
{
    // Without a loader or a panel there is nothing to wait for, and the record goes at once.
    auto loader = _container->TryResolve<IPanel<CreativePanel>>(screenId);
    if (auto panel = loader ? loader->GetPanel() : nullptr)
        co_await WaitFor(panel->WaitForState(PanelState::Hide), Disposers().Token());
    ClearCacheFor(infoId);
    _profile->DeleteInfo.erase(infoId);
    _profile->Save();
}

void ProfileCleanerService::ClearCacheFor(const std::string& infoId)
{
    auto record = _profile->BundleInfo.extract(infoId);
    if (!record)
        return;
    for (auto& product : record.mapped().RewardCounterIds)
        _profile->RewardedProducts.erase(product);
    // The extracted node keeps the record at its address, so references handed out by TurnTo stay
    // valid while _removed holds it.
    _removed.push_back(std::move(record));
}

// ---- Offers that share a name

BundleDataModel& ProfileCleanerService::TurnTo(const Orbisk::LtoInfo& offer, const std::string& infoId)
{
    auto& records = _profile->BundleInfo;
    auto& others = _profile->OtherOffers;
    auto nameAside = [&](const BundleDataModel& record) {
        // The id and the offer's end form the key, so several rounds of one id can lie side by
        // side.
        return infoId + ' ' + record.OfferEnd.value_or(Utilities::DateTime()).ToText();
    };
    auto present = records.find(infoId);
    if (present != records.end() && present->second.IsOf(offer.StartTime))
        return present->second;
    auto own = std::ranges::find_if(others, [&](auto& other) {
        return other.first == nameAside(other.second) && other.second.IsOf(offer.StartTime);
    });
    bool hasOwn = own != others.end();
    // The current record steps aside if the offer has another one of its own or does not continue
    // it. Otherwise it stays and gets the new start below.
    if (present != records.end() && (hasOwn || !present->second.GoesOnFrom(offer.StartTime))) {
        auto record = records.extract(present);
        // Another round may count the same products, so the counters leave RewardedProducts with
        // their record. A product without a counter gives an empty node, whose insertion does
        // nothing.
        for (auto& product : record.mapped().RewardCounterIds)
            record.mapped().RewardCounters.insert(_profile->RewardedProducts.extract(product));
        record.key() = nameAside(record.mapped());
        others.insert(std::move(record));
    }
    if (hasOwn) {
        auto record = others.extract(own);
        // The current record has left by now, so its counters and the plain id are free for this
        // one.
        _profile->RewardedProducts.merge(record.mapped().RewardCounters);
        record.key() = infoId;
        records.insert(std::move(record));
        return records.at(infoId);
    }
    auto& record = records[infoId];
    record.OfferStarts.push_back(offer.StartTime);
    return record;
}

} // namespace Corvanne::Core
