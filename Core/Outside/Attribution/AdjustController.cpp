/*
 * Starts the Adjust SDK and tells it the milestones that the player reaches. Counters come through
 * Bind to TrackEvent, which asks IsDue, sends the event's token and notes it in the profile, so
 * that a milestone isn't told again after a restart. What the SDK tells comes back through
 * subscriptions into properties, and an attribution also starts the handing over of the push
 * token.
 */
#include "Core/Outside/Attribution/AdjustController.hpp"

#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Utilities/ExponentialBackoff.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using enum MilestoneCounter;

// ---- Start

Task<> AdjustController::InitializeAsync(std::stop_token)
{
    // BindMilestones can track events at once, so the SDK has to be started before it.
    if (Application::Platform() != PlatformKind::Other)
        StartSdk();
    BindMilestones();
    return FinishedTask();
}

void AdjustController::StartSdk()
{
    // Subscribed before Start, so nothing that the SDK tells while it starts is missed.
    AddDisposer(_adjust->OnSession().Subscribe([this](auto& id) { _adId = id; }));
    AddDisposer(_adjust->OnDeeplink().Subscribe([this](auto& link) { _deeplink = link; }));
    AddDisposer(_adjust->OnAttribution().Subscribe([this](auto& info) { OnAttribution(info); }));
    bool isPhone = Application::Platform() == PlatformKind::IPhone;
    _adjust->Start({.AppToken = isPhone ? _config->AdjustAppIOS : _config->AdjustAppGPS,
                    .IsProduction = BuildInfo::Environment() == Environment::Production,
                    .IsVerbose = BuildInfo::Type() == BuildType::Development,
                    .MayReadAdvertisingId = _profile->Gdpr == GdprState::Applied,
                    .ClientId = _userInfo->Id()});
    // An attribution that the SDK already has is handled like one that arrives later.
    if (auto info = _adjust->Attribution())
        OnAttribution(*info);
    AddDisposer(_network->Reachability().Subscribe(
        [this](NetworkState state) { _adjust->SetOffline(state == NetworkState::NotReachable); }));
}

void AdjustController::BindMilestones()
{
    auto number = [](const int& value) { return value; };
    if (Application::Platform() == PlatformKind::IPhone)
        AddDisposer(_profile->Att.Subscribe([this](AttState state) {
            // The tracking families hold the single value 0, so 0 meets them straight away, and
            // the note in the profile keeps each to one telling.
            for (auto event : _config->MilestonesOf(state == AttState::Authorized ? TrackingAllowed : TrackingRefused))
                TrackEvent(*event, 0);
        }));
    if (_profile->AdjustSupportNewEvents) {
        if (auto session = _userInfo->Session()) {
            // Bind hears only of changes, so the session that is already running is tested here.
            for (auto event : _config->MilestonesOf(Session))
                TrackEvent(*event, *session);
            Bind<int>(*session, Session, number);
        }
        // Whole minutes: 150.5 seconds give 150 / 60 = 2.
        Bind<float>(_profile->TotalPlayTime, PlayTime, [](float seconds) { return static_cast<int>(seconds) / 60; });
        // Takes both counters from the profile, whichever of them changed: 3 rewarded videos and 2
        // others make 5.
        auto sum = [this](int) { return _profile->RewardedVideoCounter + _profile->InterVideoCounter; };
        Bind<int>(_profile->RewardedVideoCounter, AdImpressions, sum);
        Bind<int>(_profile->InterVideoCounter, AdImpressions, sum);
    }
    Bind<int>(_profile->PurchasesCounter, Purchases, number);
    Bind<int>(_profile->RewardedVideoCounter, RewardedVideos, number);
    Bind<int>(_profile->InterVideoCounter, InterVideos, number);
    // Cents: 0.5 dollars give 50, which meets the milestone of 50.
    if (_config->EnableLTVTracking && _analyticsProfile->IsLTVTrackingSupported)
        Bind<double>(_profile->LTV, LifetimeValue, [](double dollars) { return static_cast<int>(dollars * 100); });
}

