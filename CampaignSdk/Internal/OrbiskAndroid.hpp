/*
 * Passes short operations straight on as one call of _manager by method name, with PluginReference
 * boxing the arguments and checking the kind of the answer; longer ones are declared here without
 * a body. A few overrides are empty, so what they are given never reaches the plug-in. News comes
 * the other way, on the plug-in's threads, and the Subscription objects that tie it to handlers
 * are kept by campaign in _updates, which _updatesMutex guards. Dispose is called by the
 * destructor at the latest.
 */
#pragma once

#include "CampaignSdk/Internal/PluginReference.hpp"
#include "CampaignSdk/Types/OrbiskPlatformAPI.hpp"

#include <map>
#include <mutex>

namespace Corvanne::Orbisk {

// A declaration is enough although the destructor below is inline: a shared_ptr takes its deleter
// along when it is created. A unique_ptr would need the full type here.
class NativeFeaturesProvider;

// The bridge to the plug-in: turns each operation into a call of one of its methods, and its answers into records. It
// keeps nothing that the plug-in knows, so every answer is the present one.
class OrbiskAndroid final : public OrbiskPlatformAPI, public IModernBridgePlatformAPI {
public:
    // The plug-in stays the same for the whole process. Tests may bring their own before the SDK starts.
    static void UsePlugin(std::shared_ptr<IPlugin> plugin);

    OrbiskAndroid();
    // Also runs after an explicit Dispose, so Dispose has to bear a second call. An exception that
    // left it here would end the process, as destructors are noexcept by default.
    ~OrbiskAndroid() override { Dispose(); }

    void InitializeSdk(const std::string& appName, const std::string& configPath, const std::string& clientId,
                       Orbisk::Environment environment) override;
    void Setup(std::shared_ptr<TaskScheduler> scheduler) override;
    bool IsSdkInitialized() const override { return _manager.Call<bool>("isInitialized"); }
    // Call without a type drops the answer, so nothing that the plug-in answers to these commands
    // is checked. An exception from the call itself still reaches the caller.
    void Reset() override { _manager.Call("reset"); }
    void Sync() override { _manager.Call("update"); }
    void ResetAndForceUpdate() override { _manager.Call("resetAndForceUpdate"); }
    void Dispose() override;

    // The types are written with Orbisk:: because inside the class the plain name means the
    // method, which hides the type of the same name.
    Orbisk::Environment Environment() const override;
    void SetEnvironment(Orbisk::Environment value) override;
    Orbisk::SubscriptionStatus SubscriptionStatus() const override;
    void SetSubscriptionStatus(Orbisk::SubscriptionStatus value) override;
    Orbisk::AuthorizationStatus AuthorizationStatus() const override;
    void SetAuthorizationStatus(Orbisk::AuthorizationStatus value) override;
    Orbisk::InAppStatus InAppStatus() const override;
    // The plug-in finds it out by itself: always throws.
    void SetInAppStatus(Orbisk::InAppStatus value) override;
    // A flag has to be there: if the plug-in answers with no value, this throws an OrbiskException
    // instead of reading it as false.
    bool IsLoggingEnabled() const override { return _manager.Call<bool>("isLoggingEnabled"); }
    void SetLoggingEnabled(bool enabled) override { _manager.Call("setLoggingEnabled", enabled); }
    // An answer without a value becomes an empty text, so callers can't tell an id that was never
    // set from an empty one. The other text getters here behave alike.
    std::string ReferrerId() const override { return _manager.Call<std::string>("getReferrerId"); }
    void SetReferrerId(const std::string& value) override { _manager.Call("setReferrerId", value); }
    std::string AdjustId() const override { return _manager.Call<std::string>("getAdjustId"); }
    void SetAdjustId(const std::string& value) override { _manager.Call("setAdjustId", value); }
    std::string FirebaseInstanceId() const override { return _manager.Call<std::string>("getFirebaseAppInstanceId"); }
    void SetFirebaseInstanceId(const std::string& value) override { _manager.Call("setFirebaseAppInstanceId", value); }
    bool IsPortrait() const override { return _manager.Call<bool>("isPortraitOrientation"); }
    std::string ClientId() const override { return _manager.Call<std::string>("getClientId"); }
    // The answer has to fit an int. 2147483647 is passed on, while 2147483648 ends in an
    // OrbiskException and is not cut to fit.
    int SessionNumber() const override { return _manager.Call<int>("getSessionNumber"); }
    std::optional<ContextSyncTime> LastContextSyncTime() const override;
    std::shared_ptr<IFeatures> Features() const override;
    Orbisk::Limits Limits() const override;
    std::vector<std::shared_ptr<const InAppProduct>> InAppProducts() const override;
    std::vector<std::shared_ptr<const SubscriptionProduct>> SubscriptionProducts() const override;

