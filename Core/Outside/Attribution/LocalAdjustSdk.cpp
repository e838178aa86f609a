/*
 * Writes what it is told to the sent log and answers a start with a session, an attribution and a
 * link, as far as there are any. A refusal is kept in the preferences and checked by every call
 * but SetConsent; while it holds, nothing else is written, and a start waits in _waiting until
 * consent is given.
 */
#include "Core/Outside/Attribution/LocalAdjustSdk.hpp"

#include "Core/Outside/OutsideServices.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Adjust[] = "Adjust";
constexpr char RefusedKey[] = "Adjust.Refused";

bool IsRefused() { return Preferences::GetBool(RefusedKey); }

void Tell(const Utilities::Json& details)
{
    if (!IsRefused())
        SentLog::Write(Adjust, details);
}

} // namespace

void LocalAdjustSdk::SetConsent(bool isGiven, bool isInEea)
{
    auto flag = [](bool on) { return on ? "1" : "0"; };
    // Goes straight to the log and not through Tell, so that a refusal is written, too. A refusal
    // inside the EEA gives eea "1", both ad flags "0" and npa "1".
    SentLog::Write(Adjust, {{"google_dma",
                             {{"eea", flag(isInEea)},
                              {"ad_personalization", flag(isGiven)},
                              {"ad_user_data", flag(isGiven)},
                              {"npa", flag(!isGiven)}}},
                            {"measurement_consent", isGiven}});
    // Must be stored before the waiting start is resumed: Start asks IsRefused again and would
    // otherwise only put the settings back.
    Preferences::SetBool(RefusedKey, !isGiven);
    if (isGiven && _waiting)
        Start(*std::exchange(_waiting, {}));
}

void LocalAdjustSdk::Start(const AdjustSettings& settings)
{
    if (IsRefused()) {
        _waiting = settings;
        return;
    }
    Tell({{"start",
           {{"environment", settings.IsProduction ? "production" : "sandbox"},
            {"advertising_id", settings.MayReadAdvertisingId},
            {"client_id", settings.ClientId}}}});
    // A service listed as failing has its start logged but gives no answer.
    if (_services->Failing.contains(Adjust))
        return;
    // The weak pointer lets the posted answer find the object gone and do nothing; once locked, it
    // stays alive throughout Answer.
    MainThread::Post([weak = weak_from_this()] {
        if (auto self = std::static_pointer_cast<LocalAdjustSdk>(weak.lock()))
            self->Answer();
    });
}

void LocalAdjustSdk::Answer()
{
    _session.Publish(Application::DeviceId());
    if (_services->Attribution)
        _attribution.Publish(*_services->Attribution);
    if (std::string link = Application::Link(); !link.empty())
        _deeplink.Publish(link);
}

void LocalAdjustSdk::SetOffline(bool isOffline) { Tell({{"offline", isOffline}}); }
void LocalAdjustSdk::SetPushToken(const std::string& token) { Tell({{"push_token", token}}); }

void LocalAdjustSdk::TrackEvent(const std::string& token, const Utilities::NamedValues& params)
{
    if (!IsRefused())
        SentLog::WriteEvent(Adjust, token, params);
}

void LocalAdjustSdk::TrackAdRevenue(const AdjustRevenue& revenue)
{
    Tell({{"ad_revenue",
           {{"source", revenue.Source},
            {"revenue", revenue.Revenue},
            {"currency", revenue.Currency},
            {"network", revenue.Network},
            {"unit", revenue.Unit},
            {"placement", revenue.Placement}}}});
}

} // namespace Corvanne::Core
