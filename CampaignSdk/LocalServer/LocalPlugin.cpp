/*
 * Plays the campaign back end inside the game. Calls arrive by method name and are answered from a
 * catalogue of campaigns and offers read from files, while what the game reports is written to the
 * sent log. Init has to come first, since it creates the catalogue that most other answers draw
 * on. Later updates compare campaigns and offers with their earlier state and tell the game the
 * differences. Calls and the frame's work share their state under one mutex, and callbacks are
 * posted to their own queue instead of being called on the spot.
 */
#include "CampaignSdk/LocalServer/LocalPlugin.hpp"

#include "CampaignSdk/Internal/PluginReference.hpp"
#include "CampaignSdk/LocalServer/LocalObject.hpp"
#include "CampaignSdk/LocalServer/LocalServer.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "CampaignSdk/Utils/UnixTimestamp.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/SentLog.hpp"
#include "Engine/Time.hpp"
#include "Utilities/CalendarDay.hpp"

#include <ranges>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::string_view SessionKey = "User.Session";
constexpr std::string_view PurchasesKey = "Orbisk.Purchases";

// What the game only tells: the method, how the log calls it, and the names of its arguments. Where the first argument
// is a campaign's type, the log names the campaign instead. An argument without a name is not written.
struct Report {
    // Empty for trackCustomEvent, whose line then has no "report" member and is known by its
    // "event".
    std::string_view name;
    // In the order of the call, counted after the campaign's type if there is one. For
    // trackAdsImpression "mediation" is argument 1 and "impression" argument 2.
    std::vector<std::string_view> arguments;
    bool isOfCampaign = false;
    // Counts towards the campaign's limit per session; read only where isOfCampaign is set.
    bool isShowing = false;
};
// Looked up before the properties, so a setter listed here is logged and doesn't change
// _properties.
const std::map<std::string_view, Report> Reports{
    {"trackImpression", {"impression", {}, true, true}},
    {"trackParentCampaignImpression", {"parent_impression", {}, true, true}},
    {"trackProductsImpression", {"products_impression", {"products"}, true, true}},
    {"trackAdsImpression", {"ads_impression", {"mediation", "impression"}, true, true}},
    {"trackImpressionFail", {"impression_fail", {"reason"}, true}},
    {"trackClick", {"click", {}, true}},
    {"trackAdsClick", {"ads_click", {}, true}},
    {"trackProductClick", {"product_click", {"product"}, true}},
    {"trackAdsProductClick", {"ads_product_click", {"product"}, true}},
    {"trackCustomEvent", {"", {"event", "params"}}},
    {"trackInApp", {"inapp", {"product", "price", "currency", "transaction"}}},
    {"trackExternalInApp", {"external_inapp", {"product", "price", "currency", "transaction"}}},
    {"trackSubscriptionActivation", {"subscription", {"trial", "product", "price", "currency", "transaction"}}},
    {"trackExternalSubscriptionActivation",
     {"external_subscription", {"trial", "product", "price", "currency", "transaction"}}},
    {"trackIncomeTransaction", {"income", {"source", "bonuses", "product", "price", "currency"}}},
    {"trackExpenseTransaction", {"expense", {"bonuses"}}},
    {"trackRewardGranted", {"reward_granted", {"product"}}},
    {"trackFreeBonusGranted", {"free_bonus_granted", {"product"}}},
    {"trackOrdinaryProductUsed", {"product_used", {"product"}}},
    {"setGdprGranted", {"consent", {"granted"}}},
    {"setGameMode", {"game_mode", {"mode"}}},
    {"setGameLevel", {"game_level", {"level"}}},
    {"setGameMaxLevel", {"game_max_level", {"level"}}},
    {"setMediaSource", {"media_source", {"network", "media_campaign", "ad_group"}}},
};

// Properties whose changes the game is told.
const std::map<std::string_view, std::string> StatusCallbacks{
    {"SubscriptionStatus", "callbacks.OnSubscriptionStatusChangeCallback"},
    {"AuthorizationStatus", "callbacks.OnAuthorizationStatusChangeCallback"},
    {"ReferrerId", "callbacks.OnReferrerChangeCallback"},
};

