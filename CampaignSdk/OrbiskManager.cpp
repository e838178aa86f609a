/*
 * Starts and ends the SDK and passes the game's calls on to the platform's api. One SdkState for
 * the whole process holds the api, the root node, the presenter and the game's handlers, and the
 * presence of the api is what counts as started. Calls that need a started SDK fetch the api
 * through Api(), which throws without one; some check or filter their arguments before passing
 * them on. Initialize builds the state in a fixed order, ShutDown takes it down from the api to
 * the root node, and Reset drops the handlers but leaves the SDK started.
 */
#include "CampaignSdk/OrbiskManager.hpp"

#include "CampaignSdk/Features.hpp"
#include "CampaignSdk/Internal/OrbiskAndroid.hpp"
#include "CampaignSdk/Internal/TaskScheduler.hpp"
#include "CampaignSdk/Logging.hpp"
#include "CampaignSdk/Lto.hpp"
#include "CampaignSdk/OrbiskPresenter.hpp"
#include "CampaignSdk/Storage.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "CampaignSdk/Utils/EmailValidator.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Orbisk {

namespace {

// What lasts between the calls. The struct itself is never replaced: ShutDown empties its members
// one by one, and a later Initialize fills them again.
struct SdkState {
    // The game's handlers. They are kept apart from the api's own events, so they don't depend on
    // an api being there.
    StateEvents events;
    Handle<Node> root;
    Handle<OrbiskPresenter> presenter;
    // The ties from the api's events to those above; ShutDown cuts them before it lets the api go.
    Disposables relays;
    std::shared_ptr<OrbiskPlatformAPI> api; // while there is one, the SDK is started
};

// Built on the first call, so it is ready even for code that runs while other statics are still
// being set up.
SdkState& State()
{
    static SdkState state;
    return state;
}

// The fake id stands for no real product, so the reports that test for it leave it out or turn it
// into something else.
bool IsFake(const std::string& productId) { return productId == ProductDef::FakeProductId; }

using Question = bool(const std::string& url);
// Puts one of two questions to the creative, by its kind. A campaign without a creative, or with
// one of another kind, gets false.
bool AskOfCreative(const ICampaignWithCreative& campaign, Question* ofPicture, Question* ofBundle)
{
    auto creative = campaign.Creative.get();
    if (auto image = dynamic_cast<const ImageCreative*>(creative)) {
        // If the orientation's own picture is missing, the two addresses are joined: with Portrait
        // "a.png" and Landscape empty, a landscape screen asks for "a.png". If both are empty, the
        // question is asked of an empty address.
        auto& held = OrbiskManager::IsPortrait() ? image->Portrait : image->Landscape;
        return ofPicture(!held.empty() ? held : image->Portrait + image->Landscape); // many have only one
    }
    auto bundle = dynamic_cast<const BundleCreative*>(creative);
    return bundle && ofBundle(bundle->Url);
}

} // namespace

// ---- Start

