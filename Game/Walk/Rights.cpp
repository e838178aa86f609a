#include "Game/Walk/Rights.hpp"

#include "Utilities/Json.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

void Rights::Month::Describe(Utilities::MemberTable& table)
{
    table.Member("WonDays", &Month::WonDays);
    table.Member("Chests", &Month::Chests);
}

void Rights::Describe(Utilities::MemberTable& table)
{
    table.Member("Clock", &Rights::_clock);
    table.Member("SecondsSinceGift", &Rights::_secondsSinceGift);
    table.Member("BoardsSinceChest", &Rights::_boardsSinceChest);
    table.Member("Months", &Rights::_months);
}

// A clock that is put back and forward again brings a gift no nearer.
void Rights::PassTime(const Utilities::DateTime& now)
{
    auto last = std::exchange(_clock, now);
    if (last != Utilities::DateTime())
        _secondsSinceGift += std::max(0.0, (now - last).TotalSeconds());
}

Rights::Month& Rights::MonthOf(int year, int month) { return _months[fmt::format("{}-{:02}", year, month)]; }

bool Rights::WinDay(const std::string& day, const Utilities::CalendarDay& today)
{
    constexpr int halfAYear = 6, year = 2 * halfAYear; // months
    Utilities::CalendarDay won(today.Year(), std::stoi(day.substr(3)), std::stoi(day));
    if (won > today.AddMonths(halfAYear))
        won = won.AddMonths(-year);
    else if (won < today.AddMonths(-halfAYear))
        won = won.AddMonths(year);
    won = std::min(won, today); // the clock was ahead when it was chosen
    return MonthOf(won.Year(), won.Month()).WonDays.insert(won.Day()).second;
}

bool Rights::Take(const Worth& worth, const Worth::Offered& offered, int hadOfCampaign, int hadOfProduct)
{
    constexpr double tolerance = 5;    // seconds
    constexpr int boardsOfAnOrder = 3; // those of the next one may have been won before the chest was opened
    if (offered.CampaignName() == "daily_gift")
        return std::exchange(_secondsSinceGift, 0) >= worth.SecondsToGift(hadOfCampaign) - tolerance;
    if (offered.CampaignName() == "progress_chest")
        return std::exchange(_boardsSinceChest, 0) + boardsOfAnOrder > worth.BoardsToChest(hadOfCampaign);
    return offered.Limit() == 0 || hadOfProduct < offered.Limit();
}

// What this month has to give comes before what was left in the last one. A chest may also have stood open since an
// earlier one.
std::optional<int> Rights::OpenDailyChest(const Worth& worth)
{
    auto today = _clock.ToLocal();
    for (int months = 0; months < 12; ++months) {
        auto day = today.AddMonths(-months);
        if (auto& month = MonthOf(day.Year(), day.Month());
            static_cast<int>(month.WonDays.size()) >= worth.DaysToChest(month.Chests))
            return month.Chests++;
    }
    return {};
}

} // namespace Corvanne::Pimbrel
