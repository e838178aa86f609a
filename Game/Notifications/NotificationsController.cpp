/*
 * Keeps the planned reminders in step with focus, unloaded modules and new configs, all of which
 * lead to Register. With focus, it clears everything and plans the daily reminders and the one for
 * a game not started. Without focus, it adds the gift and the challenge once and remembers their
 * ids in _farewells, whose emptiness tells whether that is still to be done. Conditions passed
 * along with flexible reminders read profiles and configs when they are called, not when the
 * reminder is registered.
 */
#include "Game/Notifications/NotificationsController.hpp"

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Notifications/NotificationsProfile.hpp"
#include "Game/Notifications/PimbrelNotificationConfigs.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

using Utilities::DateTime;
using Utilities::TimeSpan;
using Settings = LocalNotificationsSettings;

namespace {

// With seven days a week this makes 28 days less today, so 27 reminders for each daily kind.
constexpr int Weeks = 4;

DateTime Today() { return DateTime(Time::UtcNow()).ToLocal().Date(); }

// By the clock on the wall, however much it is put forward or back until then.
TimeSpan TimeUntil(const DateTime& reading) { return reading.ToUtc() - DateTime(Time::UtcNow()); }

// Without fractions, so that reminders come at whole seconds.
TimeSpan WholeSeconds(TimeSpan time)
{
    // Integer division drops the fraction: 90.7 seconds become 90.
    return TimeSpan(time.Ticks() / TimeSpan::TicksPerSecond * TimeSpan::TicksPerSecond);
}

} // namespace

Task<> NotificationsController::InitializeAsync(std::stop_token)
{
    AddDisposer(_notifications->OnFocusChanged().Subscribe([this](bool hasFocus) { OnFocus(hasFocus); }));
    AddDisposer(_history->OnModuleUnloaded().Subscribe([this](auto&&...) { Register(); }));
    AddDisposer(_configs->OnLocalsUpdated().Subscribe([this] { Register(); }));
    Register();
    return FinishedTask();
}

// A campaign that runs takes the focus itself: a shop, an advertisement.
void NotificationsController::OnFocus(bool hasFocus)
{
    // Leaving before _hasFocus changes makes the switch invisible to Register as well, so an
    // advertisement neither plans the farewell reminders nor clears the daily ones.
    if (_quellon->AnyCampaignInProgress())
        return;
    _hasFocus = hasFocus;
    // They are still there if the player has come back to such a campaign, and their time counts from now.
    if (!hasFocus)
        for (int id : std::exchange(_farewells, {}))
            _notifications->UnregisterNotification(id);
    // The exchange above has emptied _farewells, so a loss of focus gets through the check in
    // Register and plans both reminders afresh.
    Register();
}

void NotificationsController::Register()
{
    if (!_hasFocus) {
        // A module unloaded or a config updated in the background also leads here; without this
        // check each would register the gift and the challenge again.
        if (_farewells.empty()) {
            RegisterGift();
            RegisterChallenge();
        }
        return;
    }
    auto& locals = _configs->LocalNotifications;
    _notifications->ClearRegisteredNotifications();
    // The ids died with the clearing above. Keeping them would block the next farewell reminders.
    _farewells.clear();
    RegisterDaily(Settings::Morning, locals.Morning.Time);
    RegisterDaily(Settings::Evening, locals.Evening.Time);
    _notifications->RegisterFlexibleNotification(AnyText(Settings::NotStarted),
                                                 TimeSpan::FromSeconds(locals.NotStarted.Timeout),
                                                 [this](DateTime) { return _profile->IsNotStartedDaily(); });
}

// Every day but today; each day of the week has its text.
void NotificationsController::RegisterDaily(const NotificationData& data, std::optional<TimeSpan> time)
{
    if (!time)
        return;
    // Only hours and minutes count; seconds in the configured time are dropped.
    auto minutes = TimeSpan::FromMinutes(time->Hours() * 60 + time->Minutes());
    for (int day = 0; day < 7; ++day) {
        // Drawn once for each weekday, outside the loop over weeks, so the days 3, 10, 17 and 24
        // from now share a text.
        auto text = AnyText(data);
        for (int week = 0; week < Weeks; ++week)
            if (int days = day + week * 7; days > 0)
                _notifications->RegisterImmediateNotification(text, TimeUntil(Today().AddDays(days) + minutes));
    }
}

void NotificationsController::RegisterGift()
{
    if (!_progressConfig->DailyGiftEnabled)
        return;
    // A gift that is still to come is announced when it becomes available. One that waits already
    // would give a time of zero or less, so the configured delay replaces it, 30 seconds by
    // default.
    auto wait = _common->DailyGiftAvailabilityDate.Value() - DateTime(Time::UtcNow());
    if (wait <= TimeSpan())
        wait = TimeSpan::FromSeconds(_configs->LocalNotifications.DailyGift.Time);
    _farewells.push_back(
        _notifications->RegisterFlexibleNotification(AnyText(Settings::Gift), WholeSeconds(wait), [this](DateTime) {
            return _configs->LocalNotifications.DailyGift.Enabled;
        }));
}

void NotificationsController::RegisterChallenge()
{
    // Tomorrow at 12:39 local time.
    auto tomorrow = Today().AddDays(1) + TimeSpan::FromMinutes(12 * 60 + 39);
    _farewells.push_back(_notifications->RegisterFlexibleNotification(
        AnyText(Settings::Challenge), WholeSeconds(TimeUntil(tomorrow)), [this](DateTime) {
            // Without a level lock the challenge is open to everybody; with one, the total of
            // passed levels has to reach the lock count.
            bool isOpen =
                !_challengeConfig->LevelLock || _progress->LevelPassedTotal() >= _challengeConfig->LevelLockCount;
            return _configs->LocalNotifications.DailyChallenge.Enabled && !_panels->DailyChallengePanel.IsEmpty() &&
                   isOpen;
        }));
}

Core::NotificationText NotificationsController::AnyText(const NotificationData& data)
{
    // Texts count from 1, so the range is shifted by one: with two texts the bounds are 1 and 3,
    // for a draw of 1 or 2.
    return data.Text(_random.Next(1, data.Count + 1));
}

} // namespace Corvanne::Pimbrel