void OrbiskManager::Initialize(const OrbiskConfig& config)
{
    auto& state = State();
    // A second start is refused before anything is touched, so the running SDK goes on
    // undisturbed.
    if (state.api)
        throw OrbiskAlreadyInitializedException();
    OrbiskLogger::SetLoggingEnabled(config.IsLoggingEnabled);
    // Names are taken from the config on Android alone. Elsewhere they stay empty, and the start
    // ends with the exception below. The api hasn't been made by then, so the SDK still counts as
    // not started and Initialize may be called again.
    bool isAndroid = Application::Platform() == PlatformKind::Android;
    auto appName = isAndroid ? config.AppNameGP : "";
    auto configPath = isAndroid ? config.ConfigPathGP : "";
    if (appName.empty())
        throw std::invalid_argument(std::string("Can't find AppName to initialize Orbisk SDK. Platform: '") +
                                    (isAndroid ? "Android" : "Other") + "'");

    // The api has to be stored before the steps that follow: Lto::Initialize and the setters below
    // fetch it through Api(), which would throw.
    state.api = std::make_shared<OrbiskAndroid>();
    state.root = World::Add(Node::Create("Orbisk SDK"));
    Scenes::Keep(*state.root);
    // One queue serves both the offers and the api. It sits on the root node, which is why the
    // node is made first.
    auto scheduler = Share(state.root->Add<TaskScheduler>());
    // Subscribes before InitializeSdk, so that an offer reported while the platform starts isn't
    // missed.
    Lto::Initialize(scheduler);
    Features::Initialize();

    auto& api = *state.api;
    api.InitializeSdk(appName, configPath, config.CustomClientId, config.Environment);
    api.SetLoggingEnabled(config.IsLoggingEnabled);
    // The config's states go through the same public setters that the game uses later, after the
    // platform's SDK was initialized.
    SetEnvironment(config.Environment);
    SetSubscriptionStatus(config.SubscriptionStatus);
    SetAuthorizationStatus(config.AuthorizationStatus);
    // No answer is not the same as a refusal: false is passed on, while an empty value makes no
    // call at all.
    if (config.IsGdprApplied)
        TrackGdprAccessState(*config.IsGdprApplied);
    // The config names the tables relative to the streaming assets; the api gets full paths.
    auto table = [](const std::string& name) { return (Assets::PathOf("StreamingAssets") / name).string(); };
    api.SetupConversionTracker(table(config.RevenuePerCountryPath), table(config.RevenueLevelsPath),
                               table(config.DefaultCurrencyRatesPath), table(config.SubscriptionMultipliersPath));
    api.Setup(scheduler);
    Storage::Setup(config.StoragePath);
    // Posts the offers that already stand. It needs the scheduler that Lto::Initialize was given.
    Lto::Setup();
    api.Events.PassOnTo(state.events, state.relays);
    state.presenter = OrbiskPresenter::Create(*state.root, config.PresenterSettings);
}

// May be called without a start, and more than once: the api and the root are tested, and the
// other steps do no harm on an empty state.
void OrbiskManager::ShutDown()
{
    auto& state = State();
    if (state.api)
        state.api->Dispose(); // from here on nothing comes from other threads
    // The ties go before the api whose events they listen to.
    state.relays.Clear();
    // From here on the SDK counts as not started: Api() throws, and a late
    // UnsubscribeCampaignUpdates does nothing.
    state.api = nullptr;
    EndSubscriptions();
    state.presenter = nullptr;
    // The root is taken out of the state before it is destroyed, so the nested call finds neither
    // api nor root and ends without a second Destroy.
    if (auto root = std::exchange(state.root, nullptr)) // whose end calls this again
        root->Destroy();
}

void OrbiskManager::Reset()
{
    // Fetched first, so that without a start the exception comes before any handler is lost.
    auto& api = Api("Reset");
    // The handlers go before the api is reset, so they hear nothing of what the reset may set off.
    // The api, the root node and the presenter stay, and Initialize would still be refused
    // afterwards.
    EndSubscriptions();
    api.Reset();
}

// Shared by Reset and ShutDown. ShutDown calls it when the api is already gone, so nothing in here
// may rely on Api().
void OrbiskManager::EndSubscriptions()
{
    Events().Clear();
    Lto::Reset();
    Features::Reset();
    Logging::Reset();
}

void OrbiskManager::Sync() { Api("Sync").Sync(); }
void OrbiskManager::ResetAndForceUpdate() { Api("ResetAndForceUpdate").ResetAndForceUpdate(); }
// Asks without throwing. False before the start, but also after it for as long as the platform's
// SDK says it isn't ready; the other calls need no more than the api's presence.
bool OrbiskManager::Initialized() { return State().api && State().api->IsSdkInitialized(); }
// Null before the start and after the shutdown.
Node* OrbiskManager::Root() { return State().root; }

OrbiskPresenter& OrbiskManager::Presenter()
{
    // Called for its check alone. Without a start this throws as not initialized; a started SDK
    // that has no presenter, as during the earlier steps of Initialize, throws as disposed
    // instead.
    Api("Presenter");
    if (!State().presenter)
        throw OrbiskObjectDisposedException("OrbiskPresenter");
    return *State().presenter;
}

