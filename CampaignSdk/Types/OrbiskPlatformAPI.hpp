/*
 * Sets the contract between the facade and a platform: calls go in through pure virtual methods,
 * and news comes back through events. InitializeSdk comes first, Setup then completes the start
 * with the scheduler, and Dispose comes last, before the object goes. In between, the game asks
 * for a campaign at a spot with CampaignFor, and the Track methods report what became of it.
 * Changes to offers come through two further interfaces beside the main one, as whole lists or one
 * by one.
 */
#pragma once

#include "CampaignSdk/Types/CampaignImpression.hpp"
#include "CampaignSdk/Types/Campaigns.hpp"
#include "CampaignSdk/Types/ContentItem.hpp"
#include "CampaignSdk/Types/DeviceState.hpp"
#include "CampaignSdk/Types/Environment.hpp"
#include "CampaignSdk/Types/IFeatures.hpp"
#include "CampaignSdk/Types/LtoInfo.hpp"
#include "CampaignSdk/Types/StateEvents.hpp"
#include "CampaignSdk/Types/SubscriptionStatus.hpp"
#include "CampaignSdk/Types/TrackingRecords.hpp"
#include "Utilities/NamedValues.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// Declaring the class is enough, as this header only passes a shared_ptr to it. Code that calls
// the scheduler's methods has to include its full definition.
class TaskScheduler;

using Utilities::NamedValues;
using CampaignHandler = std::function<void(CampaignPtr campaign)>;

// The store's papers of a purchase; what a store doesn't give is empty.
struct PurchaseReceipt {
    // All four are strings, so a receipt filled by position still compiles with two of them
    // swapped. Set them by name.
    std::string TransactionId, PurchaseToken, OriginalTransactionId, Receipt;
};

// What a platform has to provide for the SDK. The facade, OrbiskManager, checks and passes on; everything else happens
// behind this. Each operation does what the facade's of the same name promises.
class OrbiskPlatformAPI {
public:
    // Lets an owner delete a platform through this base. It can't stand in for Dispose: a virtual
    // call from a base destructor no longer reaches the platform's override, so the owner has to
    // call Dispose first.
    virtual ~OrbiskPlatformAPI() = default;

    // Raised on the thread on which the change was noticed.
    StateEvents Events;

    // ---- Start
    virtual void InitializeSdk(const std::string& appName, const std::string& configPath, const std::string& clientId,
                               Orbisk::Environment environment) = 0;
    // Completes the start; what arrives on other threads goes through the scheduler.
    virtual void Setup(std::shared_ptr<TaskScheduler> scheduler) = 0;
    virtual bool IsSdkInitialized() const = 0;
    virtual void Reset() = 0;
    virtual void Sync() = 0;
    virtual void ResetAndForceUpdate() = 0;
    // Ends everything that leads back here. The object may go afterwards.
    virtual void Dispose() = 0;

