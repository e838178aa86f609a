/*
 * Turns registered reminders into dated notifications and keeps the platform's schedule in step
 * with the player's coming and going. _registered holds the templates and _pending the dated
 * notifications; a template's Planned ids connect the two, so that TakeBack can withdraw what Plan
 * added. FollowFocus drives both directions: leaving plans the flexible reminders, hands over the
 * queue and saves, while returning rebuilds _pending and plans the daily reminders anew. In Queue
 * mode the platform hears of a notification only at leaving; otherwise ScheduleNotification passes
 * it on at once.
 */
#include "Core/Outside/Notifications/NotificationService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/Consent/Gdpr.hpp"
#include "Core/Outside/Consent/UsercentricsConsent.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

using Utilities::DateTime;
using Utilities::TimeSpan;
using enum NotificationAccessState;
using enum OperatingMode;

namespace {

// Whatever is due before the player has really left would only disturb.
constexpr int LeadSeconds = 2;

DateTime Now() { return Time::UtcNow(); }

} // namespace

NotificationService::NotificationService() : _serializer(Application::DataFolder() / "notifications.bin") {}

Task<> NotificationService::InitializeAsync(std::stop_token)
{
    AddDisposer(_platform->OnNotificationReceived().Subscribe([this](auto& received) { OnReceived(received); }));
    AddDisposer(_history->OnModuleLoaded().Subscribe([this](auto&&...) { PlanDaily(); }));
    // As the start of a run, this fills _pending from the saved file and raises _lastId above the
    // ids found there, before new reminders are given ids.
    OnForegrounding(true);
    auto& access = _profile->NotificationAccessGranted;
    if (!_platform->MustRequestAccess())
        access = Granted;
    else if (access != NotAsked)
        FollowSystemSettings();
    else if (_config->RequestOnStart)
        co_await RequestAccess();
    // Focus is followed only from here on, so focus changes during the permission request above
    // don't count as leaving or returning.
    AddDisposer(Application::Focus().SubscribeChanges([this](bool) { FollowFocus(); }));
    AddDisposer(Application::Paused().SubscribeChanges([this](bool) { FollowFocus(); }));
}

// ---- Permission

bool NotificationService::IsAllowed() const { return _profile->NotificationAccessGranted == Granted; }

// There the player may have allowed them, or not any more.
void NotificationService::FollowSystemSettings()
{
    // NotAsked tells nothing about the player's choice, so it must not overwrite an answer that
    // the profile already holds.
    if (auto present = _platform->GetCurrentAccessState(); present != NotAsked)
        _profile->NotificationAccessGranted = present;
}

Task<> NotificationService::RequestAccess()
{
    co_await _systemView->ShowBackground();
    co_await NextFrame();
    _profile->NotificationAccessGranted = co_await _platform->RequestAccess();
    _analytics->LogEvent(
        NotificationPermissionEvent(IsAllowed() ? PermissionAnswer::Allowed : PermissionAnswer::NotAllowed));
}

Task<NotificationAccessState> NotificationService::RequestNotificationManual()
{
    if (_profile->NotificationAccessGranted == NotAsked)
        co_await RequestAccess();
    // This runs even if no question was asked just now, because RequestAccess shows the background
    // and leaves it up.
    co_await _systemView->HideBackground();
    co_return _profile->NotificationAccessGranted;
}

// ---- What there is to say

int NotificationService::RegisterSimpleNotification(const NotificationText& text, TimeSpan timeOfDay,
                                                    Condition condition, Action onScheduled)
{
    // Only the template is stored here. PlanDaily gives it dates when a module is loaded or when
    // the player returns.
    _registered.push_back(Prepare(text, timeOfDay, true, std::move(condition), std::move(onScheduled)));
    return _lastRegistration;
}

