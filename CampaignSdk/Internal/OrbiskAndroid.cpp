/*
 * Carries the SDK's requests to the Android plug-in by calling its methods by name, and turns the
 * answers into the SDK's own types. Simple values cross directly, compound ones as JSON text or as
 * objects whose getters are called one by one. In the other direction, callback objects given to
 * the plug-in feed the features provider and the events. InitializeSdk registers them before it
 * starts the plug-in, Setup hands over the scheduler and the first features, and Dispose cuts the
 * callbacks off. A campaign search yields a type and a name, with which GetCampaign then fetches
 * the details.
 */
#include "CampaignSdk/Internal/OrbiskAndroid.hpp"

#include "CampaignSdk/Internal/CampaignScreen.hpp"
#include "CampaignSdk/Internal/NativeFeaturesProvider.hpp"
#include "CampaignSdk/Internal/PayloadReader.hpp"
#include "CampaignSdk/Internal/PluginCallback.hpp"
#include "CampaignSdk/Internal/ProductType.hpp"
#include "CampaignSdk/LocalServer/LocalPlugin.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "CampaignSdk/Utils/ExtensionMethods.hpp"
#include "CampaignSdk/Utils/JsonFacade.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

using Utilities::Json;

namespace {

constexpr std::string_view ManagerClass = "com.orbisk.android.plugin.OrbiskManager";

// A static inside a function is created on first use, so UsePlugin works even while other globals
// are still being set up. The pointer is null until UsePlugin or the first OrbiskAndroid fills it.
std::shared_ptr<IPlugin>& PluginInUse()
{
    static std::shared_ptr<IPlugin> plugin;
    return plugin;
}

// What a status of ours is called by the plug-in.
template <class Status, std::size_t Count>
struct StatusConstants {
    // The class on the plug-in's side that holds the constants.
    std::string_view className;
    std::string_view label; // in messages
    // Pairs each status with the name of its constant. GetStatus and SetStatus both walk this
    // list, so a new status needs an entry here to pass in either direction.
    std::array<std::pair<Status, std::string_view>, Count> names;
};

// The names can't be derived from the enumeration: Staging is called STAGE over there.
constexpr StatusConstants<Environment, 2> Environments{
    "com.orbisk.sdk.network.Environment",
    "environment",
    {{{Environment::Production, "PROD"}, {Environment::Staging, "STAGE"}}}};
constexpr StatusConstants<SubscriptionStatus, 5> Subscriptions{"com.orbisk.sdk.model.config.SubscriptionState",
                                                               "subscriptionStatus",
                                                               {{{SubscriptionStatus::Inactive, "INACTIVE"},
                                                                 {SubscriptionStatus::Trial, "ACTIVE_TRIAL"},
                                                                 {SubscriptionStatus::Paid, "ACTIVE_PAID"},
                                                                 {SubscriptionStatus::ExpiredTrial, "EXPIRED_TRIAL"},
                                                                 {SubscriptionStatus::ExpiredPaid, "EXPIRED_PAID"}}}};
constexpr StatusConstants<AuthorizationStatus, 3> Authorizations{"com.orbisk.sdk.model.config.AuthorizationStatus",
                                                                 "AuthorizationStatus",
                                                                 {{{AuthorizationStatus::Authorized, "AUTHORIZED"},
                                                                   {AuthorizationStatus::Unauthorized, "UNAUTHORIZED"},
                                                                   {AuthorizationStatus::Unknown, "UNKNOWN"}}}};
constexpr StatusConstants<InAppStatus, 2> InApps{
    "com.orbisk.sdk.model.config.InAppStatus",
    "InAppStatus",
    {{{InAppStatus::NeverPurchased, "NEVER_PURCHASED"}, {InAppStatus::Purchased, "PURCHASED"}}}};

// Asks an object of the plug-in for its text. GetStatus compares constants this way, because
// PluginObject offers nothing but calls by name and so no test for equality.
std::string TextForm(const PluginValue& value)
{
    return PluginReference::To<PluginReference>(value, "toString").Call<std::string>("toString");
}

std::string ToJson(const NamedValues& parameters)
{
    return JsonFacade::SerializeObject(parameters, Utilities::JsonRules());
}

std::string ToJson(const std::vector<BonusInfo>& bonuses)
{
    // Made an array explicitly, since a default Json is null and an empty list of bonuses would
    // then be sent as null instead of an empty array.
    Json list = Json::array();
    for (auto& bonus : bonuses)
        list.push_back(JsonFacade::ToJson(bonus));
    return Utilities::JsonText(list);
}

// Narrows a list of general products to one kind, keeping the order and sharing ownership with the
// given list. One product of another kind makes the whole call throw, so a caller gets either the
// complete list or none.
template <class Product>
std::vector<std::shared_ptr<const Product>> Typed(const ProductList& products)
{
    std::vector<std::shared_ptr<const Product>> typed;
    for (auto& product : products) {
        // The cast gives null for a product of another kind. That null is already in the list when
        // it is tested, but the exception discards the list with it.
        typed.push_back(std::dynamic_pointer_cast<const Product>(product));
        if (!typed.back())
            throw OrbiskException("The product " + product->Id + " stands in a list of products of another kind");
    }
    return typed;
}

// Reads the campaign's screen getter by getter and lets CampaignScreen choose the creative. Null
// has two meanings here: the campaign has no screen, or its screen is of a kind that has no
// creative. The campaign getters accept both and store the null.
std::shared_ptr<const ICreative> GetCreative(const PluginReference& campaign)
{
    auto screen = campaign.Call<PluginReference>("getScreen");
    if (!screen)
        return nullptr;
    // The initializers must stay in the order in which CampaignScreen declares its members, as C++
    // demands. The kind arrives as an object of the plug-in, so its value takes a second call.
    return CampaignScreen{.Type = screen.Call<PluginReference>("getType").Call<ScreenType>("getValue"),
                          .ScreenId = screen.Call<std::string>("getScreenId"),
                          .Attributes = PayloadReader::ParseAttributes(screen.Call<std::string>("getAttributes")),
                          .PortraitUrl = screen.Call<std::string>("getPortraitUrl"),
                          .LandscapeUrl = screen.Call<std::string>("getLandscapeUrl"),
                          .ButtonCloseTimeout = screen.Call<float>("getButtonCloseTimeout"),
                          .Color = ExtensionMethods::ToColor(screen.Call<std::string>("getBgColor")),
                          .Opacity = static_cast<float>(screen.Call<int>("getBgOpacity")),
                          .BlurBackground = screen.Call<bool>("getBgBlurred")}
        .ToCreative();
}

// A list whose entries count in their text form.
std::vector<std::string> ToTexts(const Json& list)
{
    std::vector<std::string> texts;
    // Null passes and gives an empty list, because the loop below runs zero times over it. A lone
    // text, a number or an object is refused.
    if (!list.is_null() && !list.is_array())
        throw Utilities::JsonError("The content: expected a list of texts");
    // An entry that isn't a text is kept in its JSON form, so ["a", 5] gives "a" and "5".
    for (auto& entry : list)
        texts.push_back(entry.is_string() ? entry.get<std::string>() : Utilities::JsonText(entry));
    return texts;
}

std::vector<std::string> ToTexts(const std::string& json)
{
    // Empty text isn't valid JSON, so it has to be answered before the parser sees it.
    return JsonFacade::IsNullOrEmpty(json) ? std::vector<std::string>()
                                           : ToTexts(Utilities::ParseJson(json, "The content"));
}

} // namespace