// The time played changes in every frame, but its minutes seldom do.
template <class T>
void AdjustController::Bind(const Property<T>& property, MilestoneCounter counter, std::function<int(const T&)> value)
{
    // Pointers into the config's array, kept by the subscription, so the config has to outlive it.
    auto events = _config->MilestonesOf(counter);
    // Milestones with a token for neither platform are left out, and a counter with none left
    // isn't watched at all.
    std::erase_if(events, [](auto event) { return event->TokenAndroid.empty() && event->TokenIOS.empty(); });
    if (events.empty())
        return;
    AddDisposer(property.SubscribeChanges([this, events = std::move(events), value = std::move(value),
                                           last = std::optional<int>()](const T& changed) mutable {
        int present = value(changed);
        // The first change gets through, since last is empty. After that, if 61 seconds gave 1, 62
        // give 1 again and stop here.
        if (std::exchange(last, present) == present)
            return;
        for (auto event : events)
            TrackEvent(*event, present);
    }));
}

// ---- Milestones

void AdjustController::TrackEvent(Event& event, int value)
{
    auto& token = event.GetToken();
    if (token.empty())
        return;
    // IsDue goes by the type, which the old forms may still have to set.
    event.Renew();
    if (!IsDue(event, value))
        return;
    if (Application::Platform() != PlatformKind::Other)
        _adjust->TrackEvent(token);
    LogIf(_config->EnableAdjustLogging, fmt::format("The milestone {} was reached with {}", event.Id, value));
    if (event.Type == EventType::Repeatable)
        _profile->AdjustRepeatableEventsSent[event.Id] = value;
    else
        _profile->AdjustUniqueEventsSent.insert(event.Id);
    _profile->Save();
}

bool AdjustController::IsDue(const Event& event, int value) const
{
    if (event.Day0 && (Utilities::DateTime(Time::UtcNow()) - _profile->FirstOpen).TotalDays() > 1)
        return false;
    if (event.Type == EventType::Repeatable) {
        auto& sent = _profile->AdjustRepeatableEventsSent;
        auto last = sent.find(event.Id);
        // With a desired value of 5, the milestone is due at 5, 10 and 15; once 10 is noted, 10 or
        // less isn't due again. The test for at least 1 stands before % to keep it from dividing
        // by 0.
        return value > (last == sent.end() ? 0 : last->second) && event.DesiredValue >= 1 &&
               value % event.DesiredValue == 0;
    }
    // Concrete needs the exact value, so a counter that leaps from 4 to 6 passes 5 by; Threshold
    // takes 6 as well.
    bool isThere = event.Type == EventType::Concrete ? value == event.DesiredValue : value >= event.DesiredValue;
    return isThere && !_profile->AdjustUniqueEventsSent.contains(event.Id);
}

void AdjustController::ResetEvent(Event& event)
{
    // The type decides which record holds the id.
    event.Renew();
    if (event.Type == EventType::Repeatable)
        _profile->AdjustRepeatableEventsSent.erase(event.Id);
    else
        _profile->AdjustUniqueEventsSent.erase(event.Id);
}

// ---- What the SDK tells

void AdjustController::OnAttribution(const Core::AttributionInfo& info)
{
    _attributionInfo = std::make_shared<const Core::AttributionInfo>(info);
    Detach(HandOverPushToken());
}

// So that the service can see when the game is removed.
Task<> AdjustController::HandOverPushToken()
{
    auto token = Disposers().Token();
    if (Application::Platform() == PlatformKind::IPhone)
        co_await WaitForValue<NotificationAccessState>(
            _profile->NotificationAccessGranted, [](auto& state) { return state == NotificationAccessState::Granted; },
            token);
    co_await WaitForValue<NetworkState>(
        _network->Reachability(), [](auto& state) { return state == NetworkState::Reachable; }, token);
    constexpr std::uint32_t mostTries = 10;
    for (Utilities::ExponentialBackoff backoff; IsReady(State()) && backoff.Retries() <= mostTries;) {
        if (_firebase->DependencyStatus() == FirebaseStatus::Available) {
            // A std::runtime_error is logged and leads to another try. co_await isn't allowed in a
            // catch block, so the delay comes after it.
            try {
                auto address = co_await WaitFor(_firebaseSdk->MessagingToken(), token);
                co_return _adjust->SetPushToken(address);
            } catch (const std::runtime_error& failure) {
                Log(failure.what());
            }
        }
        co_await Delay(backoff.NextDelay() / 1000.0, token, DelayKind::Unscaled);
    }
}

} // namespace Corvanne::Core