// Settings of the real back end that have no meaning here.
constexpr std::array Ignored{std::string_view("tweakAnalyticsConfig"), std::string_view("resetAnalyticsConfig"),
                             std::string_view("tweakCurrentLocale")};

std::string Text(const PluginArguments& arguments, std::size_t index)
{
    // A call with too few arguments throws here, as at() checks the index.
    return PluginReference::To<std::string>(arguments.at(index), "an argument");
}

Json ToJson(const PluginValue& value)
{
    if (auto text = std::get_if<std::string>(&value)) {
        // Text that holds a JSON object or list is unpacked, so that the log nests it instead of
        // quoting it. The parser is told not to throw: text such as "[x" gives a discarded value,
        // which is not structured, and stays text. So does "5", which isn't tried at all.
        auto packed = text->starts_with('{') || text->starts_with('[') ? Json::parse(*text, nullptr, false) : Json();
        return packed.is_structured() ? packed : Json(*text);
    }
    if (auto flag = std::get_if<bool>(&value))
        return *flag;
    if (auto number = std::get_if<std::int64_t>(&value))
        return *number;
    if (auto number = std::get_if<double>(&value))
        return *number;
    // Empty values and plug-in objects end here. TakeReport leaves a null out of its line.
    return nullptr;
}

// The products that were ever bought.
Json Purchases()
{
    // Stored text that doesn't parse, or is no list, counts as no purchases.
    auto list = Json::parse(Preferences::GetText(PurchasesKey, "[]"), nullptr, false);
    return list.is_array() ? list : Json::array();
}

void Write(const Json& line) { SentLog::Write("Orbisk", line); }

template <class T>
Json AsJson(const T& record)
{
    return JsonWriter().Write(record);
}

// The campaigns that were provided last, by type: what the getters of "current" campaigns answer with. Each thread has
// its own, so that an update that is told on one never changes what another is about to read.
thread_local std::map<CampaignType, Json> currentCampaigns;

// Which of them a getter means; none for other methods.
std::optional<CampaignType> TypeOfCurrent(std::string_view method, const PluginArguments& arguments)
{
    if (method == "getCurrentInterstitialCampaign")
        return CampaignType::Interstitial;
    if (method == "getCurrentBannerCampaign")
        return CampaignType::Banner;
    if (method == "getCurrentNotificationCampaign")
        return CampaignType::Notification;
    // Any other name with this beginning is taken to carry the type in its first argument, and
    // throws without one. No property can therefore be read through a getter that begins with
    // "getCurrent".
    return method.starts_with("getCurrent") ? std::optional(PluginReference::To<CampaignType>(arguments.at(0), method))
                                            : std::nullopt;
}

} // namespace

// ---- Calls

PluginValue LocalPlugin::CallStatic(std::string_view className, std::string_view method)
{
    if (method != "getInstance")
        throw OrbiskException(std::string(className) + " has no method " + std::string(method));
    // The plug-in must already be owned by a shared_ptr, otherwise shared_from_this throws.
    return std::static_pointer_cast<PluginObject>(shared_from_this());
}

PluginValue LocalPlugin::Constant(std::string_view, std::string_view name)
{
    // LocalObject looks "toString" up unchanged, as it doesn't begin with "get", and so answers
    // with the constant's name.
    return std::make_shared<LocalObject>(Json{{"toString", name}});
}