// ---- Start

void OrbiskAndroid::UsePlugin(std::shared_ptr<IPlugin> plugin) { PluginInUse() = std::move(plugin); }

// Takes the plug-in set by UsePlugin, or creates a LocalPlugin if there is none. The fallback is
// stored as well, so later instances share it.
OrbiskAndroid::OrbiskAndroid() : _featuresProvider(std::make_shared<NativeFeaturesProvider>())
{
    if (!PluginInUse())
        PluginInUse() = std::make_shared<LocalPlugin>();
    // This copy ties the object to the plug-in of this moment. A later UsePlugin affects just the
    // instances created after it.
    _plugin = PluginInUse();
    _manager = PluginReference::To<PluginReference>(_plugin->CallStatic(ManagerClass, "getInstance"), "getInstance");
}

void OrbiskAndroid::InitializeSdk(const std::string& appName, const std::string& configPath,
                                  const std::string& clientId, Orbisk::Environment)
{
    // The callbacks go first, so that whatever the plug-in reports during init already finds its
    // listeners.
    RegisterCallbacks();
    // An empty id crosses as nothing instead of as an empty text.
    auto client = clientId.empty() ? PluginValue() : PluginValue(clientId);
    _manager.Call("init", _plugin->ApplicationContext(), appName, configPath, client);
}

