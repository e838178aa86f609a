/*
 * Requests the campaigns that follow purchases and rewards, one after another. ApplyPurchase
 * queues a purchase and starts HandlePurchases unless a run is under way. The run waits until no
 * campaign is in progress, refills are done and nobody suppresses it, then hands the queue over in
 * batches to the selector and requests a campaign for each trigger it returns. _isInProgress keeps
 * it to one run at a time and is what WaitWhileInProgress watches.
 */
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/CampaignEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/PurchaseMade/IPurchaseMadeCampaignSelector.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

using Utilities::NamedValues;

NamedValues PurchaseMadeHandler::CreateArgumentsForPurchaseMadeCampaign(const std::string& placement,
                                                                        const std::string& campaignName,
                                                                        const std::string& productId,
                                                                        int purchaseNumber)
{
    return {{"source"_parameter, placement},
            {"campaign"_parameter, campaignName},
            {"product"_parameter, productId},
            {"purchaseNumber"_parameter, purchaseNumber}};
}

// Differs from the arguments after a purchase in its counter: rv_counter instead of
// purchaseNumber.
NamedValues PurchaseMadeHandler::CreateArgumentsForRewardReceivedCampaign(const std::string& placement,
                                                                          const std::string& campaignName,
                                                                          const std::string& productId, int rvCounter)
{
    return {{"source"_parameter, placement},
            {"campaign"_parameter, campaignName},
            {"product"_parameter, productId},
            {"rv_counter"_parameter, rvCounter}};
}

Task<> PurchaseMadeHandler::WaitWhileInProgress(std::stop_token token)
{
    // The wait ends with the run, with the caller's token or with the handler's own, whichever
    // comes first. The result is dropped, so a caller that needs to know has to check its token.
    LinkedCancellation cancellation({std::move(token), Cancellation()});
    co_await TryWaitWhile([this] { return _isInProgress.Value(); }, cancellation.Token());
}

Subscription PurchaseMadeHandler::SuppressTemporaryAndCallSpotsAfter()
{
    // A counter and not a flag, since holds may overlap: with two of them, the spots wait until
    // both are released.
    ++_suppressCounter;
    // The callback holds a share of the handler, so the counter still exists if the hold is
    // released late.
    return Subscription([self = Share(*this)] { --self->_suppressCounter; });
}

void PurchaseMadeHandler::ApplyPurchase(const PurchaseInfo& purchase)
{
    _purchasesQueue.push_back(purchase);
    if (!_isInProgress) // else the present run takes it
        Detach(HandlePurchases());
}

Task<> PurchaseMadeHandler::HandlePurchases()
{
    // Set before the first wait, so that a purchase made during it joins the queue and doesn't
    // start a second run.
    _isInProgress = true;
    auto token = Cancellation();
    // Any of these waits gives false when it is cancelled, and the run ends without touching the
    // queue. Suppression is looked at here only, before the first batch.
    if (!co_await TryWaitWhile([this] { return _quellon->AnyCampaignInProgress(); }, token) ||
        !co_await WaitForRefills() || !co_await TryWaitUntil([this] { return _suppressCounter == 0; }, token))
        co_return;
    while (!_purchasesQueue.empty()) {
        // Takes the whole queue and leaves an empty one to be filled during the batch. If A and B
        // came during the waits, they are handled together; C, bought in a campaign that follows
        // them, makes the next batch.
        co_await HandleBatch(std::exchange(_purchasesQueue, {}));
        if (!co_await WaitForRefills())
            co_return;
    }
    // Nothing is awaited between finding the queue empty and this line, so no purchase can slip in
    // unhandled.
    _isInProgress = false;
}

Task<bool> PurchaseMadeHandler::WaitForRefills()
{
    return TryWaitWhile([this] { return _refill->InProgress(); }, Cancellation());
}

// What fails is logged and passed over: everybody waits for the end of this.
Task<> PurchaseMadeHandler::HandleBatch(std::vector<PurchaseInfo> batch)
{
    std::vector<PurchaseMadeTriggerArgs> triggers;
    try {
        // Without a selector there are no triggers, and the batch is used up without any request.
        if (_selector)
            triggers = _selector->BuildPurchaseMadeEventsQueue(batch);
    } catch (...) {
        Log::Exception(std::current_exception(), "Choosing what follows a purchase");
    }
    for (auto& trigger : triggers)
        try {
            // Awaited within the loop, so the next campaign is requested only when this one's
            // request has finished.
            co_await Handle(trigger);
        } catch (...) {
            Log::Exception(std::current_exception(),
                           "What follows the purchase of " + trigger.PurchaseInfo.ProductId());
        }
}

Task<> PurchaseMadeHandler::Handle(PurchaseMadeTriggerArgs trigger)
{
    auto& purchase = trigger.PurchaseInfo;
    // A purchase needn't come from a campaign; the name is empty then.
    auto campaign = purchase.Campaign ? purchase.Campaign->Name : std::string();
    if (trigger.Type == PurchaseMadeType::PurchaseMade)
        co_await _quellon->RequestCampaign(PurchaseEventsNames::PurchaseMade, Cancellation(),
                                           CreateArgumentsForPurchaseMadeCampaign(purchase.Placement, campaign,
                                                                                  purchase.ProductId(),
                                                                                  _profile->PurchasesCounter));
    if (trigger.Type == PurchaseMadeType::RewardReceived) {
        _analytics->LogEvent(RewardReceivedEvent(purchase.Placement));
        // Only rewards have their result published, and only after the request has returned. If it
        // throws, listeners hear nothing and HandleBatch logs it.
        _handledRewardReceived.Publish(co_await _quellon->RequestCampaign(
            PurchaseEventsNames::RewardReceived, Cancellation(),
            CreateArgumentsForRewardReceivedCampaign(purchase.Placement, campaign, purchase.ProductId(),
                                                     _profile->RewardedVideoCounter)));
    }
}

} // namespace Corvanne::Core
