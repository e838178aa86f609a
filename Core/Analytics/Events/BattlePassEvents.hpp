/*
 * Defines the events of the battle pass, from opening the window to claiming a reward. Three
 * shared enums with their text tables describe rewards, purchase and track, and a common base
 * class gives them short names. Each event turns its typed arguments into text with the base's
 * Text functions and passes them on with a fixed event name. An event is complete once it is
 * constructed.
 */
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Core {

// Whether there are rewards to take.
enum class BattlePassRewards { Available, Unavailable };
// Each row joins a value with two spellings of it. A new value needs its own row, or it has no
// text to be reported by.
constexpr auto EnumTable(BattlePassRewards)
{
    using enum BattlePassRewards;
    return std::to_array<Utilities::EnumEntry<BattlePassRewards>>(
        {{Available, "Available", "available"}, {Unavailable, "Unavailable", "unavailable"}});
}
// Whether the player bought the pass.
enum class BattlePassStatus { Activated, NonActivated };
// The last text here is "non-activated" with a hyphen, while other tables use underscores, as in
// "locked_and_available". Reports that compare the text have to match it exactly.
constexpr auto EnumTable(BattlePassStatus)
{
    using enum BattlePassStatus;
    return std::to_array<Utilities::EnumEntry<BattlePassStatus>>(
        {{Activated, "Activated", "activated"}, {NonActivated, "NonActivated", "non-activated"}});
}
enum class BattlePassTrack { Free, Paid };
// The parameter has no name because its type alone picks the right table among the overloads.
constexpr auto EnumTable(BattlePassTrack)
{
    return std::to_array<Utilities::EnumEntry<BattlePassTrack>>(
        {{BattlePassTrack::Free, "Free", "free"}, {BattlePassTrack::Paid, "Paid", "paid"}});
}

// What the events of the battle pass have in common: names for the values they report.
class BattlePassEvent : public AnalyticsEvent {
public:
    using RewardsAvailableType = BattlePassRewards;
    using StatusType = BattlePassStatus;
    using TrackType = BattlePassTrack;

protected:
    using AnalyticsEvent::AnalyticsEvent;
    // A scoped enum doesn't turn into an int by itself, so an enum that the constraint refuses
    // stops the build and isn't sent as a bare number.
    template <Utilities::ListedEnum E>
    static std::string Text(E value)
    {
        return Utilities::EnumExtensions::ToMemberNameSlow(value);
    }
    // Stages and levels go out as decimal text without a range check: 0 becomes "0" and -1 becomes
    // "-1".
    static std::string Text(int value) { return std::to_string(value); }
};

// Tells whether rewards were waiting and at which stage the button was tapped. There is no
// purchase status among its params.
class BattlePassActivateButtonTappedEvent final : public BattlePassEvent {
public:
    static constexpr char RewardsParam[] = "rewards", StageParam[] = "stage";
    BattlePassActivateButtonTappedEvent(RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_activate_button_tapped",
                          {{RewardsParam, Text(rewards)}, {StageParam, Text(stage)}})
    {
    }
};

class BattlePassBubbleShownEvent final : public BattlePassEvent {
public:
    static constexpr char StageParam[] = "stage", ModeParam[] = "mode", LevelParam[] = "level";
    // Stage and level are both ints, so swapping them compiles and reports wrong numbers; the mode
    // between them is free text.
    BattlePassBubbleShownEvent(int stage, std::string mode, int level)
        : BattlePassEvent("battle_pass_bubble_shown",
                          {{StageParam, Text(stage)}, {ModeParam, std::move(mode)}, {LevelParam, Text(level)}})
    {
    }
};

// Has the same params as BattlePassOpenedEvent, so the state on entering and on leaving can be
// compared.
class BattlePassExitEvent final : public BattlePassEvent {
public:
    static constexpr char StatusParam[] = "status", StageParam[] = "stage", RewardsParam[] = "rewards";
    // Rewards come before the stage in the arguments but after it in the list. The three types
    // differ, so a mixed-up call doesn't compile.
    BattlePassExitEvent(StatusType status, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_exit",
                          {{StatusParam, Text(status)}, {StageParam, Text(stage)}, {RewardsParam, Text(rewards)}})
    {
    }
};

class BattlePassOpenedEvent final : public BattlePassEvent {
public:
    static constexpr char StatusParam[] = "status", RewardsParam[] = "rewards", StageParam[] = "stage";
    BattlePassOpenedEvent(StatusType status, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_opened",
                          {{StatusParam, Text(status)}, {RewardsParam, Text(rewards)}, {StageParam, Text(stage)}})
    {
    }
};

// The source is free text given by the caller; no table limits it, so its spelling has to be kept
// the same wherever the event is sent.
class BattlePassPaidPopupShowedEvent final : public BattlePassEvent {
public:
    static constexpr char SourceParam[] = "source", RewardsParam[] = "rewards", StageParam[] = "stage";
    BattlePassPaidPopupShowedEvent(std::string source, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_paid_popup_showed",
                          {{SourceParam, std::move(source)}, {RewardsParam, Text(rewards)}, {StageParam, Text(stage)}})
    {
    }
};

// Tells the track of the reward and, apart from that, whether the pass was bought, so free rewards
// can be split by buyers and others.
class BattlePassRewardClaimedEvent final : public BattlePassEvent {
public:
    static constexpr char TrackParam[] = "track", StageParam[] = "stage", StatusParam[] = "status";
    BattlePassRewardClaimedEvent(TrackType track, int stage, StatusType status)
        : BattlePassEvent("battle_pass_reward_claimed",
                          {{TrackParam, Text(track)}, {StageParam, Text(stage)}, {StatusParam, Text(status)}})
    {
    }
};

// Unlike the claim, this has no track, so the event can't tell a free reward from a paid one.
class BattlePassRewardEarnedEvent final : public BattlePassEvent {
public:
    static constexpr char StageParam[] = "stage", StatusParam[] = "status";
    BattlePassRewardEarnedEvent(int stage, StatusType status)
        : BattlePassEvent("battle_pass_reward_earned", {{StageParam, Text(stage)}, {StatusParam, Text(status)}})
    {
    }
};

// Reports a tap on a reward whatever its state, so it doesn't mean that anything was claimed;
// BattlePassRewardClaimedEvent stands for that.
class BattlePassRewardTapped final : public BattlePassEvent {
public:
    static constexpr char TrackParam[] = "track", StageParam[] = "stage", StateParam[] = "state";
    // Locked stands beside the two longer locked states as a value of its own, so a count of all
    // locked rewards has to add up three texts.
    enum class StateType { Claimed, Locked, LockedAndAvailable, LockedAndUnavailable };
    // The enum belongs to this event alone, so its table is a friend in the class, where the call
    // in Text finds it through the argument's type.
    friend constexpr auto EnumTable(StateType)
    {
        using enum StateType;
        return std::to_array<Utilities::EnumEntry<StateType>>(
            {{Claimed, "Claimed", "claimed"},
             {Locked, "Locked", "locked"},
             {LockedAndAvailable, "LockedAndAvailable", "locked_and_available"},
             {LockedAndUnavailable, "LockedAndUnavailable", "locked_and_unavailable"}});
    }
    BattlePassRewardTapped(TrackType track, int stage, StateType state)
        : BattlePassEvent("battle_pass_reward_tapped",
                          {{TrackParam, Text(track)}, {StageParam, Text(stage)}, {StateParam, Text(state)}})
    {
    }
};

// Carries the source alone; a stage or status would have to be taken from other events.
class BattlePassTutorShowedEvent final : public BattlePassEvent {
public:
    static constexpr char SourceParam[] = "source";
    explicit BattlePassTutorShowedEvent(std::string source)
        : BattlePassEvent("battle_pass_tutor_showed", {{SourceParam, std::move(source)}})
    {
    }
};

} // namespace Corvanne::Core