// Three local helpers cover the patterns: listen wires up a raw handler, offer reads an offer from
// the first argument and raises an event with it, and state raises an event without data. The
// handlers keep this or references to events, so they must not run after the object is gone. Their
// relays in _relays are what ends them.
void OrbiskAndroid::RegisterCallbacks()
{
    auto listen = [this](std::string_view setter, const std::string& interface, const std::string& method,
                         PluginCallback::Handler handler) {
        // Make ties the handler to this subscription. Adding it to _relays lets Dispose end all of
        // these handlers in one step.
        Subscription relay;
        // The interface is given relative to the common package:
        // "callbacks.OnSessionChangeCallback" becomes
        // "com.orbisk.android.plugin.callbacks.OnSessionChangeCallback".
        _manager.Call(
            setter, PluginCallback::Make("com.orbisk.android.plugin." + interface, method, std::move(handler), relay));
        _relays += std::move(relay);
    };
    // This helper may capture everything by reference because it is used only during registration.
    // The handler that it creates lives longer and therefore captures just the event, which has to
    // outlive the relay.
    auto offer = [&](std::string_view setter, const std::string& interface, const std::string& method,
                     CrossThreadEvent<const LtoInfo&>& event) {
        listen(setter, interface, method, [&event](auto& arguments) {
            auto text = PluginReference::To<std::string>(arguments.at(0), "an offer");
            event(PayloadReader::ParseLtoItem(Utilities::ParseJson(text, "An offer")));
        });
    };
    // Whatever arguments the plug-in sends are ignored. A listener that needs the new value has to
    // ask for it through the matching getter.
    auto state = [&](std::string_view setter, const std::string& interface, CrossThreadEvent<>& event,
                     const std::string& method = "onChange") {
        listen(setter, interface, method, [&event](auto&) { event(); });
    };

    // The callback only signals a change, so the complete set is fetched anew and given to the
    // provider. Before Setup the provider drops it, and Setup then reads the features itself.
    listen("setOnFeaturesUpdateCallback", "OnFeaturesUpdateCallback", "onUpdate",
           [this](auto&) { _featuresProvider->UpdateCurrentFeatures(_manager.Call<std::string>("getAllFeatures")); });
    offer("setOfferAddedCallback", "OnOfferAddedCallback", "onAdded", OnOfferAdded);
    offer("setOfferUpdatedCallback", "OnOfferUpdatedCallback", "onUpdated", OnOfferUpdated);
    offer("setOfferRemovedCallback", "OnOfferRemovedCallback", "onRemoved", OnOfferRemoved);
    offer("setLtoCompleteCallback", "OnLtoCompleteCallback", "onComplete", OnOfferFinished);
    state("setConfigLoadedCallback", "OnConfigLoadedCallback", Events.OnConfigLoaded, "onLoaded");
    // This callback carries a value, so it uses listen directly instead of state.
    listen("setSessionChangeCallback", "callbacks.OnSessionChangeCallback", "onChange", [this](auto& arguments) {
        Events.OnSessionChanged(PluginReference::To<int>(arguments.at(0), "a session's number"));
    });
    state("setSubscriptionStatusChangeCallback", "callbacks.OnSubscriptionStatusChangeCallback",
          Events.OnSubscriptionStatusChanged);
    state("setInAppStatusChangeCallback", "callbacks.OnInAppStatusChangeCallback", Events.OnInAppStatusChanged);
    state("setAuthorizationStatusChangeCallback", "callbacks.OnAuthorizationStatusChangeCallback",
          Events.OnAuthorizationStatusChanged);
    state("setReferrerChangeCallback", "callbacks.OnReferrerChangeCallback", Events.OnReferrerChanged);
    state("setPurchasedProductsChangeCallback", "callbacks.OnPurchasedProductsChangeCallback",
          Events.OnPurchasedProductsChanged);
    listen("setForegroundStateChangeCallback", "OnForegroundStateChangeCallback", "onChange", [this](auto& arguments) {
        // One callback of the plug-in serves two events: true raises OnApplicationEnterForeground
        // and false raises OnApplicationEnterBackground.
        bool inForeground = PluginReference::To<bool>(arguments.at(0), "the state of the foreground");
        inForeground ? Events.OnApplicationEnterForeground() : Events.OnApplicationEnterBackground();
    });
}

void OrbiskAndroid::Setup(std::shared_ptr<TaskScheduler> scheduler)
{
    // The plug-in's own setup runs before either set of features is read. The two reads below are
    // arguments of one call, so C++ leaves their order open and neither may rely on the other.
    _manager.Call("setup");
    _featuresProvider->Setup(std::move(scheduler), _manager.Call<std::string>("getAllDefaultFeatures"),
                             _manager.Call<std::string>("getAllFeatures"));
}

// The plug-in keeps its callbacks, but they lead nowhere any more.
void OrbiskAndroid::Dispose()
{
    _relays.Dispose();
    // Declared before the lock and therefore destroyed after it is released. Ending a subscription
    // may wait for a running handler, and if that handler wanted _updatesMutex while it was held
    // here, both would wait forever.
    decltype(_updates) ended;
    std::lock_guard lock(_updatesMutex);
    ended.swap(_updates);
}

// ---- State

