/*
 * Turns the moments of the daily challenge into analytics events, campaign requests and entries in
 * the profile. Log sends the user properties and then the event for the selected day; Tell does
 * the same and then requests the campaign that bears the event's name. Both read SelectedDay from
 * the profile, so it must be chosen before them. The chest rewards work out a date of their own.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"
#include "Core/Offers/DailyChallenge/IDailyChallengeInstruction.hpp"

namespace Corvanne::Core {

using namespace DailyChallenge;
using Month = DailyChallengeService::Month;
using Utilities::DateTime;

int DailyChallengeEventService::MaxDailyLevelKey() const
{
    // An instruction may set the key; without one, or without an answer from it, 4 passed days
    // give 5.
    auto key = _instruction ? _instruction->MaxDailyLevelKey() : std::nullopt;
    return key.value_or(_profile->TotalPassedDays + 1);
}

int DailyChallengeEventService::GetLevelNumber(std::optional<DateTime> day) const
{
    return _instruction ? _instruction->GetLevelNumber(day.value_or(_profile->SelectedDay)) : 1;
}

void DailyChallengeEventService::UpdateUserAnalytics(int levelNumber)
{
    _analytics->LogUserProperties(
        {{"game_mode", DailyModeKey}, {"level", levelNumber}, {"max_level", MaxDailyLevelKey()}});
}

template <class TEvent>
void DailyChallengeEventService::Log()
{
    int number = GetLevelNumber();
    UpdateUserAnalytics(number);
    _analytics->LogEvent(TEvent(DailyModeKey, MaxDailyLevelKey(), number, _profile->SelectedDay));
}

template <class TEvent>
Task<CampaignResult> DailyChallengeEventService::Tell()
{
    // Tell is no coroutine, so the event is logged at the call itself, even before the returned
    // task is awaited.
    Log<TEvent>();
    // This second event is built for its name alone; its numbers and date go nowhere.
    return _quellon->RequestCampaign(TEvent(DailyModeKey, 0, 0, DateTime()).Name());
}

// ---- The level

void DailyChallengeEventService::LevelOpened() { Log<LevelOpenedEvent>(); }
void DailyChallengeEventService::LevelStarted() { Log<LevelStartedEvent>(); }
void DailyChallengeEventService::LevelFailed() { Log<LevelFailedEvent>(); }

void DailyChallengeEventService::BoardCompleted() { Log<LevelCompletedEvent>(); }

void DailyChallengeEventService::LevelCompleted()
{
    // The log comes first, as PassSelectedDay may move SelectedDay, which the event reads.
    BoardCompleted();
    PassSelectedDay();
}

// The day was chosen when its order began. If the clock has been put right since, it may lie ahead, or before the game.
void DailyChallengeEventService::PassSelectedDay()
{
    auto& day = _profile->SelectedDay;
    static const Utilities::CalendarDay first(Utilities::OldestYear - 1, 12, 1); // January shows the month before, too
    // An early date that still has an index in the profile is not counted as before the game.
    bool isBeforeGame = day < first && !_profile->IndexOf(day);
    // If the clock went back from the 12th to the 10th, a chosen 12th is booked as the 10th.
    if (day > _profile->Today() || isBeforeGame)
        day = _profile->Today();
    _profile->PassDay(day);
    if (!_profile->IndexOf(day))
        day = _profile->GetLastNotPassedDay(true); // its month isn't shown any more
}

// ---- Its popups

auto DailyChallengeEventService::DailyChallengeRestartFromLoseScreen() -> Result
{
    return Tell<DailyChallengeRestartFromLoseScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeRestartFromPauseScreen() -> Result
{
    return Tell<DailyChallengeRestartFromPauseScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeReviveFromLoseScreen() -> Result
{
    return Tell<DailyChallengeReviveFromLoseScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeMenuFromLoseScreen() -> Result
{
    return Tell<DailyChallengeMenuFromLoseScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeMenuFromWinScreen() -> Result
{
    return Tell<DailyChallengeMenuFromWinScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeMenuFromPauseScreen() -> Result
{
    return Tell<DailyChallengeMenuFromPauseScreenEvent>();
}
auto DailyChallengeEventService::DailyChallengeContinueFromPauseScreen() -> Result
{
    return Tell<DailyChallengeContinueFromPauseScreenEvent>();
}

// ---- The calendar

void DailyChallengeEventService::DailyChallengeOpened(DailyChallengeEntry entry)
{
    // The opening is logged with today's level, whichever day is selected.
    auto today = _profile->Today();
    int number = GetLevelNumber(today);
    UpdateUserAnalytics(number);
    _analytics->LogEvent(DailyChallengeOpenedEvent(DailyModeKey, MaxDailyLevelKey(), number, today, entry));
}

void DailyChallengeEventService::DailyChallengeOpened()
{
    auto& levels = _commonProfile->LevelsInfo;
    // Level data that isn't there, or lacks "common", counts as 0 passed levels.
    int passed = levels && levels->contains("common") ? levels->at("common").PassedLevels : 0;
    _analytics->LogEvent(DailyChallengeLevelLockEvent(passed));
}

auto DailyChallengeEventService::DailyChallengeChest() -> Result { return Tell<DailyChallengeChestEvent>(); }

// The reward belongs to the last day that was passed in the chest's month.
template <class TEvent>
void DailyChallengeEventService::LogReward(bool isSelectedAvailable)
{
    // True means the selected day's month, false the other one: with a day of the previous month
    // selected, true gives the previous month and false the current one.
    bool isCurrent = (_service->MonthOf(_profile->SelectedDay) == Month::Current) == isSelectedAvailable;
    auto& passed = isCurrent ? _profile->CurrentMonthPassedDays : _profile->PrevMonthPassedDays;
    auto date = _profile->Today();
    if (!passed.IsEmpty()) {
        // The year has to come from the shifted date too: in January, a last passed day of 31 in
        // the month before gives 31 December of last year. With nothing passed, the date stays
        // today.
        auto month = date.AddMonths(isCurrent ? 0 : -1);
        date = DateTime(month.Year(), month.Month(), passed[passed.Size() - 1]);
    }
    int number = GetLevelNumber(date);
    UpdateUserAnalytics(number);
    // MonthsGarde is read at 0 for this month and at 1 for the one before; the value is sent one
    // higher, so 0 goes out as 1.
    _analytics->LogEvent(
        TEvent(DailyModeKey, MaxDailyLevelKey(), number, date, _profile->MonthsGarde[isCurrent ? 0 : 1] + 1));
}

void DailyChallengeEventService::DailyChallengeRewardClaimed(bool isSelectedAvailable)
{
    LogReward<DailyChallengeRewardClaimedEvent>(isSelectedAvailable);
}
void DailyChallengeEventService::DailyChallengeRewardDoubled(bool isSelectedAvailable)
{
    LogReward<DailyChallengeRewardDoubledEvent>(isSelectedAvailable);
}

Task<bool> DailyChallengeEventService::DailyChallengeRewardStart()
{
    // Copied, since SelectedDay may change while the campaign runs, and the reward belongs to the
    // day it was asked for.
    auto day = _profile->SelectedDay;
    if (auto campaign = _quellon->CampaignFor(StartSpot)) {
        auto& found = *campaign->Campaign;
        // A campaign of another type is reported as an error but still requested.
        if (found.Type != Orbisk::CampaignType::RewardedVideo)
            LogError("[DailyChallengeEventService]: daily_challenge_start campaign should be RewardedVideoCampaign but "
                     "it`s a " +
                     TypeName(typeid(found)));
        // Any other result books nothing, yet the event is logged and the answer is true.
        if (co_await _quellon->RequestCampaign(*campaign) == CampaignResult::Applied)
            _profile->RewardedDays.emplace_back(day.Month(), day.Day());
    }
    Log<DailyChallengeRewardStartEvent>();
    co_return true;
}

} // namespace Corvanne::Core
