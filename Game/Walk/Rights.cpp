#include "Game/Walk/Rights.hpp"

#include "Utilities/Json.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Pimbrel {

using Utilities::CalendarDay, Utilities::DateTime;

namespace {

constexpr double Tolerance = 5; // seconds

} // namespace

void Rights::Month::Describe(Utilities::MemberTable& table)
{
    table.Member("WonDays", &Month::WonDays);
    table.Member("Chests", &Month::Chests);
}

void Rights::Describe(Utilities::MemberTable& table)
{
    table.Member("Clock", &Rights::_clock);
    table.Member("SecondsSinceGift", &Rights::_secondsSinceGift);
    table.Member("WasClockPutBack", &Rights::_wasClockPutBack);
    table.Member("FirstStart", &Rights::_firstStart);
    table.Member("Months", &Rights::_months);
}

// A clock that is put back and forward again brings a gift no nearer.
void Rights::PassTime(const DateTime& now)
{
    auto last = std::exchange(_clock, now);
    double passed = last == DateTime() ? 0 : (now - last).TotalSeconds();
    _secondsSinceGift += std::max(0.0, passed);
    _wasClockPutBack |= passed < -Tolerance;
    if (_firstStart == DateTime())
        _firstStart = now;
}

// ---- Offers

// A clock that was ahead at the first start may show a time before it.
DateTime Rights::BeginningOfOffer(const Worth& worth, const std::string& campaign) const
{
    auto times = worth.TimesOf(campaign);
    auto first = _firstStart.AddHours(times.Start);
    bool isToCome = _firstStart <= _clock && _clock < first;
    if (times.Every == 0 || isToCome)
        return first;
    return first.AddHours(std::floor((_clock - first).TotalHours() / times.Every) * times.Every);
}

std::string Rights::NameOfOffer(const Worth& worth, const std::string& campaign) const
{
    auto beginning = BeginningOfOffer(worth, campaign);
    bool isFirst = beginning == _firstStart.AddHours(worth.TimesOf(campaign).Start);
    return isFirst ? campaign : campaign + '@' + beginning.ToText().substr(0, std::size("2026-01-29") - 1);
}

bool Rights::IsStanding(const Worth& worth, const std::string& offer) const
{
    auto campaign = Worth::WithoutDay(offer);
    auto beginning = BeginningOfOffer(worth, campaign);
    return NameOfOffer(worth, campaign) == offer && beginning <= _clock &&
           _clock < beginning.AddHours(worth.TimesOf(campaign).Hours);
}

bool Rights::Take(const Worth& worth, const Worth::Offered& offered, int hadOfCampaign, int hadOfProduct)
{
    if (offered.CampaignName() == "daily_gift") {
        bool isDue = MayHaveGift(worth, hadOfCampaign);
        _secondsSinceGift = 0;
        _wasClockPutBack = false;
        return isDue;
    }
    return offered.IsNext(hadOfCampaign) && (offered.Limit() == 0 || hadOfProduct < offered.Limit());
}

bool Rights::MayHaveGift(const Worth& worth, int before) const
{
    return _secondsSinceGift >= worth.SecondsToGift(before) - Tolerance;
}

bool Rights::MustHaveGift(const Worth& worth, int before) const
{
    return !_wasClockPutBack && _secondsSinceGift >= worth.SecondsToGift(before) + Tolerance;
}

// ---- The calendar

std::string Rights::NameOf(const CalendarDay& day) { return fmt::format("{}-{:02}", day.Year(), day.Month()); }

std::optional<CalendarDay> Rights::WinDay(const std::string& day, const CalendarDay& today)
{
    constexpr int halfAYear = 6, year = 2 * halfAYear; // months
    CalendarDay won(today.Year(), std::stoi(day.substr(3)), std::stoi(day));
    if (won > today.AddMonths(halfAYear))
        won = won.AddMonths(-year);
    else if (won < today.AddMonths(-halfAYear))
        won = won.AddMonths(year);
    won = std::min(won, today); // the clock was ahead when it was chosen
    return _months[NameOf(won)].WonDays.insert(won.Day()).second ? std::optional(won) : std::nullopt;
}

// What this month has to give comes before what was left in the last one. A chest may also have stood open since an
// earlier one, or since before the clock was put back.
std::optional<int> Rights::OpenDailyChest(const Worth& worth)
{
    constexpr int year = 12; // months
    auto today = _clock.ToLocal();
    for (int step = 0; step < 2 * year; ++step)
        if (auto& month = _months[NameOf(today.AddMonths(step < year ? -step : step - year + 1))];
            static_cast<int>(month.WonDays.size()) >= worth.DaysToChest(month.Chests))
            return month.Chests++;
    return {};
}

} // namespace Corvanne::Pimbrel