int NotificationService::RegisterFlexibleNotification(const NotificationText& text, TimeSpan delay, Condition condition,
                                                      Action onScheduled)
{
    _registered.push_back(Prepare(text, delay, false, std::move(condition), std::move(onScheduled)));
    return _lastRegistration;
}

int NotificationService::RegisterImmediateNotification(const NotificationText& text, TimeSpan delay,
                                                       Condition condition, Action onScheduled)
{
    // One reading of the clock serves both the day and the time. The template is local and never
    // enters _registered, so TakeBack doesn't reach this reminder at the next return.
    auto now = Now();
    auto registered = Prepare(text, delay, false, std::move(condition), std::move(onScheduled));
    Plan(registered, now.ToLocal(), now + delay);
    return _lastRegistration;
}

NotificationService::Registered NotificationService::Prepare(const NotificationText& text, TimeSpan time, bool isDaily,
                                                             Condition condition, Action onScheduled)
{
    // The texts are translated now, at registration, and each dated copy carries them as they are.
    // The fixed badge number also matters to HandOverQueue, which counts badges only if no pending
    // notification has one.
    GameNotification notification{.Title = _localizer->TranslateOrKeep(text.TitleKey),
                                  .Body = _localizer->TranslateOrKeep(text.BodyKey),
                                  .Intent = NotificationIntent{NotificationIntent::Local, text.Data}.ToText(),
                                  .Group = DefaultChannelId,
                                  .BadgeNumber = 1};
    return {++_lastRegistration, std::move(notification), time, isDaily, std::move(condition), std::move(onScheduled)};
}

void NotificationService::UnregisterNotification(int registrationId)
{
    // The list of planned ids goes with the template, so later calls of TakeBack no longer
    // withdraw its reminders.
    std::erase_if(_registered, [=](auto& registered) { return registered.Id == registrationId; });
}

void NotificationService::ClearRegisteredNotifications()
{
    CancelAllNotifications();
    _registered.clear();
}

// ---- Single notifications

const PendingNotification& NotificationService::ScheduleNotification(GameNotification notification, bool reschedule)
{
    // Ids of the device could be the same as those of notifications that it doesn't know yet.
    if (!notification.Id)
        notification.Id = ++_lastId;
    notification.Scheduled = false;
    // In Queue mode the notification just waits in _pending for HandOverQueue. A time already past
    // is never passed on here, yet the entry is still added.
    if (!Is(Queue) && notification.DeliveryTime > Now())
        _platform->ScheduleNotification(notification);
    // The reference points into a vector and holds only until _pending changes next. Plan
    // therefore copies the id out at once.
    return _pending.emplace_back(std::move(notification), reschedule);
}

void NotificationService::CancelNotification(int id)
{
    _platform->CancelNotification(id);
    auto pending = std::ranges::find(_pending, id, [](auto& entry) { return entry.Notification.Id; });
    if (pending != _pending.end())
        _pending.erase(pending);
}

void NotificationService::CancelAllNotifications()
{
    _platform->CancelAllScheduledNotifications();
    _pending.clear();
}

void NotificationService::OnReceived(const GameNotification& notification)
{
    // Only a notification still pending and shown during play is announced. It is moved out and
    // erased before publishing, so listeners may schedule or cancel without touching the entry
    // they were given.
    auto pending = std::ranges::find(_pending, notification.Id, [](auto& entry) { return entry.Notification.Id; });
    if (!_inForeground || pending == _pending.end())
        return;
    auto delivered = std::move(*pending);
    _pending.erase(pending);
    _delivered.Publish(delivered);
}

void NotificationService::Tick()
{
    // Outside Queue mode nothing expires here; past entries stay until OnForegrounding rebuilds
    // the list.
    if (_pending.empty() || !Is(Queue))
        return;
    std::vector<PendingNotification> expired;
    std::erase_if(_pending, [&, now = Now()](auto& pending) {
        bool isPast = pending.Notification.DeliveryTime < now;
        if (isPast)
            expired.push_back(std::move(pending));
        return isPast;
    });
    // Publishing waits until the erasing is done, since a listener may change _pending.
    for (auto& notification : expired)
        _expired.Publish(notification);
}