// Searched before anything else in Call, so a name listed here hides a report or property of the
// same name.
const std::map<std::string_view, LocalPlugin::Method> LocalPlugin::Methods{
    {"init", &LocalPlugin::Init},
    {"setup", &LocalPlugin::Setup},
    {"reset", &LocalPlugin::Reset},
    {"update", &LocalPlugin::Update},
    {"resetAndForceUpdate", &LocalPlugin::ResetAndForceUpdate},
    {"provideCampaignFor", &LocalPlugin::ProvideCampaignFor},
    {"isCampaignAvailable", &LocalPlugin::IsCampaignAvailable},
    {"subscribeCampaignUpdates", &LocalPlugin::SubscribeUpdates},
    {"unsubscribeCampaignUpdates", &LocalPlugin::UnsubscribeUpdates},
    {"getActiveLtoOffers", &LocalPlugin::GetActiveOffers},
    {"completeOffer", &LocalPlugin::CompleteOffer},
    {"getInAppProducts", &LocalPlugin::GetProducts},
    {"getSubscriptionProducts", &LocalPlugin::GetSubscriptions},
    {"getContextSyncTime", &LocalPlugin::GetSyncTime},
    {"hasProcessedPurchase", &LocalPlugin::HasProcessedPurchase},
    {"getInAppStatus", &LocalPlugin::GetInAppStatus},
};

PluginValue LocalPlugin::Call(std::string_view method, const PluginArguments& arguments)
{
    std::lock_guard lock(_mutex);
    if (auto found = Methods.find(method); found != Methods.end())
        return (this->*found->second)(arguments);
    // A type for which this thread was provided nothing gets a null entry here, and so an empty
    // answer.
    if (auto type = TypeOfCurrent(method, arguments))
        return LocalObject::ToValue(currentCampaigns[*type]);
    // The first that takes the call ends the search. Callbacks come first because they are known
    // by their argument alone, whatever the method is called.
    if (TakeCallback(arguments) || TakeReport(method, arguments) || TakeProperty(method, arguments) ||
        std::ranges::find(Ignored, method) != Ignored.end())
        return {};
    // "isInitialized" reads "Initialized" and "getAllFeatures" reads "AllFeatures". The minimum
    // keeps substr from throwing on names shorter than three letters.
    auto property =
        _properties.find(method.substr(method.starts_with("is") ? 2 : std::min<std::size_t>(3, method.size())));
    // Setters of unknown properties end here too, since TakeProperty leaves them alone.
    if (property == _properties.end())
        throw OrbiskException("The plug-in has no method " + std::string(method));
    return property->second;
}

bool LocalPlugin::TakeCallback(const PluginArguments& arguments)
{
    auto object = arguments.size() == 1 ? std::get_if<std::shared_ptr<PluginObject>>(&arguments[0]) : nullptr;
    auto callback = object ? std::dynamic_pointer_cast<PluginCallback>(*object) : nullptr;
    // There is one callback for an interface; a later one replaces it.
    if (callback)
        _callbacks[callback->Interface()] = callback;
    return callback != nullptr;
}

void LocalPlugin::CallBack(const std::string& interface, std::string method, PluginArguments arguments)
{
    // Call and EveryFrame already hold this mutex when they lead here, so it must be one that the
    // same thread can lock again.
    std::lock_guard lock(_mutex);
    // Callers give the name without its package: "OnOfferAddedCallback" is looked up as
    // "com.orbisk.android.plugin.OnOfferAddedCallback". What nobody registered for is dropped, not
    // kept for later.
    auto found = _callbacks.find("com.orbisk.android.plugin." + interface);
    if (found == _callbacks.end())
        return;
    // The task has its own hold on the callback and the arguments, so neither a replacement in
    // _callbacks nor the caller's return can take them away before it runs.
    _callbackThread.Post([callback = found->second, method = std::move(method), arguments = std::move(arguments)] {
        callback->Call(method, arguments);
    });
}

// ---- Start