// The gate for calls that need a started SDK. The caller's name goes into the exception, so a new
// method should pass its own. Don't keep the reference: ShutDown gives up the api behind it.
OrbiskPlatformAPI& OrbiskManager::Api(const char* caller)
{
    if (!State().api)
        throw OrbiskNotInitializedException(caller);
    return *State().api;
}

// Goes past Api(), so it also works before the start and in the midst of a shutdown.
StateEvents& OrbiskManager::Events() { return State().events; }

// ---- State

Environment OrbiskManager::Environment() { return Api("Environment").Environment(); }
void OrbiskManager::SetEnvironment(Orbisk::Environment value) { Api("Environment").SetEnvironment(value); }
// The getters here ask the api each time. No value is kept on this side, so there is no second
// copy that could fall out of step.
SubscriptionStatus OrbiskManager::SubscriptionStatus() { return Api("SubscriptionStatus").SubscriptionStatus(); }
void OrbiskManager::SetSubscriptionStatus(Orbisk::SubscriptionStatus value)
{
    Api("SubscriptionStatus").SetSubscriptionStatus(value);
}
AuthorizationStatus OrbiskManager::AuthorizationStatus() { return Api("AuthorizationStatus").AuthorizationStatus(); }
void OrbiskManager::SetAuthorizationStatus(Orbisk::AuthorizationStatus value)
{
    Api("AuthorizationStatus").SetAuthorizationStatus(value);
}
InAppStatus OrbiskManager::InAppStatus() { return Api("InAppStatus").InAppStatus(); }
void OrbiskManager::SetInAppStatus(Orbisk::InAppStatus value) { Api("InAppStatus").SetInAppStatus(value); }
std::string OrbiskManager::ReferrerId() { return Api("ReferrerId").ReferrerId(); }
void OrbiskManager::SetReferrerId(const std::string& value) { Api("ReferrerId").SetReferrerId(value); }
std::string OrbiskManager::AdjustId() { return Api("AdjustId").AdjustId(); }
void OrbiskManager::SetAdjustId(const std::string& value) { Api("AdjustId").SetAdjustId(value); }
std::string OrbiskManager::FirebaseInstanceId() { return Api("FirebaseInstanceId").FirebaseInstanceId(); }
void OrbiskManager::SetFirebaseInstanceId(const std::string& value)
{
    Api("FirebaseInstanceId").SetFirebaseInstanceId(value);
}
std::optional<ContextSyncTime> OrbiskManager::LastContextSyncTime()
{
    return Api("LastContextSyncTime").LastContextSyncTime();
}
bool OrbiskManager::IsPortrait() { return Api("IsPortrait").IsPortrait(); }
Limits OrbiskManager::Limits() { return Api("Limits").Limits(); }
std::string OrbiskManager::ClientId() { return Api("ClientId").ClientId(); }
int OrbiskManager::SessionNumber() { return Api("SessionNumber").SessionNumber(); }
std::vector<std::shared_ptr<const InAppProduct>> OrbiskManager::InAppProducts()
{
    return Api("InAppProducts").InAppProducts();
}
std::vector<std::shared_ptr<const SubscriptionProduct>> OrbiskManager::SubscriptionProducts()
{
    return Api("SubscriptionProducts").SubscriptionProducts();
}

// ---- Campaigns

CampaignPtr OrbiskManager::CampaignFor(const std::string& eventName, const NamedValues& parameters, bool silent)
{
    return Api("CampaignFor").CampaignFor(eventName, parameters, silent);
}
bool OrbiskManager::IsCampaignAvailable(const std::string& campaign, const std::string& eventName,
                                        const NamedValues& parameters)
{
    return Api("IsCampaignAvailable").IsCampaignAvailable(campaign, eventName, parameters);
}
std::optional<CampaignImpression> OrbiskManager::LastImpressionFor(CampaignType type, const std::string& campaign,
                                                                   const std::string& eventName)
{
    return Api("LastImpressionFor").LastImpressionFor(type, campaign, eventName);
}
bool OrbiskManager::HasProcessedPurchase(const std::string& productId)
{
    return Api("HasProcessedPurchase").HasProcessedPurchase(productId);
}

