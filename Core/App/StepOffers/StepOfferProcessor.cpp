/*
 * Keeps a saved record for a step offer campaign and books purchases against it until the last
 * step is done. Initialize makes the record under the campaign's result id and has to run before a
 * purchase can count, since TryBook gives up without one. Both new and late purchases go through
 * TryBook, which saves the profile. Once the record is finished, the active LTO is completed a
 * frame later and the cached data of that id is cleared.
 */
#include "Core/App/StepOffers/StepOfferProcessor.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/StepOffers/ProfileCleanerService.hpp"
#include "Core/Monetization/Quellon/CampaignExtensions.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/SdkReport.hpp"
#include "Runtime/Manager/Offers/Lto.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

StepOfferProcessor::StepOfferProcessor(std::string kind, std::vector<std::string> screenIds)
    : _kind(std::move(kind)), _screenIds(std::move(screenIds))
{
}

StepOfferProcessor::~StepOfferProcessor() = default;

// Points into the profile's own map, so what Book changes through it is what Save then keeps. Null
// if there is no entry under the campaign's id.
BundleDataModel* StepOfferProcessor::FindRecord(CommonProfile& profile, const Campaign& campaign)
{
    std::string infoId;
    CampaignExtensions::TryGetResultIdAttribute(campaign, infoId);
    auto found = profile.BundleInfo.find(infoId);
    return found == profile.BundleInfo.end() ? nullptr : &found->second;
}

void StepOfferProcessor::Initialize(const std::string& campaignName, const Campaign& campaign,
                                    const Orbisk::ProductList& products)
{
    std::string infoId;
    if (!CampaignExtensions::TryGetResultIdAttribute(campaign, infoId))
        throw std::invalid_argument("Wrong attributes for '" + campaignName + "' in preprocess " + _kind);
    // The offer is looked up before the record is made, so a throw here leaves no half-filled
    // entry in the profile.
    auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
    auto offer = std::ranges::find(offers, campaignName, &Orbisk::LtoInfo::CampaignName);
    if (offer == offers.end())
        throw std::invalid_argument("Can't find LTO for " + campaignName + " campaign");

    // An entry that already exists is left as it is, so the steps booked in an earlier run survive
    // a new start.
    auto [entry, isNew] = _profile->BundleInfo.try_emplace(infoId);
    auto& record = entry->second;
    if (!isNew) {
        // The program ended right after the last step.
        if (IsFinished(record, campaign))
            Finish(campaignName, infoId);
        return;
    }
    record.Spot = offer->Spot;
    record.ScreenId = CampaignExtensions::GetScreenId(campaign);
    for (auto& product : products)
        if (dynamic_cast<const Orbisk::RewardProduct*>(product.get()))
            record.RewardCounterIds.insert(product->Id);
    _profile->Save();
}

// ---- Steps

void StepOfferProcessor::ApplyPurchase(const PurchaseInfo& purchase)
{
    if (purchase.Campaign)
        TryBook(purchase);
    else if (!purchase.Placement.empty())
        Detach(BookLate(purchase));
}

// It was paid before the program ended, or approved only now. At the start the campaigns may come after the store.
Task<> StepOfferProcessor::BookLate(PurchaseInfo purchase)
{
    co_await WaitUntil(OrbiskManager::Initialized, _untilDisposed.Token());
    purchase.Campaign = _campaigns->CampaignFor(purchase.Placement, {}, true);
    TryBook(purchase);
}

void StepOfferProcessor::TryBook(const PurchaseInfo& purchase)
{
    // Gives null both for a missing campaign and for one of another type, so a late purchase whose
    // campaign wasn't found ends here too.
    auto campaign = dynamic_cast<const Campaign*>(purchase.Campaign.get());
    if (!campaign || std::ranges::count(_screenIds, CampaignExtensions::GetScreenId(*campaign)) == 0)
        return;
    auto record = FindRecord(*_profile, *campaign);
    if (!record || !Book(*record, *campaign, purchase))
        return;
    // Saving comes before the end is scheduled: if the program stops before the next frame,
    // Initialize finds the finished record and calls Finish then.
    _profile->Save();
    std::string infoId;
    if (IsFinished(*record, *campaign) && CampaignExtensions::TryGetResultIdAttribute(*campaign, infoId))
        Detach(FinishOnceSaved(campaign->Name, infoId));
}

Task<> StepOfferProcessor::ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr,
                                           Orbisk::CampaignWithCreativePtr campaign, CampaignResult result)
{
    auto record = FindRecord(*_profile, *campaign);
    // The panel closes only when the record shows the last step as done; after an earlier step it
    // stays open for the next one.
    panel.CloseAfterPurchase = result == CampaignResult::Applied && record && IsFinished(*record, *campaign);
    return FinishedTask();
}

// ---- The end

Task<> StepOfferProcessor::FinishOnceSaved(std::string campaignName, std::string infoId)
{
    // The strings are taken by value because TryBook's own infoId is gone by the time the frame
    // has passed.
    co_await NextFrame(_untilDisposed.Token());
    Finish(campaignName, infoId);
}

void StepOfferProcessor::Finish(const std::string& campaignName, const std::string& infoId)
{
    TellSdk([&] { OrbiskManager::Lto::CompleteActiveLto(campaignName); });
    _cleaner->ClearCacheForAsync(infoId);
}

} // namespace Corvanne::Core
