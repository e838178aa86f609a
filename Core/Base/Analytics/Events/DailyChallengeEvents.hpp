// What happens in the daily challenge. Regular levels send events of some of these names with other parameters.
#pragma once

#include "Core/Base/Analytics/Event.hpp"
#include "Utilities/DateTime.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

// How the player came to the daily challenge. -1 stands for no way at all.
enum class DailyChallengeEntry { MainMenu, TabBar, SessionStart, DeeplinkPromo };
constexpr auto EnumTable(DailyChallengeEntry)
{
    using enum DailyChallengeEntry;
    // The -1 mentioned above has no row here, so it has no name or text in this table.
    return std::to_array<Utilities::EnumEntry<DailyChallengeEntry>>(
        {{MainMenu, "MainMenu", "main_menu"},
         {TabBar, "TabBar", "tab_bar"},
         {SessionStart, "SessionStart", "session_start"},
         {DeeplinkPromo, "DeeplinkPromo", "deeplink_promo"}});
}

} // namespace Corvanne::Core

namespace Corvanne::Core::DailyChallenge {

// All of them say which day's level they are about.
template <FixedText Id, Detail::EventParam... More>
struct DayEvent : Event<Id, "level_mode", Param<int>("level_number"), Param<int>("level_id"), "level_date", More...> {
    // Values go to the parameters by position, whatever the arguments are called: levelMax is
    // stored as "level_number" and levelNumber as "level_id". The date becomes day and month with
    // two digits each and no year, so 5 March gives "05.03". The base is written DayEvent::Event
    // because it depends on the template's parameters; a bare Event would find the general
    // template instead. Values for More follow after the date.
    DayEvent(std::string mode, int levelMax, int levelNumber, Utilities::DateTime date,
             typename decltype(More)::Value... more)
        : DayEvent::Event(std::move(mode), levelMax, levelNumber, fmt::format("{:02}.{:02}", date.Day(), date.Month()),
                          std::move(more)...)
    {
    }
};

// clang-format off
struct LevelOpenedEvent : DayEvent<"level_opened"> { using DayEvent::DayEvent; };
// KnownEvents keeps one set of parameters for each event name, so if another class uses the same
// name, its parameters are merged with these.
struct LevelStartedEvent : DayEvent<"level_started"> { using DayEvent::DayEvent; };
struct LevelCompletedEvent : DayEvent<"level_completed"> { using DayEvent::DayEvent; };
struct LevelFailedEvent : DayEvent<"level_failed"> { using DayEvent::DayEvent; };
// Carries just the four common parameters, so the event doesn't tell the chest's level; the two
// reward events below do.
struct DailyChallengeChestEvent : DayEvent<"daily_challenge_chest"> { using DayEvent::DayEvent; };
struct DailyChallengeRestartFromLoseScreenEvent : DayEvent<"daily_challenge_restart_from_losescreen"> { using DayEvent::DayEvent; };
struct DailyChallengeRestartFromPauseScreenEvent : DayEvent<"daily_challenge_restart_from_pausescreen"> { using DayEvent::DayEvent; };
struct DailyChallengeReviveFromLoseScreenEvent : DayEvent<"daily_challenge_revive_from_losescreen"> { using DayEvent::DayEvent; };
struct DailyChallengeMenuFromLoseScreenEvent : DayEvent<"daily_challenge_menu_from_losescreen"> { using DayEvent::DayEvent; };
struct DailyChallengeMenuFromWinScreenEvent : DayEvent<"daily_challenge_menu_from_winscreen"> { using DayEvent::DayEvent; };
struct DailyChallengeMenuFromPauseScreenEvent : DayEvent<"daily_challenge_menu_from_pausescreen"> { using DayEvent::DayEvent; };
// The event name puts "continue" last and splits "pause_screen", unlike its neighbours, so it
// can't be derived from their pattern.
struct DailyChallengeContinueFromPauseScreenEvent : DayEvent<"daily_challenge_pause_screen_continue"> { using DayEvent::DayEvent; };
// The event name says nothing of a reward, although the class name does.
struct DailyChallengeRewardStartEvent : DayEvent<"daily_challenge_start"> { using DayEvent::DayEvent; };
// The entry is the fifth argument, after the date, and is stored as "from".
struct DailyChallengeOpenedEvent : DayEvent<"daily_challenge_opened", Param<DailyChallengeEntry>("from")> { using DayEvent::DayEvent; };
// The chest's level is an int that follows the date; 2 is stored as "2".
struct DailyChallengeRewardClaimedEvent : DayEvent<"daily_challenge_reward_claimed", Param<int>("chest_level")> { using DayEvent::DayEvent; };
struct DailyChallengeRewardDoubledEvent : DayEvent<"daily_challenge_reward_doubled", Param<int>("chest_level")> { using DayEvent::DayEvent; };
// The exception here: it derives from Event directly, so it carries a level but no mode, id or
// date.
struct DailyChallengeLevelLockEvent : Event<"daily_challenge_locked_shown", Param<int>("level")> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Core::DailyChallenge
