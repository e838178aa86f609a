/*
 * Declares the battle pass events together with the enums and parameter descriptions that they
 * share. The template arguments of Event fix the names and types of the values, and an inherited
 * constructor takes the values in that same order. The order differs from event to event, so check
 * it at the declaration before building one.
 */
#pragma once

#include "Core/Base/Analytics/Event.hpp"

namespace Corvanne::Core {

// Whether there are rewards to take.
enum class BattlePassRewards { Available, Unavailable };
constexpr auto EnumTable(BattlePassRewards)
{
    using enum BattlePassRewards;
    return std::to_array<Utilities::EnumEntry<BattlePassRewards>>(
        {{Available, "Available", "available"}, {Unavailable, "Unavailable", "unavailable"}});
}
// Whether the player bought the pass.
enum class BattlePassStatus { Activated, NonActivated };
constexpr auto EnumTable(BattlePassStatus)
{
    using enum BattlePassStatus;
    // The hyphen is part of the text, unlike the underscores in the reward states below.
    return std::to_array<Utilities::EnumEntry<BattlePassStatus>>(
        {{Activated, "Activated", "activated"}, {NonActivated, "NonActivated", "non-activated"}});
}
enum class BattlePassTrack { Free, Paid };
constexpr auto EnumTable(BattlePassTrack)
{
    return std::to_array<Utilities::EnumEntry<BattlePassTrack>>(
        {{BattlePassTrack::Free, "Free", "free"}, {BattlePassTrack::Paid, "Paid", "paid"}});
}
// An event carries exactly one of these, so plain Locked is a value of its own beside the two
// finer ones.
enum class BattlePassRewardState { Claimed, Locked, LockedAndAvailable, LockedAndUnavailable };
constexpr auto EnumTable(BattlePassRewardState)
{
    using enum BattlePassRewardState;
    return std::to_array<Utilities::EnumEntry<BattlePassRewardState>>(
        {{Claimed, "Claimed", "claimed"},
         {Locked, "Locked", "locked"},
         {LockedAndAvailable, "LockedAndAvailable", "locked_and_available"},
         {LockedAndUnavailable, "LockedAndUnavailable", "locked_and_unavailable"}});
}

// These constants serve as template arguments, which puts both the name and the value type into
// the event's class. Events that share one can't drift apart in spelling.
inline constexpr auto RewardsParam = Param<BattlePassRewards>("rewards");
inline constexpr auto StatusParam = Param<BattlePassStatus>("status");
inline constexpr auto TrackParam = Param<BattlePassTrack>("track");
// Callers pass an int; stage 3 is stored as "3".
inline constexpr auto StageParam = Param<int>("stage");

// clang-format off
struct BattlePassActivateButtonTappedEvent : Event<"battle_pass_activate_button_tapped", RewardsParam, StageParam> { using Event::Event; };
// Stage and level are both ints with the mode between them, so swapping the two numbers would
// compile.
struct BattlePassBubbleShownEvent : Event<"battle_pass_bubble_shown", StageParam, "mode", Param<int>("level")> { using Event::Event; };
struct BattlePassOpenedEvent : Event<"battle_pass_opened", StatusParam, RewardsParam, StageParam> { using Event::Event; };
struct BattlePassPaidPopupShowedEvent : Event<"battle_pass_paid_popup_showed", "source", RewardsParam, StageParam> { using Event::Event; };
// Unlike the earned event below, this one also tells the track.
struct BattlePassRewardClaimedEvent : Event<"battle_pass_reward_claimed", TrackParam, StageParam, StatusParam> { using Event::Event; };
struct BattlePassRewardEarnedEvent : Event<"battle_pass_reward_earned", StageParam, StatusParam> { using Event::Event; };
// The state is a BattlePassRewardState, not the BattlePassStatus that the claimed event takes.
struct BattlePassRewardTapped : Event<"battle_pass_reward_tapped", TrackParam, StageParam, Param<BattlePassRewardState>("state")> { using Event::Event; };
struct BattlePassTutorShowedEvent : Event<"battle_pass_tutor_showed", "source"> { using Event::Event; };
// clang-format on

struct BattlePassExitEvent : Event<"battle_pass_exit", StatusParam, StageParam, RewardsParam> {
    // Callers give the rewards before the stage, and the base gets them the other way round to
    // match its parameters. For Activated, Available and 3, the stage "3" is stored second and the
    // rewards last.
    BattlePassExitEvent(BattlePassStatus status, BattlePassRewards rewards, int stage) : Event(status, stage, rewards)
    {
    }
};

} // namespace Corvanne::Core
