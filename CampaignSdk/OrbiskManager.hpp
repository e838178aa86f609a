#pragma once

#include "CampaignSdk/OrbiskConfig.hpp"
#include "CampaignSdk/Types/OrbiskPlatformAPI.hpp"

namespace Corvanne {
class Node;
}

namespace Corvanne::Orbisk {

class OrbiskPresenter;

// The campaign SDK as the game sees it: which campaign waits at a spot, and what the player did with it. It decides
// nothing itself. Everything but Initialize, ShutDown, Initialized, Root and the events throws
// OrbiskNotInitializedException while the SDK is not started.
class OrbiskManager {
public:
    // Parts with headers of their own.
    class Features;  // CampaignSdk/Features.hpp
    class Lto;       // CampaignSdk/Lto.hpp
    class Logging;   // CampaignSdk/Logging.hpp
    class GameState; // CampaignSdk/GameState.hpp
    class Content;   // CampaignSdk/Content.hpp
    class Storage;   // CampaignSdk/Storage.hpp

    // ---- Start
    // Throws if the SDK is started already, or if the platform has no application name.
    static void Initialize(const OrbiskConfig& config);
    // Ends all subscriptions. The SDK may be started again afterwards. The end of the program does so by itself.
    static void ShutDown();
    // Ends all subscriptions and forgets what the back end knows of this player's session.
    static void Reset();
    static void Sync();
    static void ResetAndForceUpdate();
    static bool Initialized();
    static Node* Root();
    static OrbiskPresenter& Presenter();

    // ---- Events. They come on the thread on which the SDK notices the change, which is not the main one.
    static const CrossThreadEvent<>& OnConfigLoaded() { return Events().OnConfigLoaded; }
    static const CrossThreadEvent<int>& OnSessionChanged() { return Events().OnSessionChanged; }
    static const CrossThreadEvent<>& OnSubscriptionStatusChanged() { return Events().OnSubscriptionStatusChanged; }
    static const CrossThreadEvent<>& OnInAppStatusChanged() { return Events().OnInAppStatusChanged; }
    static const CrossThreadEvent<>& OnAuthorizationStatusChanged() { return Events().OnAuthorizationStatusChanged; }
    static const CrossThreadEvent<>& OnReferrerChanged() { return Events().OnReferrerChanged; }
    static const CrossThreadEvent<>& OnPurchasedProductsChanged() { return Events().OnPurchasedProductsChanged; }
    static const CrossThreadEvent<>& OnApplicationEnterForeground() { return Events().OnApplicationEnterForeground; }
    static const CrossThreadEvent<>& OnApplicationEnterBackground() { return Events().OnApplicationEnterBackground; }
    static const CrossThreadEvent<>& OnUserDidTakeScreenshot() { return Events().OnUserDidTakeScreenshot; }

    // ---- State
    static Orbisk::Environment Environment();
    static void SetEnvironment(Orbisk::Environment value);
    static Orbisk::SubscriptionStatus SubscriptionStatus();
    static void SetSubscriptionStatus(Orbisk::SubscriptionStatus value);
    static Orbisk::AuthorizationStatus AuthorizationStatus();
    static void SetAuthorizationStatus(Orbisk::AuthorizationStatus value);
    static Orbisk::InAppStatus InAppStatus();
    static void SetInAppStatus(Orbisk::InAppStatus value);
    static std::string ReferrerId();
    static void SetReferrerId(const std::string& value);
    static std::string AdjustId(); // by which the attribution service knows the device
    static void SetAdjustId(const std::string& value);
    static std::string FirebaseInstanceId(); // by which the analytics service does
    static void SetFirebaseInstanceId(const std::string& value);
    static std::optional<ContextSyncTime> LastContextSyncTime();
    static bool IsPortrait();
    static Orbisk::Limits Limits();
    static std::string ClientId();
    static int SessionNumber();
    static std::vector<std::shared_ptr<const InAppProduct>> InAppProducts();
    static std::vector<std::shared_ptr<const SubscriptionProduct>> SubscriptionProducts();

