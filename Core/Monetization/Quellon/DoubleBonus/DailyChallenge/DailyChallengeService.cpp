/*
 * Keeps the daily challenge in step with the device's calendar and starts its levels.
 * Initialization brings the profile up to date and then selects a day; afterwards the date is
 * checked as the seconds pass. A new date resets what belongs to one day, a new month first moves
 * the monthly lists on, and subscribers hear of it when the profile is already saved. Playing an
 * earlier day may first need the consent of the event service.
 */
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeService.hpp"

#include "Core/App/Config/RemoteConfigService.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Utilities::DateTime;

namespace {

constexpr int OldestYear = 2026; // of the game; a clock that shows less was not set

bool IsSameMonth(const DateTime& a, const DateTime& b) { return a.Year() == b.Year() && a.Month() == b.Month(); }

} // namespace

Task<> DailyChallengeService::InitializeAsync(std::stop_token)
{
    // Must come first: a new month replaces the list in which the next line looks for a day.
    CheckNewDate();
    _profile->SelectedDay = _profile->GetLastNotPassedDay(true);
    // Looks for today's day after each addition: on the 5th, adding 3 leaves the flag false,
    // adding 5 makes it true.
    AddDisposer(_profile->CurrentMonthPassedDays.OnAdded().Subscribe([this](int, const int&) {
        _profile->FirstDailyOpen = _profile->CurrentMonthPassedDays.Contains(_profile->Today().Day());
    }));
    return FinishedTask();
}

// ---- The calendar

// Once a second by the device's clock, so also at once when the player comes back.
void DailyChallengeService::Tick()
{
    auto second = std::chrono::floor<std::chrono::seconds>(Time::UtcNow()).time_since_epoch().count();
    // The state is tested first, so no second is used up before the service is ready. The exchange
    // stores the second and compares it with the one before, so further frames within it do
    // nothing.
    if (State() == ServiceState::Ready && std::exchange(_checkedSecond, second) != second)
        CheckNewDate();
}

void DailyChallengeService::CheckNewDate()
{
    auto last = _profile->CurrentDay.Value().Date(), today = DailyChallengeProfile::DeviceDay();
    // A clock that is put back takes no day away, unless it had been so far ahead that the next day would never come.
    bool wasFarAhead = today.AddMonths(12) < last && today.Year() >= OldestYear;
    // From a stored 10 June 2026 back to 5 June nothing changes. From 10 March 2028 back to 5
    // January 2026 the new date is taken, being over twelve months earlier.
    if (today <= last && !wasFarAhead)
        return;
    if (IsSameMonth(last, today)) {
        NewDay();
        return _onDayChanged.Publish();
    }
    // Only the month right after keeps earlier results: from 20 January to 3 February they move
    // on, to 3 March they are dropped.
    bool isNextMonth = IsSameMonth(last.AddMonths(1), today);
    // Before NewDay, whose Save then stores the moved lists together with the new date.
    AddNewCurrentMonth(isNextMonth);
    NewDay();
    _onMonthChanged.Publish(isNextMonth);
}

void DailyChallengeService::AddNewCurrentMonth(bool isNextMonth)
{
    auto& profile = *_profile;
    // Takes over the current days before the next line clears them.
    profile.PrevMonthPassedDays.Reset(isNextMonth ? profile.CurrentMonthPassedDays.Items() : std::vector<int>());
    profile.CurrentMonthPassedDays.Clear();
    // The new month starts at 0 and the former current value moves to second place: {3, 1} becomes
    // {0, 3}, or {0, 0} when a month was skipped.
    auto rolled = [&](auto& months) { return std::vector{0, isNextMonth ? months[0] : 0}; };
    profile.MonthsGarde = rolled(profile.MonthsGarde);
    // Relies on SectionLoaded having given the optional a value.
    profile.LastChestProgress = rolled(*profile.LastChestProgress);
    profile.ReceivedMonthChest.Reset(rolled(profile.ReceivedMonthChest));
}

void DailyChallengeService::NewDay()
{
    // Not Today(), which returns the later of stored and device day and would hold on to a date
    // that is far ahead.
    _profile->CurrentDay = DailyChallengeProfile::DeviceDay();
    _profile->RewardedDays.clear();
    _profile->FirstDailyOpen = false;
    _profile->Save();
}

const ObservableList<int>& DailyChallengeService::PassedDays(Month month) const
{
    return month == Month::Current ? _profile->CurrentMonthPassedDays : _profile->PrevMonthPassedDays;
}

bool DailyChallengeService::IsMonthPlayable(Month month) const
{
    auto today = _profile->Today(), previous = today.AddMonths(-1);
    // Only days up to today count for the current month: on the 5th, five passed days leave
    // nothing to play.
    int days = month == Month::Current ? today.Day() : DateTime::DaysInMonth(previous.Year(), previous.Month());
    return static_cast<int>(PassedDays(month).Size()) < days;
}

auto DailyChallengeService::MonthOf(const DateTime& day) const -> Month
{
    // Compares the month alone, so whatever is not in the current month counts as the previous
    // one; pass only days of these two.
    return day.Month() == _profile->Today().Month() ? Month::Current : Month::Previous;
}

// ---- The level

bool DailyChallengeService::IsPreviousDayFeeExist() const
{
    return _quellon->CampaignFor(DailyChallengeEventService::StartSpot, {}, true) != nullptr;
}

bool DailyChallengeService::IsDayRewardable(int month, int day) const
{
    // Today's own challenge is never rewardable here; an earlier day is, until it stands in
    // RewardedDays, which NewDay empties.
    if (_profile->SelectedDay.Date() == _profile->Today())
        return false;
    return std::ranges::find(_profile->RewardedDays, std::pair(month, day)) == _profile->RewardedDays.end();
}

Task<> DailyChallengeService::OnPlayButtonClicked(bool rewardable)
{
    // A copy, so that a selection changed during the wait does not change which level starts.
    auto day = _profile->SelectedDay;
    // The event service is asked only if both tests before it hold. If it refuses, no level
    // starts; without the question the level starts directly.
    if (rewardable && IsDayRewardable(day.Month(), day.Day()) && !co_await _events->DailyChallengeRewardStart())
        co_return;
    _onLevelStarted.Publish(day);
}

} // namespace Corvanne::Core
