#pragma once

#include "Core/Outside/Notifications/IGameNotificationsPlatform.hpp"
#include "Engine/Container/Roles.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Engine/Time.hpp"

#include <map>

namespace Corvanne::Core {

// Reminds by the desktop's own notifications while the game runs and is not in front; a closed game reminds nobody. The
// file Logs/Notifications.json in the data folder always shows what is planned, in order of time.
class LocalNotificationsPlatform final : public Object, public IGameNotificationsPlatform, public IInitializable {
public:
    void Initialize() override;

    void ScheduleNotification(GameNotification& notification) override;
    void CancelNotification(int id) override;
    void CancelAllScheduledNotifications() override;
    // The desktop puts them away by itself.
    void DismissNotification(int) override {}
    void DismissAllDisplayedNotifications() override {}
    // Until the player leaves again.
    std::optional<GameNotification> GetLastNotification() const override { return _opened; }
    const Subject<const GameNotification&>& OnNotificationReceived() const override { return _received; }

    // A desktop has switches of its own.
    bool MustRequestAccess() const override { return false; }
    Task<NotificationAccessState> RequestAccess() override { return FinishedTask(NotificationAccessState::Granted); }
    NotificationAccessState GetCurrentAccessState() const override { return NotificationAccessState::Granted; }

private:
    void ShowDue();
    void WritePlan();

    std::map<int, GameNotification> _scheduled;
    std::optional<GameNotification> _opened;
    Time::UtcClock::time_point _lastLook;
    bool _hasChanged = true;
    bool _hasFailed = false; // and the log says so already
    Subject<const GameNotification&> _received;
    Disposables _subscriptions;
};

} // namespace Corvanne::Core