PluginValue LocalPlugin::Init(const PluginArguments& arguments)
{
    auto folder = Assets::PathOf("StreamingAssets");
    // A repeated start builds a new catalogue, so pointers to campaigns of the earlier one must
    // not outlive this line.
    _catalogue.emplace(folder / Text(arguments, 2), folder / "RemoteConfig.json");
    _catalogue->Refresh();
    _properties["AllDefaultFeatures"] = JsonText(_catalogue->DefaultFeatures());
    _properties["AllFeatures"] = JsonText(_catalogue->Features());
    _lastSync = DateTime(Time::UtcNow());
    auto clientId = Text(arguments, 3);
    _properties["ClientId"] = clientId.empty() ? Application::DeviceId() : clientId;
    _properties["Initialized"] = false;
    _properties["PortraitOrientation"] = true; // the game has no other
    // ToValue takes the type from the JSON number: 0.0 goes out as a double and 0 as a 64-bit
    // integer. The intervals must keep their decimal point to stay doubles.
    _properties["Limits"] = LocalObject::ToValue({{"globalInterval", 0.0},
                                                  {"sessionsInterval", 0.0},
                                                  {"interstitialInterval", 0.0},
                                                  {"rewardInterstitialInterval", 0.0},
                                                  {"interstitialPerSession", 0},
                                                  {"impressionPerSession", 0}});
    _updateCallbacks.clear(); // those of an earlier start lead nowhere
    // Comes after ClientId is set, because the session's line in the log names the user.
    BeginSession();
    // Nothing is told at the start; the game can ask for the offers with getActiveLtoOffers.
    RefreshOffers(false);

    // The watches belong to the plug-in, so a shared pointer in them would keep it alive for good.
    std::weak_ptr<LocalPlugin> weak = weak_from_this();
    // Without this a second start would run EveryFrame twice in a frame.
    _watches.Clear();
    _watches += FrameLoop::Every(FramePhase::OtherThreads, [weak] {
        if (auto self = weak.lock())
            self->WaitForCallbacks();
    });
    _watches += FrameLoop::Every(FramePhase::Update, [weak] {
        if (auto self = weak.lock())
            self->EveryFrame();
    });
    _watches += Application::Paused().SubscribeChanges([weak](bool paused) {
        // The callback is told whether the game is in the foreground, which is the opposite of
        // paused.
        if (auto self = weak.lock())
            self->CallBack("OnForegroundStateChangeCallback", "onChange", {!paused});
    });
    return {};
}

PluginValue LocalPlugin::Setup(const PluginArguments&)
{
    _properties["Initialized"] = true;
    // Only a mark, which EveryFrame takes. A setup and an update between two frames lead to a
    // single OnConfigLoadedCallback.
    _isConfigNews = true;
    return {};
}

void LocalPlugin::BeginSession()
{
    int session = Preferences::GetInt(SessionKey) + 1;
    Preferences::SetInt(SessionKey, session);
    _properties["SessionNumber"] = session;
    // Showings are counted anew, so a campaign that had reached its limit is offered again. With
    // _asked cleared, reports name no campaign until one is asked for in this session.
    _shown.clear();
    _asked.clear();
    Write({{"session", session},
           {"user", PluginReference::To<std::string>(_properties["ClientId"], "ClientId")},
           {"version", Application::Version()}});
}

PluginValue LocalPlugin::Reset(const PluginArguments&)
{
    _catalogue->Forget();
    BeginSession();
    CallBack("callbacks.OnSessionChangeCallback", "onChange", {_properties["SessionNumber"]});
    return {};
}

PluginValue LocalPlugin::Update(const PluginArguments&)
{
    // A copy, because Refresh changes the catalogue's own list and TellCampaignUpdates needs the
    // old one to compare.
    auto before = _catalogue->Campaigns();
    _catalogue->Refresh();
    _lastSync = DateTime(Time::UtcNow());
    PluginValue features = JsonText(_catalogue->Features());
    // The new text is stored either way, and the game is told only if it differs from the old.
    if (std::exchange(_properties["AllFeatures"], features) != features)
        CallBack("OnFeaturesUpdateCallback", "onUpdate");
    RefreshOffers(true);
    TellCampaignUpdates(before);
    _isConfigNews = true;
    return {};
}

PluginValue LocalPlugin::ResetAndForceUpdate(const PluginArguments& arguments)
{
    // Forgetting comes first, so that the update already reads the catalogue as for a player who
    // has taken nothing.
    Reset(arguments);
    return Update(arguments);
}

