#pragma once

#include "Core/Notifications/NotificationService.hpp"

#include <fmt/format.h>
#include <string_view>

namespace Corvanne::Pimbrel {

// Something that players are reminded of. There are several texts for each: "vondral.local.morning.1.title".
struct NotificationData {
    std::string_view Id; // begins what is logged when the player comes by it
    std::string_view Keys;

    static constexpr int Count = 2;
    // Texts count from 1.
    Core::NotificationText Text(int index) const
    {
        auto key = fmt::format("vondral.local.{}.{}.", Keys, index);
        return {key + "title", key + "body", fmt::format("{}{}", Id, index)};
    }
};

struct LocalNotificationsSettings {
    static constexpr NotificationData Morning{"morning_local_", "morning"};
    static constexpr NotificationData Evening{"evening_local_", "evening"};
    static constexpr NotificationData Gift{"daily_gift_", "daily.gift.available"};
    static constexpr NotificationData Challenge{"daily_challenge_", "daily.challenge.incompleted"};
    static constexpr NotificationData NotStarted{"not_started_game_", "not.start.playing"};
    static constexpr NotificationData All[] = {Morning, Evening, Gift, Challenge, NotStarted};
};

} // namespace Corvanne::Pimbrel