template <class Constants>
auto OrbiskAndroid::GetStatus(std::string_view getter, const Constants& constants) const
{
    // The plug-in gives the status as an object, which is matched against the constants in the
    // table one after another. Each try is a call to the plug-in: a Paid subscription is found at
    // the third. A missing object and an unmatched one both end in invalid_argument.
    auto answer = _manager.Call<PluginReference>(getter);
    if (!answer)
        throw std::invalid_argument(fmt::format("The plug-in has no {}", constants.label));
    // This text is compared with the text of each constant, not with the name in the table, so
    // toString need not return the constant's name.
    auto text = answer.Call<std::string>("toString");
    for (auto& [value, name] : constants.names)
        if (TextForm(_plugin->Constant(constants.className, name)) == text)
            return value;
    throw std::invalid_argument(fmt::format("Invalid {} value: {}", constants.label, text));
}

// The reverse of GetStatus, with the same table. Staging, for example, is looked up as the
// constant STAGE, and that object of the plug-in is what the setter receives, not a number or a
// name.
template <class Constants, class Status>
void OrbiskAndroid::SetStatus(std::string_view setter, const Constants& constants, Status value)
{
    // Stays empty if the table lacks the value, and the setter is then called with nothing.
    PluginValue constant;
    for (auto& [known, name] : constants.names)
        if (known == value)
            constant = _plugin->Constant(constants.className, name);
    _manager.Call(setter, constant);
}

Environment OrbiskAndroid::Environment() const { return GetStatus("getEnvironment", Environments); }
// Inside the class the plain name Environment means the getter, so the enumeration needs its
// Orbisk:: prefix in the parameter list. The same holds for the other statuses.
void OrbiskAndroid::SetEnvironment(Orbisk::Environment value) { SetStatus("setEnvironment", Environments, value); }
SubscriptionStatus OrbiskAndroid::SubscriptionStatus() const
{
    return GetStatus("getSubscriptionStatus", Subscriptions);
}
void OrbiskAndroid::SetSubscriptionStatus(Orbisk::SubscriptionStatus value)
{
    SetStatus("setSubscriptionStatus", Subscriptions, value);
}
AuthorizationStatus OrbiskAndroid::AuthorizationStatus() const
{
    return GetStatus("getAuthorizationStatus", Authorizations);
}
void OrbiskAndroid::SetAuthorizationStatus(Orbisk::AuthorizationStatus value)
{
    SetStatus("setAuthorizationStatus", Authorizations, value);
}
InAppStatus OrbiskAndroid::InAppStatus() const { return GetStatus("getInAppStatus", InApps); }
// Throws for every value, so the table InApps serves reading only.
void OrbiskAndroid::SetInAppStatus(Orbisk::InAppStatus)
{
    throw std::logic_error("The plug-in finds out by itself whether the player has bought anything");
}

std::optional<ContextSyncTime> OrbiskAndroid::LastContextSyncTime() const
{
    // A missing object becomes nullopt, which keeps "no time" apart from a time of zero.
    auto time = _manager.Call<PluginReference>("getContextSyncTime");
    if (!time)
        return std::nullopt;
    return ContextSyncTime{time.Call<std::int64_t>("getLocalTimeMillis"),
                           time.Call<std::int64_t>("getRemoteTimeMillis")};
}

// Hands out the same provider on each call. An update changes its contents and not the pointer, so
// whoever compares pointers to notice an exchanged source sees none.
std::shared_ptr<IFeatures> OrbiskAndroid::Features() const { return _featuresProvider; }

Limits OrbiskAndroid::Limits() const
{
    auto limits = _manager.Call<PluginReference>("getLimits");
    // Each member costs a call of its own, made in the order written. The values are thus read one
    // after another and not as one snapshot.
    return {.GlobalInterval = limits.Call<double>("getGlobalInterval"),
            .SessionsInterval = limits.Call<double>("getSessionsInterval"),
            .InterstitialInterval = limits.Call<double>("getInterstitialInterval"),
            .RewardInterstitialInterval = limits.Call<double>("getRewardInterstitialInterval"),
            .ImpressionsPerSession = limits.Call<int>("getImpressionPerSession"),
            .InterstitialsPerSession = limits.Call<int>("getInterstitialPerSession")};
}

std::vector<std::shared_ptr<const InAppProduct>> OrbiskAndroid::InAppProducts() const
{
    // The products arrive as one JSON text and are parsed without regard to their kind. Typed then
    // narrows them, so a subscription in this list makes the getter throw.
    return Typed<InAppProduct>(PayloadReader::ParseCampaignProducts(_manager.Call<std::string>("getInAppProducts")));
}

std::vector<std::shared_ptr<const SubscriptionProduct>> OrbiskAndroid::SubscriptionProducts() const
{
    return Typed<SubscriptionProduct>(
        PayloadReader::ParseCampaignProducts(_manager.Call<std::string>("getSubscriptionProducts")));
}

void OrbiskAndroid::TweakAnalyticsConfig(int eventsGroupSize, int syncTimeInterval)
{
    _manager.Call("tweakAnalyticsConfig", eventsGroupSize, syncTimeInterval);
}

