/*
 * Keeps the registered reminders and plans them on the device as the player comes and goes. Daily
 * ones are planned for months ahead, at each return and whenever a module has loaded. Flexible
 * ones are planned on leaving and taken back on return. Both go through Plan, which checks
 * permission, time and condition and keeps the platform's id, by which the reminder can be
 * cancelled later.
 */
#include "Core/Notifications/NotificationService.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Events/AppEvents.hpp"
#include "Core/App/ConsentFlow/Gdpr/Gdpr.hpp"
#include "Core/App/ConsentFlow/Usercentrics/UsercentricsConsent.hpp"
#include "Core/App/Localization/StringTableLocalizer.hpp"
#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Notifications/NotificationsConfig.hpp"
#include "Core/UI/SystemView/SystemView.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

using Utilities::DateTime;
using Utilities::TimeSpan;
using enum NotificationAccessState;

namespace {

DateTime Now() { return DateTime(Time::UtcNow()).ToLocal(); }

} // namespace

NotificationService::NotificationService() = default;
NotificationService::~NotificationService() = default;

Task<> NotificationService::InitializeAsync(std::stop_token)
{
    _platform->CancelAllScheduledNotifications(); // those of the last run
    auto& access = _profile->NotificationAccessGranted;
    if (!_platform->MustRequestAccess())
        access = Granted;
    // Asks only a player who was never asked. One who declined is not asked again, but a
    // permission given since then is taken over.
    if (access == NotAsked && _config->RequestOnStart)
        co_await RequestAccess();
    else if (access == Declined && _platform->GetCurrentAccessState() == Granted)
        access = Granted; // in the system's settings
    LogOpening();
    // Being in front depends on both focus and pause, so both lead to the same method.
    AddDisposer(Application::Focus().SubscribeChanges([this](bool) { FollowFocus(); }));
    AddDisposer(Application::Paused().SubscribeChanges([this](bool) { FollowFocus(); }));
    AddDisposer(_history->OnModuleLoaded().Subscribe([this](auto&&...) { PlanDaily(); }));
}

// ---- Permission

Task<> NotificationService::RequestAccess()
{
    co_await _systemView->ShowBackground();
    // Gives the background a frame to appear before the platform asks.
    co_await NextFrame();
    _profile->NotificationAccessGranted = co_await _platform->RequestAccess();
    bool isAllowed = _profile->NotificationAccessGranted == Granted;
    _analytics->LogEvent(
        NotificationPermissionEvent(isAllowed ? PermissionAnswer::Allowed : PermissionAnswer::NotAllowed));
}

Task<NotificationAccessState> NotificationService::RequestNotificationManual()
{
    if (_profile->NotificationAccessGranted == NotAsked)
        co_await RequestAccess();
    // RequestAccess leaves the background up. It is hidden here even if no question was needed.
    co_await _systemView->HideBackground();
    co_return _profile->NotificationAccessGranted;
}

// ---- What there is to say

void NotificationService::RegisterSimpleNotification(const NotificationText& text, TimeSpan timeOfDay,
                                                     Condition condition)
{
    // The text is translated now and keeps this language. The device learns of it at the next
    // PlanDaily.
    _registered.push_back({Translate(text), timeOfDay, true, std::move(condition)});
}

void NotificationService::RegisterFlexibleNotification(const NotificationText& text, TimeSpan delay,
                                                       Condition condition)
{
    // The delay counts from the moment the player leaves, not from this call.
    _registered.push_back({Translate(text), delay, false, std::move(condition)});
}

void NotificationService::RegisterImmediateNotification(const NotificationText& text, TimeSpan delay)
{
    auto notification = Translate(text);
    // Here the delay counts from the call. The id is not kept, so TakeBack doesn't touch this
    // reminder.
    notification.DeliveryTime = Now() + delay;
    _platform->ScheduleNotification(std::move(notification));
}

void NotificationService::ClearRegisteredNotifications()
{
    // Takes immediate reminders away too. The planned ids may go with the list, as nothing is left
    // to cancel.
    _platform->CancelAllScheduledNotifications();
    _registered.clear();
}

GameNotification NotificationService::Translate(const NotificationText& text) const
{
    return {_localizer->TranslateOrKeep(text.TitleKey), _localizer->TranslateOrKeep(text.BodyKey), text.Data};
}

// ---- Coming and going

void NotificationService::FollowFocus()
{
    bool inFront = Application::Focus() && !Application::Paused();
    // Losing focus and being paused can come one after the other. The second finds the same state
    // and ends here, so flexible reminders aren't planned twice.
    if (std::exchange(_inFront, inFront) == inFront)
        return;
    if (inFront) {
        OnReturn();
        _focusChanged.Publish(true);
    } else {
        // Told before planning, so that a flexible reminder registered by a subscriber now is
        // still planned.
        _focusChanged.Publish(false);
        PlanFlexible();
    }
}

void NotificationService::OnReturn()
{
    LogOpening();
    _platform->DismissAllDisplayedNotifications();
    TakeBack();
    PlanDaily();
}

// The platform names the last one at every return.
void NotificationService::LogOpening()
{
    auto last = _platform->GetLastNotification();
    // Compared as a whole, so two returns with the same last notification give one event.
    if (last && last != _loggedOpening)
        _analytics->LogEvent(NotificationOpenedEvent(NotificationSource::Local, last->Data));
    _loggedOpening = std::move(last);
}

void NotificationService::TakeBack()
{
    // Empties each list as it goes, so no id is cancelled a second time at the next return.
    for (auto& registered : _registered)
        for (auto id : std::exchange(registered.Planned, {}))
            _platform->CancelNotification(id);
}

void NotificationService::PlanDaily()
{
    // Both ends count: with one month, 10 March plans up to and including 10 April, 32 days.
    auto today = Now().Date(), end = Now().AddMonths(_config->MonthCountToSchedule).Date();
    for (auto& registered : _registered) {
        if (!registered.IsDaily)
            continue;
        // Needed although OnReturn has called TakeBack, because a loaded module leads here
        // directly, and each day would then be planned twice.
        for (auto id : std::exchange(registered.Planned, {}))
            _platform->CancelNotification(id);
        for (auto day = today; day <= end; day = day.AddDays(1))
            Plan(registered, day, day + registered.Time);
    }
}

void NotificationService::PlanFlexible()
{
    // Cancels nothing itself and relies on TakeBack having run at the last return. The condition
    // gets the present moment, where daily ones get the start of their day.
    for (auto& registered : _registered)
        if (!registered.IsDaily)
            Plan(registered, Now(), Now() + registered.Time);
}

// A condition that fails costs one reminder, not those after it.
void NotificationService::Plan(Registered& registered, DateTime day, DateTime time)
{
    // Also drops today's daily reminder once its hour has passed: at 10:00 one for 9:00 begins
    // tomorrow.
    if (_profile->NotificationAccessGranted != Granted || time <= Now())
        return;
    try {
        // A reminder without a condition is always wanted.
        if (registered.IsWanted && !registered.IsWanted(day))
            return;
    } catch (...) {
        return LogException(std::current_exception());
    }
    // A copy, because the registered one serves for the other days and the next planning.
    auto notification = registered.Notification;
    notification.DeliveryTime = time;
    registered.Planned.push_back(_platform->ScheduleNotification(std::move(notification)));
}

} // namespace Corvanne::Core