    void TweakAnalyticsConfig(int eventsGroupSize, int syncTimeInterval) override;
    void ResetAnalyticsConfig() override { _manager.Call("resetAnalyticsConfig"); }
    void TweakUserLocale(const std::string& language) override { _manager.Call("tweakCurrentLocale", language); }
    void SetMediaSource(const std::string& network, const std::string& campaign, const std::string& adGroup) override;
    // Only phones of another make ask for this.
    void SetAttStatus(bool) override {}
    // Must stay callable, as callers reach it through the platform interface, but the four texts
    // are dropped.
    void SetupConversionTracker(const std::string&, const std::string&, const std::string&, const std::string&) override
    {
    }
    void SetGameMode(const std::string& mode) override { _manager.Call("setGameMode", mode); }
    void SetGameLevel(int level) override { _manager.Call("setGameLevel", level); }
    void SetGameMaxLevel(int maxLevel) override { _manager.Call("setGameMaxLevel", maxLevel); }
    void SetUserEmail(const std::string& address) override { _manager.Call("setUserEmail", address); }

    CampaignPtr CampaignFor(const std::string& eventName, const NamedValues& parameters, bool silent) override;
    bool IsCampaignAvailable(const std::string& campaign, const std::string& eventName,
                             const NamedValues& parameters) const override;
    std::optional<CampaignImpression> LastImpressionFor(CampaignType type, const std::string& campaign,
                                                        const std::string& eventName) const override;
    void SubscribeCampaignUpdates(const std::string& campaign, CampaignHandler handler) override;
    // The name alone says what to end; no handler is asked for, which fits the single place per
    // campaign in _updates.
    void UnsubscribeCampaignUpdates(const std::string& campaign) override;
    bool HasProcessedPurchase(const std::string& productId) const override;
    std::vector<LtoInfo> ActiveLtoOffers() const override;
    void CompleteOffer(const std::string& name) override { _manager.Call("completeOffer", name); }

    void TrackGdprAccessState(bool granted) override { _manager.Call("setGdprGranted", granted); }
    void TrackAppLaunch() override {} // the plug-in notices
    void TrackCustomEvent(const std::string& eventName, const NamedValues& parameters) override;
    // PluginReference::Box sends an enum as its number in a std::int64_t, so the values of the
    // enumerators are part of the agreement with the plug-in. Renumbering them would change what
    // it is told without any error here.
    void TrackImpression(CampaignType type) override { _manager.Call("trackImpression", type); }
    void TrackParentCampaignImpression(CampaignType type) override;
    void TrackProductsImpression(CampaignType type, const std::vector<std::string>& productIds) override;
    void TrackAdsImpression(CampaignType type, const IAdsImpression& impression) override;
    void TrackImpressionFailFor(CampaignType type, const std::string& reason) override;
    void TrackClickFor(CampaignType type) override { _manager.Call("trackClick", type); }
    void TrackAdsClickFor(CampaignType type) override { _manager.Call("trackAdsClick", type); }
    void TrackProductClickFor(CampaignType type, const std::string& productId) override;
    void TrackAdsProductClickFor(CampaignType type, const std::string& productId) override;
    void TrackSubscriptionActivation(bool isTrial, const ProductInfo& product, const std::string& period,
                                     const PurchaseReceipt& receipt) override;
    void TrackExternalSubscriptionActivation(bool isTrial, const ProductInfo& product,
                                             const PurchaseReceipt& receipt) override;
    void TrackInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt) override;
    void TrackExternalInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt) override;
    void TrackRestoredInAppFor(const std::string&) override {} // the plug-in keeps no record of these
    void TrackIncomeTransaction(const std::string& source, const std::vector<BonusInfo>& bonuses,
                                const std::optional<ProductInfo>& product) override;
    void TrackExpenseTransaction(const std::vector<BonusInfo>& bonuses) override;
    void TrackCorrectionTransaction(const std::vector<BonusInfo>& bonuses) override;
    void TrackRewardGranted(const std::string& productId) override { _manager.Call("trackRewardGranted", productId); }
    void TrackFreeBonusGranted(const std::string& productId) override;
    void TrackOrdinaryProductUsed(const std::string& productId) override;

    std::vector<ContentItem> GetContentList(const std::string& group, const std::string& key,
                                            const std::vector<std::string>& tags) const override;
    std::optional<ContentItem> GetEarliestContent(const std::string& group, const std::string& key) const override;
    std::optional<ContentItem> GetLatestContent(const std::string& group, const std::string& key) const override;