bool OrbiskManager::HasDefaultCreative(const ICampaignWithCreative& campaign)
{
    // Checks the start under this method's own name. Otherwise a picture would throw in the name
    // of IsPortrait, which AskOfCreative calls, and a bundle would go on to Storage without any
    // check.
    Api("HasDefaultCreative");
    return AskOfCreative(campaign, Storage::HasDefaultCreative, Storage::HasDefaultBundle);
}

bool OrbiskManager::IsRemoteCreativeDownloaded(const ICampaignWithCreative& campaign)
{
    Api("IsRemoteCreativeDownloaded");
    // The same choice of picture or bundle as above, but asked of what Storage has in its cache
    // rather than of what came with the game.
    return AskOfCreative(campaign, Storage::ImageIsCached, Storage::BundleIsCached);
}

// Throws whatever it is given, started or not; the message names the method to call in its place.
bool OrbiskManager::IsCreativeCached(const ICampaignWithCreative&)
{
    throw std::logic_error("Use IsRemoteCreativeDownloaded instead");
}

void OrbiskManager::SubscribeCampaignUpdates(const std::string& campaign, CampaignHandler handler)
{
    Api("SubscribeCampaignUpdates").SubscribeCampaignUpdates(campaign, std::move(handler));
}

// May come late, from a subscription that outlived the SDK.
void OrbiskManager::UnsubscribeCampaignUpdates(const std::string& campaign)
{
    if (State().api)
        State().api->UnsubscribeCampaignUpdates(campaign);
}

// ---- Settings

void OrbiskManager::TweakAnalyticsConfig(int eventsGroupSize, int syncTimeInterval)
{
    Api("TweakAnalyticsConfig").TweakAnalyticsConfig(eventsGroupSize, syncTimeInterval);
}
void OrbiskManager::ResetAnalyticsConfig() { Api("ResetAnalyticsConfig").ResetAnalyticsConfig(); }
void OrbiskManager::TweakUserLocale(const std::string& language) { Api("TweakUserLocale").TweakUserLocale(language); }
void OrbiskManager::SetAttStatus(bool authorized) { Api("SetAttStatus").SetAttStatus(authorized); }
void OrbiskManager::SetMediaSource(const std::string& network, const std::string& campaign, const std::string& adGroup)
{
    Api("SetMediaSource").SetMediaSource(network, campaign, adGroup);
}
void OrbiskManager::TrackGdprAccessState(bool granted) { Api("TrackGdprAccessState").TrackGdprAccessState(granted); }

void OrbiskManager::SetUserEmail(const std::string& address)
{
    // Fetched before the address is looked at, so a missing start throws even for an invalid
    // address.
    auto& api = Api("SetUserEmail");
    // Read only when the check below has failed.
    EmailValidationError error;
    // An invalid address isn't passed on and doesn't throw. The log gets the name of the error but
    // not the address itself, which is personal data.
    if (EmailValidator::IsValidEmail(address, error))
        api.SetUserEmail(address);
    else
        OrbiskLogger::Get().LogError("The user's email has an invalid format, validation failed with an error: " +
                                     Utilities::EnumName(error));
}

// ---- Reports

void OrbiskManager::TrackAppLaunch() { Api("TrackAppLaunch").TrackAppLaunch(); }
// A report made before the start isn't kept for later: Api() throws, and the game has to make it
// again.
void OrbiskManager::TrackCustomEvent(const std::string& eventName, const NamedValues& parameters)
{
    Api("TrackCustomEvent").TrackCustomEvent(eventName, parameters);
}
void OrbiskManager::TrackImpression(CampaignType type) { Api("TrackImpression").TrackImpression(type); }
void OrbiskManager::TrackParentCampaignImpression(CampaignType type)
{
    Api("TrackParentCampaignImpression").TrackParentCampaignImpression(type);
}

