/*
 * Describes each reminder as a pair of text keys, an id and a number of variants, all constants
 * known at compile time. A caller picks a variant's number, and the reminder builds from it the
 * two keys and the id that go to the notification service. The keys and the id get the same
 * number, so a logged id tells which text the player saw.
 */
#pragma once

#include "Core/Outside/Notifications/NotificationService.hpp"

#include <fmt/format.h>
#include <string_view>

namespace Corvanne::Pimbrel {

// Something that players are reminded of. There are several texts for each.
struct NotificationData {
    // These views own nothing. The constants below point them at string literals, which live as
    // long as the program; a view of a temporary string would dangle.
    std::string_view Id;                // begins what is logged when the player comes through it
    // The place may be anywhere in the key: some have it before the last word, others at the end.
    std::string_view TitleKey, BodyKey; // with a place for the text's number
    int Count = 2;

    // Texts count from 1.
    Core::NotificationText Text(int index) const
    {
        // The key is a run-time value, so fmt can't check it while compiling and needs the runtime
        // wrapper. Variant 2 of the morning reminder gives "vondral.local.morning.2.title", the
        // matching body and the id "morning_local_2". The index isn't compared with Count here, so
        // the caller keeps it in range.
        auto numbered = [=](std::string_view key) { return fmt::format(fmt::runtime(key), index); };
        return {numbered(TitleKey), numbered(BodyKey), fmt::format("{}{}", Id, index)};
    }
};

struct LocalNotificationsSettings {
    static constexpr NotificationData Morning{"morning_local_", "vondral.local.morning.{}.title",
                                              "vondral.local.morning.{}.body"};
    static constexpr NotificationData Evening{"evening_local_", "vondral.local.evening.{}.title",
                                              "vondral.local.evening.{}.body"};
    static constexpr NotificationData Gift{"daily_gift_", "vondral.local.daily.gift.available.{}.title",
                                           "vondral.local.daily.gift.available.{}.body"};
    static constexpr NotificationData Challenge{"daily_challenge_",
                                                "vondral.local.daily.challenge.incompleted.{}.title",
                                                "vondral.local.daily.challenge.incompleted.{}.body"};
    static constexpr NotificationData NotStarted{"not_started_game_", "vondral.local.not.start.playing.{}.title",
                                                 "vondral.local.not.start.playing.{}.body"};
    // Nothing plans these two yet; testers can send them.
    static constexpr NotificationData Comeback{"comeback_meta_", "vondral.local.come.back.title.{}",
                                               "vondral.local.come.back.subtitle.{}", 10};
    static constexpr NotificationData IncompleteOrder{"incomplete_order_", "vondral.local.unfinished.level.{}.title",
                                                      "vondral.local.unfinished.level.{}.body"};
    // A new reminder has to be added here by hand as well, for whoever goes through the whole
    // list.
    static constexpr NotificationData All[] = {Comeback, Challenge,       Evening,   Morning,
                                               Gift,     IncompleteOrder, NotStarted};
};

} // namespace Corvanne::Pimbrel
