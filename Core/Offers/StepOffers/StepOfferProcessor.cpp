/*
 * Carries an offer of several steps from its opening to its end by way of a record in the profile,
 * kept under the campaign's result id. Initialize readies the record, ApplyPurchase books a
 * payment into it or, when the purchase brings no campaign, leaves it in PaidSteps, and CatchUp
 * books those later. Derived classes say through Book, PassOwned, PresentAfter and IsFinished what
 * a step is; the code here decides when they are asked and when the profile is saved. Once
 * IsFinished agrees, Finish completes the offer in the SDK and turns the record over to the
 * cleaner.
 */
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/StepOffers/ProfileCleanerService.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

StepOfferProcessor::StepOfferProcessor(std::string kind, std::vector<std::string> screenIds)
    : _kind(std::move(kind)), _screenIds(std::move(screenIds))
{
}

BundleDataModel* StepOfferProcessor::FindRecord(CommonProfile& profile, const Campaign& campaign)
{
    std::string infoId;
    CampaignExtensions::TryGetResultIdAttribute(campaign, infoId);
    // The answer points into the map itself, so writes through it change the profile, and it is
    // good only while the entry stays there.
    auto found = profile.BundleInfo.find(infoId);
    return found == profile.BundleInfo.end() ? nullptr : &found->second;
}

namespace {

std::optional<Orbisk::LtoInfo> FindOffer(const std::string& campaignName)
{
    auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
    auto offer = std::ranges::find(offers, campaignName, &Orbisk::LtoInfo::CampaignName);
    // The offer is moved out of the local list, so the caller holds a value of its own.
    return offer == offers.end() ? std::nullopt : std::optional(std::move(*offer));
}

} // namespace

void StepOfferProcessor::Initialize(const std::string& campaignName, const Campaign& campaign,
                                    const Orbisk::ProductList& products)
{
    std::string infoId;
    // Both checks come before TurnTo, so an offer without a result id or without an active LTO
    // throws before its record is touched.
    if (!CampaignExtensions::TryGetResultIdAttribute(campaign, infoId))
        throw std::invalid_argument("Wrong attributes for '" + campaignName + "' in preprocess " + _kind);
    auto offer = FindOffer(campaignName);
    if (!offer)
        throw std::invalid_argument("Can't find LTO for " + campaignName + " campaign");

    auto& record = _cleaner->TurnTo(*offer, infoId);
    // Later work leans on these fields: StandingCampaign looks up the campaign by Spot, IsOurs
    // goes by ScreenId, and Campaign is what can be recalled once the offer has gone.
    record.Spot = offer->Spot;
    record.OfferEnd = offer->EndTime;
    record.ScreenId = CampaignExtensions::GetScreenId(campaign);
    record.Campaign = KeptCampaign(campaign);
    for (auto& product : products)
        if (dynamic_cast<const Orbisk::RewardProduct*>(product.get()))
            record.RewardCounterIds.insert(product->Id);
    // CatchUp saves only when it books or passes something, so the fields above need a save of
    // their own.
    _profile->Save();
    CatchUp(infoId, record);
    // The player owns what was left.
    if (IsFinished(record, campaign))
        Finish(campaignName, infoId);
}

CampaignResult StepOfferProcessor::FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                                               const Orbisk::ProductList& bought) const
{
    if (!isClosedByPlayer)
        return lastAttempt;
    // Only an InAppProduct counts as paid. A player who watched videos for a RewardProduct and
    // then closes the panel still gets Declined.
    bool hasPaid = std::ranges::any_of(
        bought, [](auto& product) { return dynamic_cast<const Orbisk::InAppProduct*>(product.get()) != nullptr; });
    return hasPaid ? CampaignResult::Aborted : CampaignResult::Declined;
}

// ---- Steps

// Without its campaign a step waits in the record, which is saved with the payment.
void StepOfferProcessor::ApplyPurchase(const PurchaseInfo& purchase)
{
    // The cast is null without a campaign and also for a campaign of another type; both go on to
    // the lookup by ResultId below.
    if (auto campaign = std::dynamic_pointer_cast<const Campaign>(purchase.Campaign)) {
        auto sold = IsOurs(CampaignExtensions::GetScreenId(*campaign)) ? FindRecord(*_profile, *campaign) : nullptr;
        if (sold && TryBook(*sold, campaign, purchase))
            FinishIfDone(*sold, *campaign);
        return;
    }
    auto record = _profile->BundleInfo.find(purchase.ResultId);
    if (record == _profile->BundleInfo.end() || !IsOurs(record->second.ScreenId))
        return;
    // Id and quantities are enough for BookPaidSteps to make the product again when a campaign is
    // at hand.
    record->second.PaidSteps.emplace_back(purchase.ProductId(), ProductDefExtensions::QuantitiesOf(*purchase.Product));
    _profile->Save();
    Detach(CatchUp());
}

// At the start the campaigns may come long after the store.
Task<> StepOfferProcessor::CatchUp()
{
    co_await WaitUntil(OrbiskManager::Initialized, _untilDisposed.Token());
    // FinishIfDone puts the end off to a later frame, so Finish doesn't take records out of this
    // map while the loop walks it.
    for (auto& [infoId, record] : _profile->BundleInfo)
        if (IsOurs(record.ScreenId))
            if (auto campaign = CatchUp(infoId, record))
                FinishIfDone(record, *campaign);
}