// The real plug-in hears from its server some time after the call that asked it.
void LocalPlugin::EveryFrame()
{
    std::lock_guard lock(_mutex);
    if (std::exchange(_isConfigNews, false))
        CallBack("OnConfigLoadedCallback", "onLoaded");
    // An update made here marks the config as news after this frame's test, so that callback goes
    // out one frame later.
    if (_catalogue->IsOutdated())
        Update({});
}

// ---- Campaigns

// While offers stand at the spot, it is that of the one that ends first.
const LocalCampaign* LocalPlugin::CampaignAt(const std::string& spot, const Json& parameters) const
{
    const LocalCampaign* first = nullptr;
    // Campaigns with a running offer rank by its end, and by name if two end together; the others
    // share the last rank. With offers ending at 500 and 300 and a campaign without one, the offer
    // ending at 300 wins.
    auto rank = [this](const LocalCampaign* campaign) {
        auto offer = _offers.find(campaign->name);
        return offer == _offers.end() ? std::pair(std::numeric_limits<std::int64_t>::max(), std::string())
                                      : std::pair(offer->second["endTimeSec"].get<std::int64_t>(), offer->first);
    };
    // Only a strictly lower rank replaces the first, so among campaigns without a running offer
    // the catalogue's order decides, and those of the data folder win.
    for (auto& campaign : _catalogue->Campaigns())
        if (IsOffered(campaign, spot, parameters) && (!first || rank(&campaign) < rank(first)))
            first = &campaign;
    // The pointer leads into the catalogue's list and must not be kept across a refresh.
    return first;
}

bool LocalPlugin::IsOffered(const LocalCampaign& campaign, const std::string& spot, const Json& parameters) const
{
    // A campaign without a spot is not offered even if the game asks for an empty one.
    if (campaign.spot.empty() || campaign.spot != spot || !campaign.Accepts(parameters))
        return false;
    // An offer that is over, or has not begun, gives way to those that stand.
    auto isOfSpot = [&](auto& offer) { return offer.second["spot"] == spot; };
    // This holds back only a campaign whose own offer isn't running, and only while another offer
    // runs at the spot. If none does, the campaign is offered like one without an offer.
    if (!_offers.contains(campaign.name) && _catalogue->FindOffer(campaign.name) &&
        std::ranges::any_of(_offers, isOfSpot))
        return false;
    auto shown = _shown.find(campaign.name);
    // Zero or less means no limit. With a limit of 2, a campaign shown once is still offered, and
    // one shown twice is not.
    return campaign.perSession <= 0 || shown == _shown.end() || shown->second < campaign.perSession;
}

PluginValue LocalPlugin::ProvideCampaignFor(const PluginArguments& arguments)
{
    auto spot = Text(arguments, 0);
    auto parameters = ToJson(arguments.at(1));
    auto campaign = CampaignAt(spot, parameters);
    // A silent request is neither logged nor remembered in _asked, so later reports are not put
    // down to it. It still changes the current campaign below.
    if (bool isSilent = PluginReference::To<bool>(arguments.at(2), "silent"); !isSilent) {
        Json line{{"spot", spot}};
        if (!parameters.empty())
            line["params"] = parameters;
        line["campaign"] = campaign ? Json(campaign->name) : Json();
        Write(line);
        if (campaign) {
            // The campaign moves to the end, which keeps _asked in order of the last request, with
            // one entry for a campaign. The new entry is uncounted, so its next showing counts
            // again.
            std::erase_if(_asked, [&](auto& asked) { return asked.campaign == campaign->name; });
            _asked.push_back({campaign->type.value, campaign->name});
        }
    }
    if (!campaign)
        return {};
    // Kept for this thread, so that a getter of the current campaign called next on it answers
    // with the same one.
    return LocalObject::ToValue(currentCampaigns[campaign->type.value] = AsJson(*campaign));
}

PluginValue LocalPlugin::IsCampaignAvailable(const PluginArguments& arguments)
{
    auto campaign = _catalogue->FindCampaign(Text(arguments, 0));
    // This says only that the campaign could stand at the spot. ProvideCampaignFor may still
    // choose another that ranks before it.
    return campaign && IsOffered(*campaign, Text(arguments, 1), ToJson(arguments.at(2)));
}