// ---- Coming and going

void NotificationService::FollowFocus()
{
    // Focus and pause can both report the same departure. Combining them and comparing with the
    // last state makes one leaving out of, say, lost focus followed by a pause.
    bool inForeground = Application::Focus() && !Application::Paused();
    if (std::exchange(_inForeground, inForeground) == inForeground)
        return;
    if (inForeground) {
        if (IsAllowed()) {
            OnForegrounding(false);
            PlanDaily();
        }
        _focusChanged.Publish(true);
    } else {
        // Listeners hear of leaving first, because OnBackgrounding then plans from _registered and
        // includes the flexible reminders they add. A daily one added here waits for the next
        // PlanDaily.
        _focusChanged.Publish(false);
        if (IsAllowed())
            OnBackgrounding();
    }
}

void NotificationService::OnForegrounding(bool isStart)
{
    LogOpening();
    DismissAllNotifications();
    if (isStart || Is(ClearOnForegrounding))
        _platform->CancelAllScheduledNotifications();
    // Kept copies from _pending, so it has to run before the list is cleared. At the start the
    // list has nothing from the previous run, and the file takes its place.
    auto kept = isStart ? ReadSaved() : Kept();
    _pending.clear();
    for (auto& notification : kept) {
        // Past notifications count too, although they are dropped next. With kept ids 3 and 7, the
        // next new one gets 8 and can't collide with either.
        _lastId = std::max(_lastId, notification.Id.value_or(0));
        if (notification.DeliveryTime <= Now())
            continue;
        // The flag is set again so that the notification also survives the next clearing.
        if (Is(ClearOnForegrounding))
            ScheduleNotification(std::move(notification), true);
        else
            _pending.emplace_back(std::move(notification));
    }
    // Daily and flexible reminders are both withdrawn. On a return, FollowFocus calls PlanDaily
    // right afterwards; the flexible ones wait for the next leaving.
    for (auto& registered : _registered)
        TakeBack(registered);
}

// The platform names the last one at every return.
void NotificationService::LogOpening()
{
    auto last = _platform->GetLastNotification();
    if (last && last != _loggedOpening)
        if (auto intent = NotificationIntent::Parse(last->Intent); intent.Type == NotificationIntent::Local)
            _analytics->LogEvent(NotificationOpenedEvent(NotificationSource::Local, intent.Data));
    // An empty answer is remembered too, so the same notification counts as a new opening if it
    // appears again after a return without one.
    _loggedOpening = std::move(last);
}

void NotificationService::OnBackgrounding()
{
    // The order matters: flexible reminders must be in _pending before the queue is handed over,
    // and Save comes last because Kept takes only entries marked as scheduled.
    PlanFlexible();
    if (Is(Queue))
        HandOverQueue();
    Save();
}

void NotificationService::HandOverQueue()
{
    // For a player who leaves at 12:00:00, a waiting entry due at 12:00:01 is dropped without an
    // expiry event, while one due at 12:00:02 still goes out.
    auto soon = Now().AddSeconds(LeadSeconds);
    std::erase_if(_pending, [=](auto& pending) {
        return !pending.Notification.Scheduled && pending.Notification.DeliveryTime < soon;
    });
    // A single entry with its own badge number turns counting off for the whole queue, so counted
    // and fixed numbers never mix.
    bool isCounted = _config->AutoBadge && std::ranges::none_of(_pending, [](auto& pending) {
                         return pending.Notification.BadgeNumber.has_value();
                     });
    // Badges are given out in this order, so they must rise with the delivery time; the id settles
    // equal times.
    std::ranges::sort(_pending, {}, [](auto& pending) {
        return std::pair(pending.Notification.DeliveryTime, pending.Notification.Id);
    });
    // Three waiting entries get badges 1, 2 and 3. Each number is removed again after the
    // handover, or the next leaving would take it for a fixed one and stop counting.
    for (int badge = 0; auto& [notification, reschedule] : _pending) {
        if (notification.Scheduled)
            continue;
        if (isCounted)
            notification.BadgeNumber = ++badge;
        _platform->ScheduleNotification(notification);
        if (isCounted)
            notification.BadgeNumber.reset();
    }
}

