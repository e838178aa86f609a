#pragma once

#include "Core/App/Profile/ProfileStates.hpp"
#include "Engine/Flows/Task.hpp"
#include "Utilities/DateTime.hpp"

#include <optional>
#include <string>

namespace Corvanne::Core {

// A reminder as the device shows it while the player is elsewhere.
struct GameNotification {
    std::string Title, Body;
    std::string Data;                 // comes back when the player opens the game by it
    Utilities::DateTime DeliveryTime; // local
    int Id = 0;

    bool operator==(const GameNotification&) const = default;
};

// The device's own notifications.
struct IGameNotificationsPlatform {
    // Gives the id by which it can be cancelled.
    virtual int ScheduleNotification(GameNotification notification) = 0;
    virtual void CancelNotification(int id) = 0;
    virtual void CancelAllScheduledNotifications() = 0;
    virtual void DismissAllDisplayedNotifications() = 0;
    // The one by which the player came into the game last.
    virtual std::optional<GameNotification> GetLastNotification() const = 0;

    // Newer systems want the player to be asked first.
    virtual bool MustRequestAccess() const = 0;
    virtual Task<NotificationAccessState> RequestAccess() = 0;
    virtual NotificationAccessState GetCurrentAccessState() const = 0;
    virtual ~IGameNotificationsPlatform() = default;
};

} // namespace Corvanne::Core
