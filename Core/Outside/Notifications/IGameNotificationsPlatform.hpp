#pragma once

#include "Core/Base/Profile/ProfileStates.hpp"
#include "Core/Outside/Notifications/GameNotification.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Core {

// The device's own notifications.
struct IGameNotificationsPlatform {
    // One with an id that is planned already takes its place. One without is given an id.
    virtual void ScheduleNotification(GameNotification& notification) = 0;
    virtual void CancelNotification(int id) = 0;
    virtual void DismissNotification(int id) = 0;
    virtual void CancelAllScheduledNotifications() = 0;
    virtual void DismissAllDisplayedNotifications() = 0;
    // The one that last brought the player into the game.
    virtual std::optional<GameNotification> GetLastNotification() const = 0;
    // One was due.
    virtual const Subject<const GameNotification&>& OnNotificationReceived() const = 0;

    // Newer systems want the player to be asked first.
    virtual bool MustRequestAccess() const = 0;
    virtual Task<NotificationAccessState> RequestAccess() = 0;
    virtual NotificationAccessState GetCurrentAccessState() const = 0;
    virtual ~IGameNotificationsPlatform() = default;
};

} // namespace Corvanne::Core