PluginValue LocalPlugin::SubscribeUpdates(const PluginArguments& arguments)
{
    auto object = std::get<std::shared_ptr<PluginObject>>(arguments.at(1));
    _updateCallbacks[Text(arguments, 0)] = std::dynamic_pointer_cast<PluginCallback>(object);
    return {};
}

PluginValue LocalPlugin::UnsubscribeUpdates(const PluginArguments& arguments)
{
    _updateCallbacks.erase(Text(arguments, 0));
    return {};
}

void LocalPlugin::TellCampaignUpdates(const std::vector<LocalCampaign>& before)
{
    for (auto& [name, callback] : _updateCallbacks) {
        auto old = std::ranges::find(before, name, &LocalCampaign::name);
        auto present = _catalogue->FindCampaign(name);
        auto campaign = present ? AsJson(*present) : Json();
        // Skipped are campaigns missing both before and now, and those whose JSON is the same.
        // What appeared, vanished or changed is told.
        if (old == before.end() ? !present : present && AsJson(*old) == campaign)
            continue;
        // A campaign that vanished has its type from the old list. One of the two exists, as the
        // test above has ruled out that both are missing.
        auto type = present ? present->type.value : old->type.value;
        _callbackThread.Post([callback, name, type, campaign] {
            // Set within the task, because currentCampaigns belongs to the thread that runs it. A
            // getter called from onUpdate then finds the new campaign, or nothing if it vanished.
            currentCampaigns[type] = campaign;
            callback->Call("onUpdate", {static_cast<std::int64_t>(type), name});
        });
    }
}

LocalPlugin::Showing* LocalPlugin::LastAsked(CampaignType type)
{
    // Searched from the end, so the latest request of this type is found. The pointer holds only
    // until _asked changes.
    auto latest = std::ranges::find(_asked | std::views::reverse, type, &Showing::type);
    return latest == _asked.rend() ? nullptr : &*latest;
}

// Several reports may tell of one showing.
void LocalPlugin::CountShowing(CampaignType type)
{
    auto asked = LastAsked(type);
    // After one request, trackImpression and trackProductsImpression together raise the count by
    // one, since the first marks the entry. The count rises again only after another request that
    // isn't silent.
    if (asked && !std::exchange(asked->isCounted, true))
        ++_shown[asked->campaign];
}

// ---- Offers

void LocalPlugin::RefreshOffers(bool tell)
{
    DateTime now = Time::UtcNow();
    auto seconds = [](const DateTime& moment) { return UnixTimestamp::ToUnixMilliseconds(moment) / 1000; };
    // An offer runs from its start up to, but not including, its end. Those without a spot and
    // those that are done are left out even within that time.
    std::map<std::string, Json> present;
    for (auto& offer : _catalogue->Offers())
        if (!offer.spot.empty() && offer.start <= now && now < offer.End() && !LocalCatalogue::IsDone(offer.name))
            present[offer.name] = {{"name", offer.name},
                                   {"spot", offer.spot},
                                   {"startTimeSec", seconds(offer.start)},
                                   {"endTimeSec", seconds(offer.End())},
                                   {"badgeCreative", AsJson(offer.badgeCreative)}};
    // The new list is in place before any callback is posted, so a game that asks for the active
    // offers in answer to one gets the new state.
    auto before = std::exchange(_offers, present);
    if (!tell)
        return;
    for (auto& [name, offer] : before)
        if (!present.contains(name)) {
            // An offer whose end has come is complete; one that vanished earlier was removed. With
            // an end at 1000, it is complete if missed at 1000 and removed if missed at 990.
            bool isOver = offer["endTimeSec"] <= seconds(now);
            CallBack(isOver ? "OnLtoCompleteCallback" : "OnOfferRemovedCallback", isOver ? "onComplete" : "onRemoved",
                     {JsonText(offer)});
        }
    for (auto& [name, offer] : present) {
        auto old = before.find(name);
        // Its badge stands elsewhere now, or the clock has brought it back from another time.
        if (old != before.end() &&
            (old->second["spot"] != offer["spot"] || old->second["startTimeSec"] != offer["startTimeSec"])) {
            CallBack("OnOfferRemovedCallback", "onRemoved", {JsonText(old->second)});
            // Treated as unknown from here on, so the test below adds it again right after its
            // removal.
            old = before.end();
        }
        if (old == before.end())
            CallBack("OnOfferAddedCallback", "onAdded", {JsonText(offer)});
        else if (old->second != offer)
            CallBack("OnOfferUpdatedCallback", "onUpdated", {JsonText(offer)});
    }
}