void OrbiskAndroid::SetMediaSource(const std::string& network, const std::string& campaign, const std::string& adGroup)
{
    _manager.Call("setMediaSource", network, campaign, adGroup);
}

// ---- Campaigns

CampaignPtr OrbiskAndroid::CampaignFor(const std::string& eventName, const NamedValues& parameters, bool silent)
{
    // The plug-in chooses the campaign and answers with a type and a name only. The details come
    // from further calls in GetCampaign, which ask for the current campaign of that type. The two
    // steps belong together, and another search in between could change what is current.
    auto found = _manager.Call<PluginReference>("provideCampaignFor", eventName, ToJson(parameters), silent);
    if (!found)
        return nullptr;
    return GetCampaign(found.Call<PluginReference>("getType").Call<int>("getValue"),
                       found.Call<std::string>("getName"));
}

// Builds the campaign object for a type and a name, for searches and for update callbacks alike. A
// limited type shares getter and class with its plain counterpart, and the type sent along tells
// them apart. The name isn't sent: it is just written into the result.
CampaignPtr OrbiskAndroid::GetCampaign(int number, const std::string& name) const
{
    // The cast checks nothing. A number without a case passes through the switch and gives null,
    // which callers can't tell from a campaign that isn't there.
    auto type = static_cast<CampaignType>(number);
    switch (type) {
    case CampaignType::Subscription:
    case CampaignType::LtoSubscription:
        return GetSale<SubscriptionCampaign, SubscriptionProduct>("getCurrentSubscriptionCampaign", type, name);
    case CampaignType::RewardedVideo:
    case CampaignType::LtoRewardedVideo:
        return GetSale<RewardedVideoCampaign, RewardProduct>("getCurrentRewardedCampaign", type, name);
    case CampaignType::InApp:
    case CampaignType::LtoInApp:
        return GetSale<InAppCampaign, InAppProduct>("getCurrentInAppCampaign", type, name);
    case CampaignType::Bonus:
    case CampaignType::LtoBonus:
        return GetSale<BonusCampaign, BonusProduct>("getCurrentBonusCampaign", type, name);
    // With ProductDef as the product type, Typed accepts products of different kinds side by side.
    case CampaignType::Mixed:
    case CampaignType::LtoMixed:
        return GetSale<MixedCampaign, ProductDef>("getCurrentMixedCampaign", type, name);
    case CampaignType::External:
    case CampaignType::CrossPromo:
    case CampaignType::LtoExternal:
    case CampaignType::LtoCrossPromo:
        return GetPromo(type, name);
    case CampaignType::Interstitial:
        return GetInterstitial(name);
    case CampaignType::Banner:
        return GetBanner(name);
    case CampaignType::Notification:
        return GetNotification(name);
    // Needs no details from the plug-in, so this is the one kind that can't come out as null.
    case CampaignType::RateReview: {
        auto campaign = std::make_shared<RateReviewCampaign>();
        campaign->Name = name;
        return campaign;
    }
    }
    return nullptr;
}

// Serves the campaigns that carry a list of products. Campaign is the class to create, and Product
// is the kind that each entry must have. The result is null if the plug-in has no current campaign
// of this type, but a product of the wrong kind throws.
template <class Campaign, class Product>
CampaignPtr OrbiskAndroid::GetSale(std::string_view getter, CampaignType type, const std::string& name) const
{
    auto found = _manager.Call<PluginReference>(getter, type);
    if (!found)
        return nullptr;
    auto campaign = std::make_shared<Campaign>();
    campaign->Name = name;
    campaign->Type = type;
    // May be null without stopping the campaign from being returned.
    campaign->Creative = GetCreative(found);
    campaign->Products = PayloadReader::ParseCampaignProducts(found.Call<std::string>("getProducts"));
    Typed<Product>(campaign->Products); // throws if one is of another kind
    return campaign;
}

