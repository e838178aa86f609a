#pragma once

#include "CampaignSdk/Internal/PluginCallback.hpp"
#include "CampaignSdk/LocalServer/CallbackThread.hpp"
#include "CampaignSdk/LocalServer/LocalCatalogue.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Utilities/DateTime.hpp"

#include <map>
#include <mutex>
#include <optional>

namespace Corvanne::Orbisk {

// Stands in for the makers' plug-in and the campaign server behind it. It decides by files that anybody may edit (see
// LocalCatalogue), writes what it is told into the log of what leaves the game, and calls back on a thread of its own,
// as the real one does.
class LocalPlugin final : public IPlugin, public PluginObject, public std::enable_shared_from_this<LocalPlugin> {
public:
    PluginValue CallStatic(std::string_view className, std::string_view method) override;
    PluginValue Constant(std::string_view className, std::string_view name) override;
    PluginValue ApplicationContext() override { return {}; }

    // The manager's methods.
    PluginValue Call(std::string_view method, const PluginArguments& arguments) override;
    // Until every callback that is due was made.
    void WaitForCallbacks() { _callbackThread.Wait(); }

private:
    using Method = PluginValue (LocalPlugin::*)(const PluginArguments& arguments);
    static const std::map<std::string_view, Method> Methods;
    struct Showing {
        CampaignType type;
        std::string campaign;
        bool isCounted = false;
    };

    // ---- Start
    PluginValue Init(const PluginArguments& arguments);
    PluginValue Setup(const PluginArguments&);
    PluginValue Reset(const PluginArguments&);
    PluginValue Update(const PluginArguments&);
    PluginValue ResetAndForceUpdate(const PluginArguments& arguments);
    void BeginSession();
    void EveryFrame();

    // ---- Campaigns
    PluginValue ProvideCampaignFor(const PluginArguments& arguments);
    PluginValue IsCampaignAvailable(const PluginArguments& arguments);
    PluginValue SubscribeUpdates(const PluginArguments& arguments);
    PluginValue UnsubscribeUpdates(const PluginArguments& arguments);
    const LocalCampaign* CampaignAt(const std::string& spot, const Utilities::Json& parameters) const;
    bool IsOffered(const LocalCampaign& campaign, const std::string& spot, const Utilities::Json& parameters) const;
    Showing* LastAsked(CampaignType type);
    void TellCampaignUpdates(const std::vector<LocalCampaign>& before);
    void CountShowing(CampaignType type);

    // ---- Offers
    PluginValue GetActiveOffers(const PluginArguments&);
    PluginValue CompleteOffer(const PluginArguments& arguments);
    void RefreshOffers(bool tell);

    // ---- What the game tells, and asks back
    PluginValue GetProducts(const PluginArguments& arguments);
    PluginValue GetSubscriptions(const PluginArguments& arguments);
    PluginValue ProductsOf(bool subscriptions) const;
    PluginValue GetSyncTime(const PluginArguments&);
    PluginValue HasProcessedPurchase(const PluginArguments& arguments);
    PluginValue GetInAppStatus(const PluginArguments&);
    void NotePurchase(const std::string& productId);
    void NotePresent(const std::string& productId);
    bool TakeCallback(const PluginArguments& arguments);
    bool TakeReport(std::string_view method, const PluginArguments& arguments);
    bool TakeProperty(std::string_view method, const PluginArguments& arguments);
    void CallBack(const std::string& interface, std::string method, PluginArguments arguments = {});

    std::map<std::string, Utilities::Json> _told; // what it was told last by each method that tells a state
    std::recursive_mutex _mutex;                  // the callback thread asks, too
    std::optional<LocalCatalogue> _catalogue;
    std::optional<Utilities::DateTime> _lastSync;
    bool _isConfigNews = false;
    // By the names that follow "get", "is" and "set". Some are never anything.
    std::map<std::string, PluginValue, std::less<>> _properties{
        {"Initialized", false},      {"LoggingEnabled", true}, {"Environment", {}}, {"SubscriptionStatus", {}},
        {"AuthorizationStatus", {}}, {"ReferrerId", {}},       {"AdjustId", {}},    {"FirebaseAppInstanceId", {}},
        {"UserEmail", {}},           {"LastImpression", {}},   {"ContentList", {}}, {"EarliestContent", {}},
        {"LatestContent", {}}};
    std::map<std::string, std::shared_ptr<PluginCallback>> _callbacks;       // by interface
    std::map<std::string, std::shared_ptr<PluginCallback>> _updateCallbacks; // by campaign
    std::vector<Showing> _asked;                                             // aloud, the latest at the end
    std::map<std::string, int> _shown;                                       // in this session, by campaign
    std::map<std::string, Utilities::Json> _offers;                          // that stand now, by name
    Disposables _watches;
    CallbackThread _callbackThread; // the last member: it ends first
};

} // namespace Corvanne::Orbisk