    // ---- Campaigns
    // The campaign that waits at the spot, or null. Silent only looks.
    static CampaignPtr CampaignFor(const std::string& eventName, const NamedValues& parameters = {},
                                   bool silent = false);
    static bool IsCampaignAvailable(const std::string& campaign, const std::string& eventName,
                                    const NamedValues& parameters = {});
    static std::optional<CampaignImpression> LastImpressionFor(CampaignType type, const std::string& campaign,
                                                               const std::string& eventName);
    static bool HasProcessedPurchase(const std::string& productId);
    // Whether a copy of the campaign's picture or bundle came with the game, and whether it needs no download.
    static bool HasDefaultCreative(const ICampaignWithCreative& campaign);
    static bool IsRemoteCreativeDownloaded(const ICampaignWithCreative& campaign);
    [[deprecated("Use IsRemoteCreativeDownloaded instead")]] static bool
    IsCreativeCached(const ICampaignWithCreative& campaign);
    // A later handler for the same campaign replaces the earlier one. It is called on the SDK's thread, with null if
    // the campaign is gone.
    static void SubscribeCampaignUpdates(const std::string& campaign, CampaignHandler handler);
    static void UnsubscribeCampaignUpdates(const std::string& campaign);

    // ---- Settings
    static void TweakAnalyticsConfig(int eventsGroupSize, int syncTimeInterval);
    static void ResetAnalyticsConfig();
    static void TweakUserLocale(const std::string& language);
    static void SetAttStatus(bool authorized);
    static void SetMediaSource(const std::string& network = {}, const std::string& campaign = {},
                               const std::string& adGroup = {});
    static void TrackGdprAccessState(bool granted);
    // An address that can't be one is logged and not sent.
    static void SetUserEmail(const std::string& address);

    // ---- Reports. A campaign is named by its type: the one that was last asked for is meant.
    static void TrackAppLaunch();
    static void TrackCustomEvent(const std::string& eventName, const NamedValues& parameters = {});
    static void TrackImpression(CampaignType type);
    static void TrackParentCampaignImpression(CampaignType type);
    static void TrackProductsImpression(CampaignType type, std::vector<std::string> productIds);
    static void TrackAdsImpression(CampaignType type, const IAdsImpression& impression);
    static void TrackImpressionFailFor(CampaignType type, const std::string& reason);
    static void TrackClickFor(CampaignType type);
    static void TrackAdsClickFor(CampaignType type);
    static void TrackProductClickFor(CampaignType type, const std::string& productId);
    static void TrackAdsProductClickFor(CampaignType type, const std::string& productId);
    // External purchases are those made outside campaigns.
    static void TrackSubscriptionActivation(bool isTrial, const ProductInfo& product, const std::string& period,
                                            const PurchaseReceipt& receipt = {});
    static void TrackExternalSubscriptionActivation(bool isTrial, const ProductInfo& product,
                                                    const PurchaseReceipt& receipt = {});
    static void TrackInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt = {});
    static void TrackExternalInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt = {});
    static void TrackRestoredInAppFor(const std::string& productId);
    static void TrackIncomeTransaction(const std::string& source, const std::vector<BonusInfo>& bonuses,
                                       const std::optional<ProductInfo>& product = {});
    static void TrackExpenseTransaction(const std::vector<BonusInfo>& bonuses);
    static void TrackCorrectionTransaction(const std::vector<BonusInfo>& bonuses);
    static void TrackRewardGranted(const std::string& productId);
    static void TrackFreeBonusGranted(const std::string& productId);
    static void TrackOrdinaryProductUsed(const std::string& productId);

private:
    // Throws with the caller's name while the SDK is not started.
    static OrbiskPlatformAPI& Api(const char* caller);
    static StateEvents& Events();
    static void EndSubscriptions();
};

} // namespace Corvanne::Orbisk
