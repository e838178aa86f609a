#pragma once

#include "Utilities/DateTime.hpp"

#include <optional>
#include <string>

namespace Corvanne::Core {

// What comes back when the player opens the game through a notification.
struct NotificationIntent {
    static constexpr char Local[] = "local";

    std::string Type, Data;

    std::string ToText() const;
    // Both are empty if the text makes no sense.
    static NotificationIntent Parse(std::string_view text);
};

// A reminder as the device shows it while the player is elsewhere.
struct GameNotification {
    std::optional<int> Id; // by which the device knows it
    std::string Title, Body, Subtitle;
    std::string Intent;
    std::string Group;                // the channel that it comes through
    std::optional<int> BadgeNumber;   // on the game's icon
    Utilities::DateTime DeliveryTime; // in UTC: local clocks jump twice a year
    bool Scheduled = false;           // the device has it

    bool operator==(const GameNotification&) const = default;
};

// One that is planned, or waits to be.
struct PendingNotification {
    GameNotification Notification;
    bool Reschedule = false; // plan it anew where the player's return clears all
};

} // namespace Corvanne::Core