    // ---- State
    virtual Orbisk::Environment Environment() const = 0;
    // The type needs its Orbisk:: because the method of the same name hides it inside the class;
    // plain Environment would mean the method here. The same holds for the statuses and for
    // Limits.
    virtual void SetEnvironment(Orbisk::Environment value) = 0;
    virtual Orbisk::SubscriptionStatus SubscriptionStatus() const = 0;
    virtual void SetSubscriptionStatus(Orbisk::SubscriptionStatus value) = 0;
    virtual Orbisk::AuthorizationStatus AuthorizationStatus() const = 0;
    virtual void SetAuthorizationStatus(Orbisk::AuthorizationStatus value) = 0;
    virtual Orbisk::InAppStatus InAppStatus() const = 0;
    virtual void SetInAppStatus(Orbisk::InAppStatus value) = 0;
    virtual bool IsLoggingEnabled() const = 0;
    virtual void SetLoggingEnabled(bool enabled) = 0;
    virtual std::string ReferrerId() const = 0;
    virtual void SetReferrerId(const std::string& value) = 0;
    virtual std::string AdjustId() const = 0;
    virtual void SetAdjustId(const std::string& value) = 0;
    virtual std::string FirebaseInstanceId() const = 0;
    virtual void SetFirebaseInstanceId(const std::string& value) = 0;
    // This and the values below have no setter here; the facade can only read them.
    virtual bool IsPortrait() const = 0;
    virtual std::string ClientId() const = 0;
    virtual int SessionNumber() const = 0;
    virtual std::optional<ContextSyncTime> LastContextSyncTime() const = 0; // none before the first sync
    // A pointer kept from an earlier call stays valid but may then belong to the former source, so
    // ask again instead of storing it.
    virtual std::shared_ptr<IFeatures> Features() const = 0;                // may be another one later
    // Returned by value: the caller gets a copy, which later changes don't reach. Ask again for
    // the present limits.
    virtual Orbisk::Limits Limits() const = 0;
    // The list is a copy, but its products are shared and read-only, so they live on for as long
    // as a caller holds them.
    virtual std::vector<std::shared_ptr<const InAppProduct>> InAppProducts() const = 0;
    virtual std::vector<std::shared_ptr<const SubscriptionProduct>> SubscriptionProducts() const = 0;

    // ---- Settings
    virtual void TweakAnalyticsConfig(int eventsGroupSize, int syncTimeInterval) = 0;
    virtual void ResetAnalyticsConfig() = 0;
    virtual void TweakUserLocale(const std::string& language) = 0;
    // Three texts in a fixed order; the compiler can't notice a swap. SetupConversionTracker below
    // takes four in the same way.
    virtual void SetMediaSource(const std::string& network, const std::string& campaign,
                                const std::string& adGroup) = 0;
    virtual void SetAttStatus(bool authorized) = 0;
    virtual void SetupConversionTracker(const std::string& revenuePerCountry, const std::string& revenueLevels,
                                        const std::string& currencyRates, const std::string& multipliers) = 0;
    virtual void SetGameMode(const std::string& mode) = 0;
    virtual void SetGameLevel(int level) = 0;
    virtual void SetGameMaxLevel(int maxLevel) = 0;
    virtual void SetUserEmail(const std::string& address) = 0;

    // ---- Campaigns and offers
    virtual CampaignPtr CampaignFor(const std::string& eventName, const NamedValues& parameters, bool silent) = 0;
    // The campaign comes before the event here, while CampaignFor takes the event alone and finds
    // the campaign itself. Being const, this only answers the question and hands out no campaign.
    virtual bool IsCampaignAvailable(const std::string& campaign, const std::string& eventName,
                                     const NamedValues& parameters) const = 0;
    // Test the result before reading it: an empty one is not the same as a CampaignImpression
    // whose counts are all 0.
    virtual std::optional<CampaignImpression> LastImpressionFor(CampaignType type, const std::string& campaign,
                                                                const std::string& eventName) const = 0;
    // The handler is kept beyond this call, so whatever it captures by reference has to outlive
    // the subscription.
    virtual void SubscribeCampaignUpdates(const std::string& campaign, CampaignHandler handler) = 0;
    // Takes only the campaign's name, so a caller can't say which handler is meant if there were
    // several.
    virtual void UnsubscribeCampaignUpdates(const std::string& campaign) = 0;
    virtual bool HasProcessedPurchase(const std::string& productId) const = 0;
    virtual std::vector<LtoInfo> ActiveLtoOffers() const = 0;
    virtual void CompleteOffer(const std::string& name) = 0;