Orbisk::CampaignWithCreativePtr StepOfferProcessor::CatchUp(const std::string& infoId, BundleDataModel& record)
{
    auto standing = StandingCampaign(infoId, record);
    // A standing campaign is used whether or not anything was paid. Without one, the copy kept in
    // the record serves, but only if there are paid steps to book; otherwise there is nothing to
    // do.
    auto campaign = standing || record.PaidSteps.empty() ? standing : record.Campaign.Recall();
    if (!campaign)
        return nullptr; // it is tried again when the offer is opened
    // An offer that throws is logged and left, so that the loop in the other CatchUp goes on to
    // the next record. The throw leaves BookPaidSteps before the erase, so the entry stays in
    // PaidSteps.
    try {
        _profileService->Commit([&] { BookPaidSteps(record, campaign, !standing); });
    } catch (...) {
        Log::Exception(std::current_exception(), "A paid step waits until the offer " + campaign->Name + " is mended");
    }
    // A recalled campaign is not handed back, so the caller finishes only offers that still stand.
    return standing;
}

Orbisk::CampaignWithCreativePtr StepOfferProcessor::StandingCampaign(const std::string& infoId,
                                                                     const BundleDataModel& record) const
{
    // The spot tells only which campaign stands there now, and that may be another offer's. It
    // counts as this record's if it has an active offer that hasn't ended, the start of that offer
    // fits the record, and its result id equals infoId.
    auto campaign = std::dynamic_pointer_cast<const Campaign>(_campaigns->CampaignFor(record.Spot, {}, true));
    std::string foundId;
    auto offer = campaign ? FindOffer(campaign->Name) : std::nullopt;
    bool isStanding =
        offer && offer->EndTime > Utilities::DateTime(Time::UtcNow()); // its end may be told a frame later
    // An old record doesn't say which offers it belongs to.
    bool isOfOffer = isStanding && (record.IsOf(offer->StartTime) ||
                                    (record.OfferStarts.empty() && record.GoesOnFrom(offer->StartTime)));
    return isOfOffer && CampaignExtensions::TryGetResultIdAttribute(*campaign, foundId) && foundId == infoId ? campaign
                                                                                                             : nullptr;
}

void StepOfferProcessor::BookPaidSteps(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign,
                                       bool isOver)
{
    auto& products = CampaignExtensions::GetProducts(*campaign);
    // Oldest first, because Book refuses what the offer doesn't sell now: with two steps paid, the
    // second may be refused until the first is booked. An entry that is refused, or whose id the
    // campaign doesn't list, leaves the list as well, so the loop comes to an end.
    for (auto& paid = record.PaidSteps; !paid.empty(); paid.erase(paid.begin())) {
        auto& [id, items] = paid.front();
        if (auto found = std::ranges::find(products, id, &Orbisk::ProductDef::Id); found != products.end()) {
            // The payouts are made from the quantities noted at the payment, not from those in the
            // campaign.
            auto product = ProductDefExtensions::CreateProduct(**found, ProductDefExtensions::PayoutsOf(items));
            bool isStep =
                TryBook(record, campaign,
                        _purchases->WithPrice({.Product = product, .Placement = record.Spot, .Campaign = campaign}));
            if (isStep && isOver)
                TakePresents(record, campaign);
        }
        _profile->Save();
    }
    int step = record.CurrentStep;
    // This runs even if nothing was paid, since the player may have come to own what the step in
    // hand sells.
    PassOwned(record, campaign);
    if (record.CurrentStep != step)
        _profile->Save();
}

void StepOfferProcessor::TakePresents(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign)
{
    bool isStep = true;
    // Each present may open another: with two in a row the loop runs twice and ends when
    // PresentAfter gives null. It also ends when a present can't be booked, or the same one would
    // be handed out again and again.
    while (auto present = isStep ? PresentAfter(record, *campaign) : nullptr) {
        PurchaseInfo taken{.Product = present, .Placement = record.Spot, .Campaign = campaign};
        // The wallet goes before TryBook, so that the save in there comes after both the present
        // and its step.
        _wallet->ApplyPurchase(taken);
        isStep = TryBook(record, campaign, taken);
    }
}

bool StepOfferProcessor::TryBook(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign,
                                 const PurchaseInfo& purchase)
{
    if (!Book(record, *campaign, purchase))
        return false;
    // Owned steps are passed before the save, so the booked step and the move past them are saved
    // together.
    PassOwned(record, campaign);
    _profile->Save();
    return true;
}

Task<> StepOfferProcessor::ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr,
                                           Orbisk::CampaignWithCreativePtr campaign, CampaignResult result)
{
    auto record = FindRecord(*_profile, *campaign);
    // The panel stays open for the next step. It closes only if the purchase was applied and the
    // record says that nothing is left.
    panel.CloseAfterPurchase = result == CampaignResult::Applied && record && IsFinished(*record, *campaign);
    return FinishedTask();
}

// ---- The end

void StepOfferProcessor::FinishIfDone(const BundleDataModel& record, const Campaign& campaign)
{
    std::string infoId;
    if (IsFinished(record, campaign) && CampaignExtensions::TryGetResultIdAttribute(campaign, infoId))
        Detach(FinishOnceSaved(campaign.Name, infoId));
}

// The strings are taken by value, because the coroutine goes on after the caller's own have gone.
Task<> StepOfferProcessor::FinishOnceSaved(std::string campaignName, std::string infoId)
{
    co_await NextFrame(_untilDisposed.Token());
    Finish(campaignName, infoId);
}

void StepOfferProcessor::Finish(const std::string& campaignName, const std::string& infoId)
{
    TellSdk([&] { OrbiskManager::Lto::CompleteActiveLto(campaignName); });
    _cleaner->ClearCacheForAsync(infoId);
}

} // namespace Corvanne::Core
