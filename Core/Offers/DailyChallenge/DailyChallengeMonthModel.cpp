/*
 * Works out the number and state of each grid cell for this month or the one before, from the
 * profile's today and its passed days.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeMonthModel.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"

namespace Corvanne::Core {

using Utilities::DateTime;

DailyChallengeMonthModel::DailyChallengeMonthModel(const DailyChallengeProfile& profile, bool isCurrent, int cells)
{
    using enum DailyChallengeDayModel::States;
    auto today = profile.Today(), month = today.AddMonths(isCurrent ? 0 : -1);
    Year = month.Year();
    Number = month.Month();
    auto& passed = isCurrent ? profile.CurrentMonthPassedDays : profile.PrevMonthPassedDays;
    // For the previous month the limit is its own end, so none of its days becomes Future.
    int days = DateTime::DaysInMonth(Year, Number), last = isCurrent ? today.Day() : days;
    int before = DateTime(Year, Number, 1).DayOfWeek(), selected = profile.GetLastNotPassedDay(isCurrent).Day();
    for (int cell = 0; cell < cells; ++cell) {
        auto& model = Days.emplace_back();
        // In a month that begins on a Wednesday, before is 3: cell 3 gives day 1, and cells 0 to 2
        // stay Empty without a number.
        int day = cell - before + 1;
        if (day < 1 || day > days)
            continue;
        model.Number = day;
        // The order decides: a passed day stays Passed even if it is also the selected one.
        model.State = day > last ? Future : passed.Contains(day) ? Passed : day == selected ? Selected : NotPassed;
    }
}

} // namespace Corvanne::Core