    // ---- Reports
    virtual void TrackGdprAccessState(bool granted) = 0;
    virtual void TrackAppLaunch() = 0;
    virtual void TrackCustomEvent(const std::string& eventName, const NamedValues& parameters) = 0;
    // Only the type is passed, so the call itself can't tell two campaigns of one type apart. Pass
    // the campaign's own Type and not one guessed from its class: an InAppCampaign for a limited
    // time is LtoInApp (10), not InApp (9).
    virtual void TrackImpression(CampaignType type) = 0;
    virtual void TrackParentCampaignImpression(CampaignType type) = 0;
    virtual void TrackProductsImpression(CampaignType type, const std::vector<std::string>& productIds) = 0;
    virtual void TrackAdsImpression(CampaignType type, const IAdsImpression& impression) = 0;
    virtual void TrackImpressionFailFor(CampaignType type, const std::string& reason) = 0;
    virtual void TrackClickFor(CampaignType type) = 0;
    virtual void TrackAdsClickFor(CampaignType type) = 0;
    virtual void TrackProductClickFor(CampaignType type, const std::string& productId) = 0;
    virtual void TrackAdsProductClickFor(CampaignType type, const std::string& productId) = 0;
    virtual void TrackSubscriptionActivation(bool isTrial, const ProductInfo& product, const std::string& period,
                                             const PurchaseReceipt& receipt) = 0;
    // Has no period, unlike TrackSubscriptionActivation; the other arguments are the same and in
    // the same order.
    virtual void TrackExternalSubscriptionActivation(bool isTrial, const ProductInfo& product,
                                                     const PurchaseReceipt& receipt) = 0;
    virtual void TrackInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt) = 0;
    virtual void TrackExternalInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt) = 0;
    // A restored purchase is reported by the product's id alone, with neither ProductInfo nor
    // receipt.
    virtual void TrackRestoredInAppFor(const std::string& productId) = 0;
    // The product is optional, for income that doesn't come from one; pass std::nullopt then, not
    // an empty ProductInfo.
    virtual void TrackIncomeTransaction(const std::string& source, const std::vector<BonusInfo>& bonuses,
                                        const std::optional<ProductInfo>& product) = 0;
    virtual void TrackExpenseTransaction(const std::vector<BonusInfo>& bonuses) = 0;
    virtual void TrackCorrectionTransaction(const std::vector<BonusInfo>& bonuses) = 0;
    virtual void TrackRewardGranted(const std::string& productId) = 0;
    virtual void TrackFreeBonusGranted(const std::string& productId) = 0;
    virtual void TrackOrdinaryProductUsed(const std::string& productId) = 0;

    // ---- Content
    virtual std::vector<ContentItem> GetContentList(const std::string& group, const std::string& key,
                                                    const std::vector<std::string>& tags) const = 0;
    // Doesn't take tags, unlike GetContentList. Test the result before use: an empty optional, not
    // a ContentItem with empty fields, stands for no entry.
    virtual std::optional<ContentItem> GetEarliestContent(const std::string& group, const std::string& key) const = 0;
    virtual std::optional<ContentItem> GetLatestContent(const std::string& group, const std::string& key) const = 0;
};

// A platform that reports its offers as whole lists.
struct ILegacyBridgePlatformAPI {
    // This interface doesn't derive from OrbiskPlatformAPI, so a platform inherits it beside that
    // one, and a dynamic_cast from the platform tells whether it reports in this way.
    virtual ~ILegacyBridgePlatformAPI() = default;
    CrossThreadEvent<const LtoInfo&> OnLtoDidFinish;
    // Carries the whole list, so a listener can replace what it had instead of working out the
    // differences.
    CrossThreadEvent<const std::vector<LtoInfo>&> OnLtoDidUpdate;
};

// A platform that reports each offer by itself.
struct IModernBridgePlatformAPI {
    virtual ~IModernBridgePlatformAPI() = default;
    // Each event carries one offer, so a listener with a list of its own has to apply them in the
    // order they come. The offer is passed by reference; copy it to keep it.
    CrossThreadEvent<const LtoInfo&> OnOfferAdded, OnOfferUpdated, OnOfferRemoved, OnOfferFinished;
};

} // namespace Corvanne::Orbisk
