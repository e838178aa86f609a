#pragma once

#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Utilities/NamedValues.hpp"

#include <stop_token>
#include <vector>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class QuellonService;
class RefillService;
struct IPurchaseMadeCampaignSelector;
struct PurchaseMadeTriggerArgs;

// Asks for the campaigns that follow purchases and rewards, such as an offer to multiply what was won. It waits until
// the offer has gone and the rewards have flown to their counters. Whoever would cover such a campaign with something
// of their own waits for the end of the whole.
class PurchaseMadeHandler final : public Object, public IPurchaseHandler, public IDisposable {
public:
    const Property<bool>& IsInProgress() const { return _isInProgress; }
    // A cancellation ends the wait quietly.
    Task<> WaitWhileInProgress(std::stop_token token);
    // Nothing new is asked for until the result is let go.
    Subscription SuppressTemporaryAndCallSpotsAfter();
    // How the campaign after a reward ended.
    const Subject<CampaignResult>& OnHandledRewardReceived() const { return _handledRewardReceived; }

    // What the two spots are told.
    static Utilities::NamedValues CreateArgumentsForPurchaseMadeCampaign(const std::string& placement,
                                                                         const std::string& campaignName,
                                                                         const std::string& productId,
                                                                         int purchaseNumber);
    static Utilities::NamedValues CreateArgumentsForRewardReceivedCampaign(const std::string& placement,
                                                                           const std::string& campaignName,
                                                                           const std::string& productId, int rvCounter);

    void ApplyPurchase(const PurchaseInfo& purchase) override;
    void Dispose() override { _disposer.Dispose(); }

private:
    Task<> HandlePurchases();
    Task<> HandleBatch(std::vector<PurchaseInfo> batch);
    Task<> Handle(PurchaseMadeTriggerArgs trigger);
    Task<bool> WaitForRefills();
    std::stop_token Cancellation() { return _disposer.Token(); }

    std::vector<PurchaseInfo> _purchasesQueue;
    Property<bool> _isInProgress;
    int _suppressCounter = 0;
    Subject<CampaignResult> _handledRewardReceived;
    Disposables _disposer;
    Need<QuellonService> _quellon{this};
    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _profile{this};
    Need<RefillService> _refill{this};
    Need<IPurchaseMadeCampaignSelector*> _selector{this}; // without one nothing follows
};

} // namespace Corvanne::Core