// Where it leads decides on the class, whatever the type says.
CampaignPtr OrbiskAndroid::GetPromo(CampaignType type, const std::string& name) const
{
    // The type settles only which getter is asked: LtoCrossPromo leads to
    // getCurrentCrossPromoCampaign, External to getCurrentExternalCampaign.
    bool isCrossPromo = type == CampaignType::CrossPromo || type == CampaignType::LtoCrossPromo;
    auto found = _manager.Call<PluginReference>(
        isCrossPromo ? "getCurrentCrossPromoCampaign" : "getCurrentExternalCampaign", type);
    if (!found)
        return nullptr;
    auto destination = found.Call<PluginReference>("getDestination");
    auto address = destination.Call<std::string>("getValue");
    auto creative = GetCreative(found);
    // The product gets the creative's attributes as its context. Without a creative there are none
    // to take, so it gets an empty map.
    auto context = creative ? creative->Attributes : Utilities::BoxedMap();
    // Generic, so that it can fill either campaign class and return it under its own type. The
    // result always holds exactly one product.
    auto fill = [&](auto campaign, std::shared_ptr<const ProductDef> product) {
        campaign->Name = name;
        campaign->Type = type;
        campaign->Creative = creative;
        campaign->Products = {std::move(product)};
        return campaign;
    };
    // The destination brings no product id, so both kinds of product get this fixed one.
    std::string id(ProductDef::FakeProductId);
    // An application needs its package name besides the address, while a link has the address
    // alone. Any other destination falls through to null, although the plug-in did have a
    // campaign.
    switch (destination.Call<PluginReference>("getType").Call<DestinationType>("getValue")) {
    case DestinationType::Application:
        return fill(std::make_shared<CrossPromoCampaign>(),
                    std::make_shared<CrossPromoProduct>(id, destination.Call<std::string>("getPackageName"), address,
                                                        std::vector<std::string>(), nullptr, context));
    case DestinationType::Link:
        return fill(std::make_shared<ExternalPromoCampaign>(),
                    std::make_shared<ExternalLinkProduct>(id, address, nullptr, context));
    }
    return nullptr;
}

CampaignPtr OrbiskAndroid::GetInterstitial(const std::string& name) const
{
    // No type is sent, unlike in GetSale, since Interstitial is the only type that leads here.
    auto found = _manager.Call<PluginReference>("getCurrentInterstitialCampaign");
    if (!found)
        return nullptr;
    auto splash = found.Call<PluginReference>("getSplashscreen");
    auto campaign = std::make_shared<InterstitialCampaign>();
    campaign->Name = name;
    // All the times are read whatever the kind, and ToSplashScreen keeps those that matter. A
    // Popup takes ExactTime, Timeout, MaxTime and IsForced and drops MinTime, while a LoaderSplash
    // takes just MinTime and MaxTime. An unknown kind leaves Screen null.
    campaign->Screen =
        InterScreen{.Type = splash.Call<PluginReference>("getType").Call<SplashscreenType>("getValue"),
                    .MinTime = splash.Call<double>("getMinTime"),
                    .MaxTime = splash.Call<double>("getMaxTime"),
                    .ExactTime = splash.Call<double>("getExactTime"),
                    .Timeout = splash.Call<double>("getTimeout"),
                    .IsForced = splash.Call<bool>("isForced"),
                    .Attributes = PayloadReader::ParseAttributes(splash.Call<std::string>("getAttributes"))}
            .ToSplashScreen();
    return campaign;
}

CampaignPtr OrbiskAndroid::GetBanner(const std::string& name) const
{
    auto found = _manager.Call<PluginReference>("getCurrentBannerCampaign");
    if (!found)
        return nullptr;
    auto campaign = std::make_shared<BannerCampaign>();
    campaign->Name = name;
    // The position is an object of the plug-in as well, hence the second call for its value.
    campaign->Position = found.Call<PluginReference>("getPosition").Call<BannerPosition>("getValue");
    return campaign;
}

CampaignPtr OrbiskAndroid::GetNotification(const std::string& name) const
{
    auto found = _manager.Call<PluginReference>("getCurrentNotificationCampaign");
    if (!found)
        return nullptr;
    auto campaign = std::make_shared<NotificationCampaign>();
    campaign->Name = name;
    // Null if the screen is absent or has no creative, and the campaign is returned all the same.
    campaign->Creative = GetCreative(found);
    return campaign;
}

bool OrbiskAndroid::IsCampaignAvailable(const std::string& campaign, const std::string& eventName,
                                        const NamedValues& parameters) const
{
    // The parameters cross as one JSON text made the same way as in CampaignFor, so a check and a
    // search describe an event identically.
    return _manager.Call<bool>("isCampaignAvailable", campaign, eventName, ToJson(parameters));
}

std::optional<CampaignImpression> OrbiskAndroid::LastImpressionFor(CampaignType type, const std::string& campaign,
                                                                   const std::string& eventName) const
{
    auto last = _manager.Call<PluginReference>("getLastImpression", type, campaign, eventName);
    if (!last)
        return std::nullopt;
    // The getters run in the order of the members. The parameters come as JSON text and go through
    // the parser that is also used for the attributes of screens.
    return CampaignImpression{
        .CampaignName = last.Call<std::string>("getCampaignName"),
        .ImpressionNumber = last.Call<int>("getImpressionNumber"),
        .SessionImpressionNumber = last.Call<int>("getSessionImpressionNumber"),
        .CampaignTypeImpressionNumber = last.Call<int>("getCampaignTypeImpressionNumber"),
        .CampaignTypeSessionImpressionNumber = last.Call<int>("getCampaignTypeSessionImpressionNumber"),
        .EventName = last.Call<std::string>("getEventName"),
        .EventNumber = last.Call<int>("getEventNumber"),
        .SessionEventNumber = last.Call<int>("getSessionEventNumber"),
        .Parameters = PayloadReader::ParseAttributes(last.Call<std::string>("getParametersJsonString"))};
}