PluginValue LocalPlugin::GetActiveOffers(const PluginArguments&)
{
    Json list = Json::array();
    // As of the last refresh; the clock isn't read here.
    for (auto& [name, offer] : _offers)
        list.push_back(offer);
    return JsonText(list);
}

// The offer never comes back. Its badge goes because it was removed, what follows it comes because it is finished.
PluginValue LocalPlugin::CompleteOffer(const PluginArguments& arguments)
{
    auto name = Text(arguments, 0);
    // A name that never was an offer's ends here, without a callback.
    if (!LocalCatalogue::NoteDone(name))
        return {};
    auto found = _offers.find(name);
    if (found == _offers.end())
        return {}; // it was over already, by today's clock
    CallBack("OnOfferRemovedCallback", "onRemoved", {JsonText(found->second)});
    CallBack("OnLtoCompleteCallback", "onComplete", {JsonText(found->second)});
    // Taken out by hand, so that the next RefreshOffers doesn't find it missing and tell of its
    // end a second time.
    _offers.erase(found);
    return {};
}

// ---- What the game tells, and asks back

bool LocalPlugin::TakeReport(std::string_view method, const PluginArguments& arguments)
{
    auto found = Reports.find(method);
    if (found == Reports.end())
        return false;
    auto& report = found->second;
    Json line = Json::object();
    if (!report.name.empty())
        line["report"] = report.name;
    if (report.isOfCampaign) {
        auto type = PluginReference::To<CampaignType>(arguments.at(0), method);
        auto asked = LastAsked(type);
        // Null if no campaign of this type was asked for in this session.
        line["campaign"] = asked ? Json(asked->campaign) : Json();
        if (report.isShowing)
            CountShowing(type);
    }
    // The flag adds one to the index where the campaign's type comes first. For null and for empty
    // lists or objects empty() is true, but not for an empty text, hence the second test. Zero and
    // false are written.
    for (std::size_t i = 0; i < report.arguments.size(); ++i)
        if (auto value = ToJson(arguments.at(i + report.isOfCampaign)); !value.empty() && value != "")
            line[std::string(report.arguments[i])] = value;
    bool isState = method.starts_with("set");
    // The line is remembered for its method: setGameLevel with 5 twice is written once, and again
    // after a change.
    if (isState && std::exchange(_told[std::string(method)], line) == line)
        return true; // no news
    Write(line);
    // Subscriptions are logged, but don't enter the list of purchases.
    if (method == "trackInApp" || method == "trackExternalInApp")
        NotePurchase(Text(arguments, 0));
    if (method == "trackFreeBonusGranted")
        NotePresent(Text(arguments, 0));
    return true;
}

bool LocalPlugin::TakeProperty(std::string_view method, const PluginArguments& arguments)
{
    // Only a property that exists already can be set.
    auto property = method.starts_with("set") ? _properties.find(method.substr(3)) : _properties.end();
    if (property == _properties.end())
        return false;
    property->second = arguments.at(0);
    // The callback carries no value, so the game has to ask for it; it is stored by then. It goes
    // out even if the value is the same as before.
    if (auto callback = StatusCallbacks.find(property->first); callback != StatusCallbacks.end())
        CallBack(callback->second, "onChange");
    return true;
}

