#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Notifications/IGameNotificationsPlatform.hpp"
#include "Engine/Observables/Subject.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class Gdpr;
class NotificationsConfig;
class StringTableLocalizer;
class SystemView;
class UsercentricsConsent;
struct ILocalizer;
struct IModuleHistory;

// What a reminder says, by the keys of its texts, and what is logged when the player opens the game by it.
struct NotificationText {
    std::string TitleKey, BodyKey, Data;
};

// Reminds players who are elsewhere. The game registers what there is to say; from that, reminders are planned when the
// player leaves, and taken back when the player returns.
class NotificationService final : public Service {
public:
    // Asked exactly once for each reminder, with its day.
    using Condition = std::function<bool(Utilities::DateTime)>;

    NotificationService();
    ~NotificationService() override;

    // Every day at that time, for the months to come.
    void RegisterSimpleNotification(const NotificationText& text, Utilities::TimeSpan timeOfDay,
                                    Condition condition = nullptr);
    // That long after the player has left.
    void RegisterFlexibleNotification(const NotificationText& text, Utilities::TimeSpan delay,
                                      Condition condition = nullptr);
    // That long from now, planned at once. It stays when the player comes and goes.
    void RegisterImmediateNotification(const NotificationText& text, Utilities::TimeSpan delay);
    void ClearRegisteredNotifications();

    std::optional<GameNotification> GetLastNotification() const { return _platform->GetLastNotification(); }
    // Asks for the permission, if nobody has asked before.
    Task<NotificationAccessState> RequestNotificationManual();

    // True when the player has come back to the game, false when the player leaves. Whoever hears of leaving can still
    // register what is due later.
    const Subject<bool>& OnFocusChanged() const { return _focusChanged; }

    std::string LogTag() const override { return "Notifications"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    struct Registered {
        GameNotification Notification;
        Utilities::TimeSpan Time;
        bool IsDaily = false;
        Condition IsWanted;
        std::vector<int> Planned{};
    };

    GameNotification Translate(const NotificationText& text) const;
    Task<> RequestAccess();

    void FollowFocus();
    void OnReturn();
    void LogOpening();
    void PlanDaily();
    void PlanFlexible();
    void Plan(Registered& registered, Utilities::DateTime day, Utilities::DateTime time);
    void TakeBack();

    std::vector<Registered> _registered;
    std::optional<GameNotification> _loggedOpening;
    bool _inFront = true;
    Subject<bool> _focusChanged;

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