private:
    void RegisterCallbacks();
    // Takes the relay by value, so the caller hands over its ownership and keeps nothing to end by
    // itself.
    void ExchangeUpdates(const std::string& campaign, Subscription relay);
    // The plug-in's method is a parameter, so one body can serve purchases that differ in nothing
    // but that name.
    void TrackPurchase(std::string_view method, const ProductInfo& product, const PurchaseReceipt& receipt);
    // Has no parameter for the period, which TrackSubscriptionActivation receives and
    // TrackExternalSubscriptionActivation does not.
    void TrackSubscription(std::string_view method, bool isTrial, const ProductInfo& product,
                           const PurchaseReceipt& receipt);
    // Has the shape of GetEarliestContent and GetLatestContent plus the name of the plug-in's
    // method. An empty optional leaves room for a group and key without content.
    std::optional<ContentItem> GetContent(std::string_view method, const std::string& group,
                                          const std::string& key) const;
    // One of the plug-in's constants as a value of ours, and back.
    template <class Constants>
    auto GetStatus(std::string_view getter, const Constants& constants) const;
    // Status is deduced from the value, separately from the table of constants, so the compiler
    // doesn't tie the two together at the call; the caller has to pass the table that belongs to
    // the status.
    template <class Constants, class Status>
    void SetStatus(std::string_view setter, const Constants& constants, Status value);

    // The campaign of that kind that the plug-in holds now, or null. Serves the plug-in's threads, too.
    CampaignPtr GetCampaign(int type, const std::string& name) const;
    // Neither type can be deduced from the arguments, so each call has to name both the campaign
    // and the product.
    template <class Campaign, class Product>
    CampaignPtr GetSale(std::string_view getter, CampaignType type, const std::string& name) const;
    CampaignPtr GetPromo(CampaignType type, const std::string& name) const;
    CampaignPtr GetInterstitial(const std::string& name) const;
    CampaignPtr GetBanner(const std::string& name) const;
    CampaignPtr GetNotification(const std::string& name) const;

    // Shared ownership keeps the plug-in alive at least as long as this object, whoever else lets
    // go of it.
    std::shared_ptr<IPlugin> _plugin;
    // While this refers to no object, each operation passed on through it throws an
    // OrbiskException that names the method asked for.
    PluginReference _manager;
    std::shared_ptr<NativeFeaturesProvider> _featuresProvider;
    // The plug-in may hold a callback longer than this object lives. Ending the relay is what cuts
    // the way back, so no relay may outlast what its handler refers to.
    Disposables _relays;
    // One thread can't lock a std::mutex twice, so a handler that subscribes again must not be run
    // while this lock is held.
    std::mutex _updatesMutex;                     // handlers run on the plug-in's threads, and may subscribe there
    // A map has one place for each name, so two relays for the same campaign can't both be kept
    // here.
    std::map<std::string, Subscription> _updates; // by campaign
};

} // namespace Corvanne::Orbisk
