/*
 * Writes to the sent log what the game tells Adjust, and plays the answers. Unless the service is
 * set to fail, a start is followed by a session, then an attribution if one is configured, then
 * the link the application was opened with, if any.
 */
#include "Core/Monetization/Attribution/LocalAdjustSdk.hpp"

#include "Core/App/OutsideServices.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Adjust[] = "Adjust";

} // namespace

void LocalAdjustSdk::Start(const AdjustSettings& settings)
{
    SentLog::Write(Adjust, {{"start",
                             {{"environment", settings.IsProduction ? "production" : "sandbox"},
                              {"advertising_id", settings.MayReadAdvertisingId},
                              {"client_id", settings.ClientId}}}});
    // The start is already logged here, so a failing service leaves its entry and then stays
    // silent.
    if (_services->Failing.contains(Adjust))
        return;
    // Posted, so that the answers do not come from within Start. The weak pointer allows the
    // object to go before its turn; it has to be owned by a shared_ptr, or the lock yields null
    // and no answer comes.
    MainThread::Post([weak = weak_from_this()] {
        if (auto self = std::static_pointer_cast<LocalAdjustSdk>(weak.lock()))
            self->Answer();
    });
}

void LocalAdjustSdk::Answer()
{
    _session.Publish(Application::DeviceId());
    // Without a configured attribution subscribers hear nothing, rather than get an empty one.
    if (_services->Attribution)
        _attribution.Publish(*_services->Attribution);
    if (std::string link = Application::Link(); !link.empty())
        _deeplink.Publish(link);
}

void LocalAdjustSdk::SetOffline(bool isOffline) { SentLog::Write(Adjust, {{"offline", isOffline}}); }
void LocalAdjustSdk::SetPushToken(const std::string& token) { SentLog::Write(Adjust, {{"push_token", token}}); }

void LocalAdjustSdk::TrackEvent(const std::string& token, const Utilities::NamedValues& params)
{
    // The event's token takes the place of its name in the log.
    SentLog::WriteEvent(Adjust, token, params);
}

void LocalAdjustSdk::TrackAdRevenue(const AdjustRevenue& revenue)
{
    SentLog::Write(Adjust, {{"ad_revenue",
                             {{"source", revenue.Source},
                              {"revenue", revenue.Revenue},
                              {"currency", revenue.Currency},
                              {"network", revenue.Network},
                              {"unit", revenue.Unit},
                              {"placement", revenue.Placement}}}});
}

} // namespace Corvanne::Core
