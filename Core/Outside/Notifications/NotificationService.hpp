#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Notifications/DefaultSerializer.hpp"
#include "Core/Outside/Notifications/IGameNotificationsPlatform.hpp"
#include "Core/Outside/Notifications/NotificationsConfig.hpp"
#include "Engine/Container/Roles.hpp"

#include <functional>
#include <vector>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class Gdpr;
class StringTableLocalizer;
class SystemView;
class UsercentricsConsent;
struct ILocalizer;
struct IModuleHistory;

// What a reminder says, by the keys of its texts, and what is logged when the player opens the game through it.
struct NotificationText {
    std::string TitleKey, BodyKey, Data;
};

// Reminds players who are elsewhere. The game registers what there is to say; from that, reminders are planned when the
// player leaves, and taken back when the player returns. What is planned is kept in the file notifications.bin.
class NotificationService final : public Service, public ITickable {
public:
    static constexpr char DefaultChannelId[] = "game_channel0";

    // Asked exactly once for each reminder, with its day.
    using Condition = std::function<bool(Utilities::DateTime)>;
    // Called whenever the reminder was planned, or left out by its condition.
    using Action = std::function<void()>;

    NotificationService();

    // Each of these gives the id for UnregisterNotification.
    // Every day at that time, for the months to come.
    int RegisterSimpleNotification(const NotificationText& text, Utilities::TimeSpan timeOfDay,
                                   Condition condition = nullptr, Action onScheduled = nullptr);
    // That long after the player has left.
    int RegisterFlexibleNotification(const NotificationText& text, Utilities::TimeSpan delay,
                                     Condition condition = nullptr, Action onScheduled = nullptr);
    // That long from now, planned at once. It stays when the player comes and goes.
    int RegisterImmediateNotification(const NotificationText& text, Utilities::TimeSpan delay,
                                      Condition condition = nullptr, Action onScheduled = nullptr);
    // What is planned already stays.
    void UnregisterNotification(int registrationId);
    void ClearRegisteredNotifications();

    // A single one, with its own texts. It gets an id if it has none.
    const PendingNotification& ScheduleNotification(GameNotification notification, bool reschedule = false);
    void CancelNotification(int id);
    void CancelAllNotifications();
    void DismissNotification(int id) { _platform->DismissNotification(id); }
    void DismissAllNotifications() { _platform->DismissAllDisplayedNotifications(); }
    const std::vector<PendingNotification>& PendingNotifications() const { return _pending; }

    std::optional<GameNotification> GetLastNotification() const { return _platform->GetLastNotification(); }
    // Asks for the permission, if nobody has asked before.
    Task<NotificationAccessState> RequestNotificationManual();

    // True when the player has come back to the game, false when the player leaves. Whoever hears of leaving can still
    // register what is due later.
    const Subject<bool>& OnFocusChanged() const { return _focusChanged; }
    // The device has shown one although the player is in the game.
    const Subject<const PendingNotification&>& OnLocalNotificationDelivered() const { return _delivered; }
    // The time of one that waited for the player to leave has passed.
    const Subject<const PendingNotification&>& OnLocalNotificationExpired() const { return _expired; }

    void Tick() override;
    std::string LogTag() const override { return "Notifications"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    struct Registered {
        int Id;
        GameNotification Notification;
        Utilities::TimeSpan Time;
        bool IsDaily;
        Condition IsWanted;
        Action OnScheduled;
        std::vector<int> Planned{};
    };

    Registered Prepare(const NotificationText& text, Utilities::TimeSpan time, bool isDaily, Condition condition,
                       Action onScheduled);
    Task<> RequestAccess();
    void FollowSystemSettings();

    void FollowFocus();
    void OnForegrounding(bool isStart);
    void LogOpening();
    void OnBackgrounding();
    void HandOverQueue();
    std::vector<GameNotification> Kept() const;
    std::vector<GameNotification> ReadSaved() const;
    void Save();

    void PlanDaily();
    void PlanFlexible();
    void Plan(Registered& registered, Utilities::DateTime day, Utilities::DateTime time);
    void TakeBack(Registered& registered);
    void OnReceived(const GameNotification& notification);
    bool Is(OperatingMode flag) const { return HasFlagFast(_config->OperatingMode, flag); }
    bool IsAllowed() const;

    std::vector<Registered> _registered;
    std::vector<PendingNotification> _pending;
    int _lastRegistration = 0, _lastId = 0;
    DefaultSerializer _serializer;
    bool _hasSaveFailed = false; // and the log says so already
    std::optional<GameNotification> _loggedOpening;
    bool _inForeground = true;
    Subject<bool> _focusChanged;
    Subject<const PendingNotification&> _delivered, _expired;

    Need<IGameNotificationsPlatform> _platform{this};
    Need<NotificationsConfig> _config{this};
    Need<CommonProfile> _profile{this};
    Need<ILocalizer> _localizer{this};
    Need<SystemView> _systemView{this};
    Need<IModuleHistory> _history{this};
    Ready<AnalyticsService> _analytics{this};
    After<Gdpr, UsercentricsConsent, StringTableLocalizer> _after{this};
};

} // namespace Corvanne::Core