PluginValue LocalPlugin::ProductsOf(bool subscriptions) const
{
    Json list = Json::array();
    std::vector<std::string> known;
    for (auto& campaign : _catalogue->Campaigns())
        for (auto& product : campaign.products.value) {
            bool isWanted = subscriptions ? product.productType == ProductType::Subscription
                                          : product.productType == ProductType::Consumable ||
                                                product.productType == ProductType::NonConsumable;
            // The first product of an id wins, and as campaigns of the data folder come first,
            // theirs goes before the game's. Products of other types appear in neither list.
            if (!isWanted || std::ranges::find(known, product.productId) != known.end())
                continue;
            known.push_back(product.productId);
            list.push_back(AsJson(product));
        }
    return JsonText(list);
}

PluginValue LocalPlugin::GetProducts(const PluginArguments&) { return ProductsOf(false); }
PluginValue LocalPlugin::GetSubscriptions(const PluginArguments&) { return ProductsOf(true); }

PluginValue LocalPlugin::GetSyncTime(const PluginArguments&)
{
    auto ahead = LocalServer::TimeAhead();
    if (!ahead || !_lastSync)
        return {};
    auto device = UnixTimestamp::ToUnixMilliseconds(*_lastSync);
    // The lead is in seconds: with 1.5 the remote time is 1500 milliseconds after the device's.
    return LocalObject::ToValue(
        {{"localTimeMillis", device}, {"remoteTimeMillis", device + static_cast<std::int64_t>(*ahead * 1000)}});
}

void LocalPlugin::NotePurchase(const std::string& productId)
{
    auto purchases = Purchases();
    // Asked before the product is added, since only the first purchase turns the status from
    // NEVER_PURCHASED to PURCHASED.
    bool isFirst = purchases.empty();
    if (std::ranges::find(purchases, Json(productId)) != purchases.end())
        return;
    purchases.push_back(productId);
    // Stored before the callbacks are posted, so that hasProcessedPurchase already knows the
    // product when the game asks in answer.
    Preferences::SetText(PurchasesKey, JsonText(purchases));
    CallBack("callbacks.OnPurchasedProductsChangeCallback", "onChange");
    if (isFirst)
        CallBack("callbacks.OnInAppStatusChangeCallback", "onChange");
}

// It was in the campaign that was asked for last, of those that have one of this name. A campaign that has nothing left
// ends, and its offer with it.
void LocalPlugin::NotePresent(const std::string& productId)
{
    auto hasIt = [&](const Showing& asked) {
        auto campaign = _catalogue->FindCampaign(asked.campaign);
        return campaign && std::ranges::find(campaign->products.value, productId, &LocalProduct::productId) !=
                               campaign->products.value.end();
    };
    auto asked = std::ranges::find_if(_asked | std::views::reverse, hasIt);
    // A campaign that may give its presents again is left as it is.
    if (asked == _asked.rend() || !_catalogue->FindCampaign(asked->campaign)->GivesOnce())
        return;
    auto before = _catalogue->Campaigns();
    _catalogue->NoteTaken(asked->campaign, productId);
    // Looked up afresh, because NoteTaken may have changed the list. The offer is completed before
    // the refresh, which then finds it gone from both states and tells nothing more of it.
    if (auto left = _catalogue->FindCampaign(asked->campaign); left && left->products.value.empty())
        CompleteOffer({asked->campaign});
    RefreshOffers(true); // the files were read again
    TellCampaignUpdates(before);
}

PluginValue LocalPlugin::HasProcessedPurchase(const PluginArguments& arguments)
{
    auto purchases = Purchases();
    return std::ranges::find(purchases, Json(Text(arguments, 0))) != purchases.end();
}

PluginValue LocalPlugin::GetInAppStatus(const PluginArguments&)
{
    // Worked out from the stored list at each call, so it lasts from one start of the game to the
    // next.
    return Constant("", Purchases().empty() ? "NEVER_PURCHASED" : "PURCHASED");
}

} // namespace Corvanne::Orbisk