// Keeps one handler per campaign name, so a second call with the same name replaces the first
// handler instead of adding to it.
void OrbiskAndroid::SubscribeCampaignUpdates(const std::string& campaign, CampaignHandler handler)
{
    Subscription relay;
    auto callback = PluginCallback::Make(
        "com.orbisk.android.plugin.OnCampaignUpdateCallback", "onUpdate",
        [this, campaign, handler = std::move(handler)](auto& arguments) {
            // The callback receives the type first and the name second. Updates of other campaigns
            // are ignored. The handler must cope with null, which GetCampaign gives if the
            // campaign is no longer there.
            if (PluginReference::To<std::string>(arguments.at(1), "a campaign's name") == campaign)
                handler(GetCampaign(PluginReference::To<int>(arguments.at(0), "a campaign's type"), campaign));
        },
        relay);
    // The earlier handler has ended by the time this returns, and only then does the plug-in learn
    // of the new callback, so the two never overlap.
    ExchangeUpdates(campaign, std::move(relay));
    _manager.Call("subscribeCampaignUpdates", campaign, callback);
}

void OrbiskAndroid::UnsubscribeCampaignUpdates(const std::string& campaign)
{
    // Swaps in an empty subscription, which ends the handler before the plug-in is told. The name
    // keeps an empty entry in the map.
    ExchangeUpdates(campaign, {});
    _manager.Call("unsubscribeCampaignUpdates", campaign);
}

// The earlier subscription ends outside the lock: it waits for a handler that may itself want to subscribe.
void OrbiskAndroid::ExchangeUpdates(const std::string& campaign, Subscription relay)
{
    std::lock_guard lock(_updatesMutex);
    // Afterwards relay holds the earlier subscription, or an empty one for a new name, for which
    // the index creates an entry. As a parameter it outlives the local lock, so it is destroyed
    // when the mutex is free again.
    std::swap(_updates[campaign], relay);
}

bool OrbiskAndroid::HasProcessedPurchase(const std::string& productId) const
{
    return _manager.Call<bool>("hasProcessedPurchase", productId);
}

std::vector<LtoInfo> OrbiskAndroid::ActiveLtoOffers() const
{
    return PayloadReader::ParseLtoItemsList(_manager.Call<std::string>("getActiveLtoOffers"));
}

// ---- Reports

void OrbiskAndroid::TrackCustomEvent(const std::string& eventName, const NamedValues& parameters)
{
    _manager.Call("trackCustomEvent", eventName, ToJson(parameters));
}

void OrbiskAndroid::TrackParentCampaignImpression(CampaignType type)
{
    _manager.Call("trackParentCampaignImpression", type);
}

void OrbiskAndroid::TrackProductsImpression(CampaignType type, const std::vector<std::string>& productIds)
{
    _manager.Call("trackProductsImpression", type, JsonFacade::SerializeObject(productIds));
}

void OrbiskAndroid::TrackAdsImpression(CampaignType type, const IAdsImpression& impression)
{
    // The mediation crosses as an argument of its own, next to the JSON text of the impression.
    _manager.Call("trackAdsImpression", type, impression.Mediation, Utilities::JsonText(impression.ToJson()));
}

void OrbiskAndroid::TrackImpressionFailFor(CampaignType type, const std::string& reason)
{
    _manager.Call("trackImpressionFail", type, reason);
}

void OrbiskAndroid::TrackProductClickFor(CampaignType type, const std::string& productId)
{
    _manager.Call("trackProductClick", type, productId);
}

void OrbiskAndroid::TrackAdsProductClickFor(CampaignType type, const std::string& productId)
{
    _manager.Call("trackAdsProductClick", type, productId);
}

// Shared by both in-app reports, which differ only in the method called. The plug-in gets the
// values by position, without names, so their order here is part of the contract. The price is a
// text, not a number.
void OrbiskAndroid::TrackPurchase(std::string_view method, const ProductInfo& product, const PurchaseReceipt& receipt)
{
    _manager.Call(method, product.ProductId, product.Price, product.Currency, receipt.TransactionId,
                  receipt.PurchaseToken);
}

void OrbiskAndroid::TrackInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt)
{
    TrackPurchase("trackInApp", product, receipt);
}

void OrbiskAndroid::TrackExternalInAppFor(const ProductInfo& product, const PurchaseReceipt& receipt)
{
    TrackPurchase("trackExternalInApp", product, receipt);
}