// The list is taken by value because the fake ids are struck out of it. A fake id and "gems"
// report "gems" alone; a list of nothing but fake ids makes no report.
void OrbiskManager::TrackProductsImpression(CampaignType type, std::vector<std::string> productIds)
{
    auto& api = Api("TrackProductsImpression");
    std::erase_if(productIds, IsFake);
    if (!productIds.empty())
        api.TrackProductsImpression(type, productIds);
}

void OrbiskManager::TrackAdsImpression(CampaignType type, const IAdsImpression& impression)
{
    Api("TrackAdsImpression").TrackAdsImpression(type, impression);
}
void OrbiskManager::TrackImpressionFailFor(CampaignType type, const std::string& reason)
{
    Api("TrackImpressionFailFor").TrackImpressionFailFor(type, reason);
}
void OrbiskManager::TrackClickFor(CampaignType type) { Api("TrackClickFor").TrackClickFor(type); }
void OrbiskManager::TrackAdsClickFor(CampaignType type) { Api("TrackAdsClickFor").TrackAdsClickFor(type); }

void OrbiskManager::TrackProductClickFor(CampaignType type, const std::string& productId)
{
    // A click on a fake product still counts, but as a click on the campaign, with no product
    // named.
    if (IsFake(productId))
        TrackClickFor(type);
    else
        Api("TrackProductClickFor").TrackProductClickFor(type, productId);
}

void OrbiskManager::TrackAdsProductClickFor(CampaignType type, const std::string& productId)
{
    Api("TrackAdsProductClickFor").TrackAdsProductClickFor(type, productId);
}
void OrbiskManager::TrackSubscriptionActivation(bool isTrial, const ProductInfo& product, const std::string& period,
                                                const PurchaseReceipt& receipt)
{
    Api("TrackSubscriptionActivation").TrackSubscriptionActivation(isTrial, product, period, receipt);
}
void OrbiskManager::TrackExternalSubscriptionActivation(bool isTrial, const ProductInfo& product,
                                                        const PurchaseReceipt& receipt)
{
    Api("TrackExternalSubscriptionActivation").TrackExternalSubscriptionActivation(isTrial, product, receipt);
}
void OrbiskManager::TrackInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt)
{
    Api("TrackInAppFor").TrackInAppFor(product, receipt);
}
void OrbiskManager::TrackExternalInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt)
{
    Api("TrackExternalInAppFor").TrackExternalInAppFor(product, receipt);
}
void OrbiskManager::TrackRestoredInAppFor(const std::string& productId)
{
    Api("TrackRestoredInAppFor").TrackRestoredInAppFor(productId);
}
// The product is optional, and its absence is passed on as it is.
void OrbiskManager::TrackIncomeTransaction(const std::string& source, const std::vector<BonusInfo>& bonuses,
                                           const std::optional<ProductInfo>& product)
{
    Api("TrackIncomeTransaction").TrackIncomeTransaction(source, bonuses, product);
}
void OrbiskManager::TrackExpenseTransaction(const std::vector<BonusInfo>& bonuses)
{
    Api("TrackExpenseTransaction").TrackExpenseTransaction(bonuses);
}
void OrbiskManager::TrackCorrectionTransaction(const std::vector<BonusInfo>& bonuses)
{
    Api("TrackCorrectionTransaction").TrackCorrectionTransaction(bonuses);
}
void OrbiskManager::TrackRewardGranted(const std::string& productId)
{
    Api("TrackRewardGranted").TrackRewardGranted(productId);
}
void OrbiskManager::TrackFreeBonusGranted(const std::string& productId)
{
    Api("TrackFreeBonusGranted").TrackFreeBonusGranted(productId);
}

void OrbiskManager::TrackOrdinaryProductUsed(const std::string& productId)
{
    // For a fake id the api isn't even fetched, so this does nothing and doesn't throw, started or
    // not.
    if (!IsFake(productId))
        Api("TrackOrdinaryProductUsed").TrackOrdinaryProductUsed(productId);
}

} // namespace Corvanne::Orbisk
