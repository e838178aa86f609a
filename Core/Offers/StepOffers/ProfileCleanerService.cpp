#include "Core/Offers/StepOffers/ProfileCleanerService.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/OfferKey.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

Task<> ProfileCleanerService::InitializeAsync(std::stop_token)
{
    AddDisposer(_quellon->OnWillLtoFinished().Subscribe([this](const Orbisk::LtoInfo& o) { OnWillLtoFinished(o); }));
    for (auto& infoId : _profile->DeleteInfo)
        ClearCacheFor(infoId);
    if (!std::exchange(_profile->DeleteInfo, {}).empty())
        _profile->Save();
    Detach(ClearEndedMeanwhile());
    for (auto processor : _processors)
        Detach(processor->CatchUp());
    return FinishedTask();
}

// An offer may have ended while the game was closed, and another one stand at its spot now.
Task<> ProfileCleanerService::ClearEndedMeanwhile()
{
    co_await WaitUntil(Orbisk::OrbiskManager::Initialized, Disposers().Token());
    auto offers = Orbisk::OrbiskManager::Lto::GetActiveLtoOffers();
    auto isOver = [&](const BundleDataModel& record) {
        bool isReplaced = false;
        for (auto& offer : offers) {
            if (offer.Spot != record.Spot)
                continue;
            // One that lasts longer now has been seen before.
            if (!record.OfferEnd || offer.EndTime == *record.OfferEnd ||
                _profile->ViewedLimitedTimeOffer.contains(GetOfferKey(offer)))
                return false;
            isReplaced = true;
        }
        return isReplaced || !record.OfferEnd || *record.OfferEnd <= Time::UtcNow();
    };
    std::vector<std::string> over;
    for (auto& [infoId, record] : _profile->BundleInfo)
        if (isOver(record))
            over.push_back(infoId);
    for (auto& infoId : over)
        ClearCacheForAsync(infoId);
}

void ProfileCleanerService::ClearCacheForAsync(const std::string& infoId)
{
    auto record = _profile->BundleInfo.find(infoId);
    if (record == _profile->BundleInfo.end() || !_profile->DeleteInfo.insert(infoId).second)
        return;
    _profile->Save();
    Detach(ClearWhenHidden(infoId, record->second.ScreenId));
}

// The open panel shows the progress to its end. A screen may be known to the menu or a level only.
Task<> ProfileCleanerService::ClearWhenHidden(std::string infoId, std::string screenId)
{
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
    _removed.push_back(std::move(record));
}

void ProfileCleanerService::OnWillLtoFinished(const Orbisk::LtoInfo& offer)
{
    if (offer.EndTime > Time::UtcNow())
        return;
    std::vector<std::string> over;
    for (auto& [infoId, record] : _profile->BundleInfo)
        if (record.Spot == offer.Spot)
            over.push_back(infoId);
    for (auto& infoId : over)
        ClearCacheForAsync(infoId);
}

} // namespace Corvanne::Core