// Works like TrackPurchase, but the trial flag comes before the product's values.
void OrbiskAndroid::TrackSubscription(std::string_view method, bool isTrial, const ProductInfo& product,
                                      const PurchaseReceipt& receipt)
{
    _manager.Call(method, isTrial, product.ProductId, product.Price, product.Currency, receipt.TransactionId,
                  receipt.PurchaseToken);
}

void OrbiskAndroid::TrackSubscriptionActivation(bool isTrial, const ProductInfo& product, const std::string&,
                                                const PurchaseReceipt& receipt)
{
    TrackSubscription("trackSubscriptionActivation", isTrial, product, receipt);
}

void OrbiskAndroid::TrackExternalSubscriptionActivation(bool isTrial, const ProductInfo& product,
                                                        const PurchaseReceipt& receipt)
{
    TrackSubscription("trackExternalSubscriptionActivation", isTrial, product, receipt);
}

void OrbiskAndroid::TrackIncomeTransaction(const std::string& source, const std::vector<BonusInfo>& bonuses,
                                           const std::optional<ProductInfo>& product)
{
    // Picks one text of the product through a member pointer, or gives an empty value if there is
    // no product. The plug-in thus gets five arguments either way, and the last three are empty
    // together or set together.
    auto part = [&](std::string ProductInfo::* member) {
        // Both branches are wrapped in PluginValue because the two sides of ?: need a common type.
        return product ? PluginValue((*product).*member) : PluginValue();
    };
    _manager.Call("trackIncomeTransaction", source, ToJson(bonuses), part(&ProductInfo::ProductId),
                  part(&ProductInfo::Price), part(&ProductInfo::Currency));
}

void OrbiskAndroid::TrackExpenseTransaction(const std::vector<BonusInfo>& bonuses)
{
    _manager.Call("trackExpenseTransaction", ToJson(bonuses));
}

void OrbiskAndroid::TrackCorrectionTransaction(const std::vector<BonusInfo>&)
{
    // Nothing is sent to the plug-in. The caller isn't told by an exception either; the log is the
    // only trace.
    OrbiskLogger::Get(LoggingScope::Analytics).LogError("Correction transactions are not supported in current version");
}

void OrbiskAndroid::TrackFreeBonusGranted(const std::string& productId)
{
    _manager.Call("trackFreeBonusGranted", productId);
}

void OrbiskAndroid::TrackOrdinaryProductUsed(const std::string& productId)
{
    _manager.Call("trackOrdinaryProductUsed", productId);
}

// ---- Content

std::vector<ContentItem> OrbiskAndroid::GetContentList(const std::string& group, const std::string& key,
                                                       const std::vector<std::string>& tags) const
{
    auto text = _manager.Call<std::string>("getContentList", group, key, JsonFacade::SerializeObject(tags));
    std::vector<ContentItem> items;
    // An empty answer means no items and must not reach the parser.
    if (JsonFacade::IsNullOrEmpty(text))
        return items;
    // A key or link that is present but isn't a text, such as null, becomes an empty text instead
    // of an error.
    auto textOf = [](const Json& value) { return value.is_string() ? value.get<std::string>() : std::string(); };
    for (auto& entry : Utilities::ParseJson(text, "The content")) {
        // All four parts must be present, though each may be null: "previews": null gives an empty
        // list, while leaving previews out throws and loses the items gathered so far. Without
        // this check, the index operator below would quietly add a missing part as null.
        for (auto part : {"key", "link", "previews", "tags"})
            if (!entry.is_object() || !entry.contains(part))
                throw Utilities::JsonError(fmt::format("The content: an entry lacks \"{}\"", part));
        items.push_back(
            {textOf(entry["key"]), textOf(entry["link"]), ToTexts(entry["previews"]), ToTexts(entry["tags"])});
    }
    return items;
}

std::optional<ContentItem> OrbiskAndroid::GetContent(std::string_view method, const std::string& group,
                                                     const std::string& key) const
{
    // Here the item comes as an object with getters, unlike the JSON list of GetContentList. Just
    // its previews and tags are JSON texts, where an empty one gives an empty list.
    auto item = _manager.Call<PluginReference>(method, group, key);
    if (!item)
        return std::nullopt;
    return ContentItem{item.Call<std::string>("getKey"), item.Call<std::string>("getLink"),
                       ToTexts(item.Call<std::string>("getPreviews")), ToTexts(item.Call<std::string>("getTags"))};
}

// Differs from GetLatestContent only in the method called, so it is the plug-in that decides which
// item comes first.
std::optional<ContentItem> OrbiskAndroid::GetEarliestContent(const std::string& group, const std::string& key) const
{
    return GetContent("getEarliestContent", group, key);
}

std::optional<ContentItem> OrbiskAndroid::GetLatestContent(const std::string& group, const std::string& key) const
{
    return GetContent("getLatestContent", group, key);
}

} // namespace Corvanne::Orbisk
