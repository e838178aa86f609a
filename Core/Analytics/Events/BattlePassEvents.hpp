#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumExtensions.hpp"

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
    return std::to_array<Utilities::EnumEntry<BattlePassStatus>>(
        {{Activated, "Activated", "activated"}, {NonActivated, "NonActivated", "non-activated"}});
}
enum class BattlePassTrack { Free, Paid };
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
    template<Utilities::ListedEnum E>
    static std::string Text(E value)
    {
        return Utilities::EnumExtensions::ToMemberNameSlow(value);
    }
    static std::string Text(int value) { return std::to_string(value); }
};

class BattlePassActivateButtonTappedEvent final : public BattlePassEvent {
public:
    BattlePassActivateButtonTappedEvent(RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_activate_button_tapped", {{"rewards", Text(rewards)}, {"stage", Text(stage)}})
    {
    }
};

class BattlePassBubbleShownEvent final : public BattlePassEvent {
public:
    BattlePassBubbleShownEvent(int stage, std::string mode, int level)
        : BattlePassEvent("battle_pass_bubble_shown",
                          {{"stage", Text(stage)}, {"mode", std::move(mode)}, {"level", Text(level)}})
    {
    }
};

class BattlePassExitEvent final : public BattlePassEvent {
public:
    BattlePassExitEvent(StatusType status, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_exit",
                          {{"status", Text(status)}, {"stage", Text(stage)}, {"rewards", Text(rewards)}})
    {
    }
};

class BattlePassOpenedEvent final : public BattlePassEvent {
public:
    BattlePassOpenedEvent(StatusType status, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_opened",
                          {{"status", Text(status)}, {"rewards", Text(rewards)}, {"stage", Text(stage)}})
    {
    }
};

class BattlePassPaidPopupShowedEvent final : public BattlePassEvent {
public:
    BattlePassPaidPopupShowedEvent(std::string source, RewardsAvailableType rewards, int stage)
        : BattlePassEvent("battle_pass_paid_popup_showed",
                          {{"source", std::move(source)}, {"rewards", Text(rewards)}, {"stage", Text(stage)}})
    {
    }
};

class BattlePassRewardClaimedEvent final : public BattlePassEvent {
public:
    BattlePassRewardClaimedEvent(TrackType track, int stage, StatusType status)
        : BattlePassEvent("battle_pass_reward_claimed",
                          {{"track", Text(track)}, {"stage", Text(stage)}, {"status", Text(status)}})
    {
    }
};

class BattlePassRewardEarnedEvent final : public BattlePassEvent {
public:
    BattlePassRewardEarnedEvent(int stage, StatusType status)
        : BattlePassEvent("battle_pass_reward_earned", {{"stage", Text(stage)}, {"status", Text(status)}})
    {
    }
};

class BattlePassRewardTapped final : public BattlePassEvent {
public:
    enum class StateType { Claimed, Locked, LockedAndAvailable, LockedAndUnavailable };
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
                          {{"track", Text(track)}, {"stage", Text(stage)}, {"state", Text(state)}})
    {
    }
};

class BattlePassTutorShowedEvent final : public BattlePassEvent {
public:
    explicit BattlePassTutorShowedEvent(std::string source)
        : BattlePassEvent("battle_pass_tutor_showed", {{"source", std::move(source)}})
    {
    }
};

} // namespace Corvanne::Core
