/*
 * Watches the device's date and carries the profile over to a new day or month, then tells its
 * subscribers. Tick leads to CheckNewDate, which changes and saves the profile before it
 * publishes, so listeners find the new state. The other methods answer from the profile which days
 * can be played or paid for. OnPlayButtonClicked takes the selected day through the optional
 * payment to the start of its level.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"

#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Utilities::DateTime;

namespace {

bool IsSameMonth(const DateTime& a, const DateTime& b) { return a.Year() == b.Year() && a.Month() == b.Month(); }

} // namespace

Task<> DailyChallengeService::InitializeAsync(std::stop_token)
{
    // Comes first, because the selected day is reckoned from today.
    CheckNewDate();
    _profile->SelectedDay = _profile->GetLastNotPassedDay(true);
    AddDisposer(_profile->CurrentMonthPassedDays.OnAdded().Subscribe([this](int, const int&) {
        _profile->FirstDailyOpen = _profile->CurrentMonthPassedDays.Contains(_profile->Today().Day());
    }));
    return FinishedTask();
}

// ---- The calendar

// Once a second by the device's clock, and so at once when the player comes back.
void DailyChallengeService::Tick()
{
    auto second = std::chrono::floor<std::chrono::seconds>(Time::UtcNow()).time_since_epoch().count();
    // The state is asked first, so the second isn't used up before the service is ready.
    if (State() == ServiceState::Ready && std::exchange(_checkedSecond, second) != second)
        CheckNewDate();
}

void DailyChallengeService::CheckNewDate()
{
    auto last = _profile->Today(), today = DailyChallengeProfile::DeviceDay();
    // A journey west may bring yesterday back, and takes no day away. What lies further ahead was a wrong clock.
    bool isYesterdayAgain = today < last && last <= today.AddDays(1);
    if (today == last || isYesterdayAgain || today.Year() < Utilities::OldestYear)
        return;
    bool isSameMonth = IsSameMonth(last, today);
    if (isSameMonth)
        _profile->CurrentDay = today;
    else
        _profile->TurnTo(today);
    std::swap(_profile->RewardedDays, _profile->OtherRewardedDays);
    // Going from the 10th to the 20th and back finds the 10th's paid days again, since OtherDay is
    // then the day returned to. For another day the list starts empty.
    if (std::exchange(_profile->OtherDay, last) != today)
        _profile->RewardedDays.clear();
    _profile->FirstDailyOpen = false;
    _profile->Save();
    if (isSameMonth)
        _onDayChanged.Publish();
    else
        _onMonthChanged.Publish(IsSameMonth(last.AddMonths(1), today));
}

const ObservableList<int>& DailyChallengeService::PassedDays(Month month) const
{
    return month == Month::Current ? _profile->CurrentMonthPassedDays : _profile->PrevMonthPassedDays;
}

// Days after today may be passed already: by a clock that stood ahead.
bool DailyChallengeService::IsMonthPlayable(Month month) const
{
    // Counting would mislead here: on the 3rd, with days 1, 2 and 20 passed, there are three
    // passed days, yet the 3rd is open.
    return !PassedDays(month).Contains(_profile->GetLastNotPassedDay(month == Month::Current).Day());
}

auto DailyChallengeService::MonthOf(const DateTime& day) const -> Month
{
    return IsSameMonth(day, _profile->Today()) ? Month::Current : Month::Previous;
}

// ---- The level

bool DailyChallengeService::IsPreviousDayFeeExist() const
{
    return _quellon->CampaignFor(DailyChallengeEventService::StartSpot, {}, true) != nullptr;
}

bool DailyChallengeService::IsDayRewardable(int month, int day) const
{
    if (_profile->SelectedDay == _profile->Today())
        return false;
    // A day in the list was paid for already and isn't charged again.
    return std::ranges::find(_profile->RewardedDays, std::pair(month, day)) == _profile->RewardedDays.end();
}

Task<> DailyChallengeService::OnPlayButtonClicked(bool rewardable)
{
    if (std::exchange(_isStarting, true))
        co_return; // two taps in one moment
    // Clears the flag on whichever way the coroutine ends, or the button would stay dead after a
    // refused payment.
    Subscription started([this] { _isStarting = false; });
    // Copied before the wait, so the level that starts is the one paid for even if the selection
    // changes.
    auto day = _profile->SelectedDay;
    if (rewardable && IsDayRewardable(day.Month(), day.Day()) && !co_await _events->DailyChallengeRewardStart())
        co_return;
    _onLevelStarted.Publish(day);
}

} // namespace Corvanne::Core