// ---- What stays when the player returns, even in another run

std::vector<GameNotification> NotificationService::Kept() const
{
    std::vector<GameNotification> kept;
    for (auto& [notification, reschedule] : _pending) {
        // Without ClearOnForegrounding every scheduled entry is kept. With it, none is, unless
        // RescheduleAfterClearing is set as well and the entry asked for it.
        bool isKept = !Is(ClearOnForegrounding) || (Is(RescheduleAfterClearing) && reschedule);
        if (notification.Scheduled && isKept)
            kept.push_back(notification);
    }
    return kept;
}

std::vector<GameNotification> NotificationService::ReadSaved() const
{
    // In this mode Kept returns nothing, so there is nothing to restore.
    if (Is(ClearOnForegrounding) && !Is(RescheduleAfterClearing))
        return {};
    try {
        return _serializer.Deserialize().value_or(std::vector<GameNotification>());
    } catch (...) {
        LogException(std::current_exception());
        return {};
    }
}

void NotificationService::Save()
{
    // An empty list is written as well, so that reminders of an earlier leaving don't come back.
    // Of several failures in a row only the first is logged; a success arms the log again.
    try {
        _serializer.Serialize(Kept());
        _hasSaveFailed = false;
    } catch (...) {
        if (!std::exchange(_hasSaveFailed, true))
            LogException(std::current_exception());
    }
}

// ---- From what was registered to what is planned

void NotificationService::PlanDaily()
{
    // The last day is included: with one month, 5 March plans up to 5 April, which makes 32 days.
    auto today = Now().ToLocal().Date(), end = today.AddMonths(_config->MonthCountToSchedule);
    for (auto& registered : _registered) {
        if (!registered.IsDaily)
            continue;
        // This runs after each module load and each return, so the earlier dates must go first or
        // every reminder would be doubled.
        TakeBack(registered);
        // The time of day is added to the local date before the conversion to UTC, so 9 hours
        // means 09:00 on the player's clock.
        for (auto day = today; day <= end; day = day.AddDays(1))
            Plan(registered, day, (day + registered.Time).ToUtc());
    }
}

void NotificationService::PlanFlexible()
{
    // Nothing is taken back here, since OnForegrounding withdrew the previous ones when the player
    // returned.
    for (auto& registered : _registered)
        if (!registered.IsDaily)
            Plan(registered, Now().ToLocal(), Now() + registered.Time);
}

// A condition or an action that fails costs one reminder, not those after it.
void NotificationService::Plan(Registered& registered, DateTime day, DateTime time)
{
    try {
        // The condition is asked only while the time is still ahead. The template is copied
        // without an id, so each date gets its own, and that id is noted for TakeBack.
        if (time > Now() && (!registered.IsWanted || registered.IsWanted(day))) {
            auto notification = registered.Notification;
            notification.DeliveryTime = time;
            registered.Planned.push_back(*ScheduleNotification(std::move(notification)).Notification.Id);
        }
        // This also runs when the time has passed or the condition refused, and for a daily
        // reminder once per day planned. A condition that throws skips it.
        if (registered.OnScheduled)
            registered.OnScheduled();
    } catch (...) {
        LogException(std::current_exception());
    }
}

void NotificationService::TakeBack(Registered& registered)
{
    // The list is emptied before cancelling, so a second call finds nothing left to withdraw.
    for (auto id : std::exchange(registered.Planned, {}))
        CancelNotification(id);
}

} // namespace Corvanne::Core
