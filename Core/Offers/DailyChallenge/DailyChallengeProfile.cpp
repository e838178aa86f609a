/*
 * Stores the player's progress for each month and moves it about as the calendar turns. The
 * current and the previous month live in lists of two, at index 0 and 1, and the others in a map
 * under year and month. IndexOf decides which of the two places a booking goes to, so PassDay and
 * ReceiveChest also work for a month that has moved on. TurnTo exchanges months between lists and
 * map, and SectionLoaded brings loaded data into the shape that the rest relies on.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"

#include "Engine/Time.hpp"

#include <algorithm>
#include <fmt/format.h>

namespace Corvanne::Core {

using Utilities::CalendarDay, Utilities::DateTime;

namespace {

std::string NameOfMonth(const CalendarDay& day) { return fmt::format("{:04}-{:02}", day.Year(), day.Month()); }

} // namespace

CalendarDay DailyChallengeProfile::DeviceDay() { return DateTime(Time::UtcNow()).ToLocal(); }

void DailyChallengeProfile::Month::Describe(Utilities::MemberTable& table)
{
    table.Member("PassedDays", &Month::PassedDays);
    table.Member("Grade", &Month::Grade);
    table.Member("ReceivedChests", &Month::ReceivedChests);
    table.Member("ChestProgress", &Month::ChestProgress);
}

void DailyChallengeProfile::Describe(Utilities::MemberTable& table)
{
    using P = DailyChallengeProfile;
    ProfileSection::Describe(table);
    table.Member("TotalPassedDays", &P::TotalPassedDays);
    table.Member("MonthsGarde", &P::MonthsGarde);
    table.Member("LastChestProgress", &P::LastChestProgress);
    table.Member("ReceivedMonthChest", &P::ReceivedMonthChest);
    table.Member("PrevMonthPassedDays", &P::PrevMonthPassedDays);
    table.Member("CurrentMonthPassedDays", &P::CurrentMonthPassedDays);
    table.Member("CurrentDay", &P::CurrentDay);
    table.Member("FirstDailyOpen", &P::FirstDailyOpen);
    table.Member("SelectedDay", &P::SelectedDay);
    table.Member("RewardedDays", &P::RewardedDays);
    table.Member("OtherRewardedDays", &P::OtherRewardedDays);
    table.Member("OtherDay", &P::OtherDay);
    table.Member("OtherMonths", &P::OtherMonths);
    // These three are described so that old saves can still be read; SectionLoaded carries their
    // contents over.
    table.Member("MonthReceivedChest", &P::MonthReceivedChest);
    table.Member("PassedPrevMonthDays", &P::PassedPrevMonthDays);
    table.Member("PassedCurrentMonthDays", &P::PassedCurrentMonthDays);
}

CalendarDay DailyChallengeProfile::GetLastNotPassedDay(bool current) const
{
    auto month = Today().AddMonths(current ? 0 : -1);
    auto& passed = current ? CurrentMonthPassedDays : PrevMonthPassedDays;
    // The current month ends at today, since later days can't be played yet; the previous one
    // counts in full.
    int last = current ? month.Day() : DateTime::DaysInMonth(month.Year(), month.Month());
    int day = last;
    // Searches backwards: if today is the 10th and the 9th and 10th are passed, the result is the
    // 8th. When all are passed, day reaches 0 and the last day is returned although it is passed,
    // which IsMonthPlayable uses as its sign.
    while (day > 0 && passed.Contains(day))
        --day;
    return {month.Year(), month.Month(), day > 0 ? day : last};
}

std::optional<std::size_t> DailyChallengeProfile::IndexOf(const CalendarDay& day) const
{
    for (int months : {0, 1})
        if (NameOfMonth(day) == NameOfMonth(Today().AddMonths(-months)))
            return months;
    return {};
}

void DailyChallengeProfile::PassDay(const CalendarDay& day)
{
    if (auto index = IndexOf(day)) {
        auto& passed = *index == 0 ? CurrentMonthPassedDays : PrevMonthPassedDays;
        // A day counts once; a repeat leaves the total alone and saves nothing.
        if (passed.Contains(day.Day()))
            return;
        passed.Add(day.Day());
    } else {
        auto& passed = OtherMonths[NameOfMonth(day)].PassedDays;
        if (std::ranges::count(passed, day.Day()) > 0)
            return;
        passed.push_back(day.Day());
    }
    // Raised after the day is in its list, because the chest bar listens to this total and then
    // reads the passed days.
    TotalPassedDays = TotalPassedDays + 1;
    Save();
}

void DailyChallengeProfile::ReceiveChest(const CalendarDay& month, int chests)
{
    // With three chests the grade goes 0, 1, 2 and stays at 2. There must be at least one chest,
    // or the upper limit would lie below the lower one.
    auto following = [chests](int grade) { return std::clamp(grade + 1, 0, chests - 1); };
    if (auto index = IndexOf(month)) {
        // The grade goes first: the chest bar listens for replaced received counts and reads the
        // grade to find the chest to animate.
        MonthsGarde[*index] = following(MonthsGarde[*index]);
        ReceivedMonthChest.Set(*index, ReceivedMonthChest[*index] + 1);
    } else {
        auto& other = OtherMonths[NameOfMonth(month)];
        other.Grade = following(other.Grade);
        ++other.ReceivedChests;
    }
    Save();
}

void DailyChallengeProfile::TurnTo(const CalendarDay& day)
{
    // A copy, since CurrentDay changes below. Both months are put away before one is fetched: from
    // May to June, May leaves index 0 and comes back at index 1, while April stays in the map.
    auto last = Today();
    for (int months : {0, 1})
        PutAway(months, last.AddMonths(-months));
    CurrentDay = day;
    for (int months : {0, 1})
        BringForward(months, day.AddMonths(-months));
}

void DailyChallengeProfile::PutAway(std::size_t index, const CalendarDay& day)
{
    auto& passed = index == 0 ? CurrentMonthPassedDays : PrevMonthPassedDays;
    // A month without passed days leaves no entry, and BringForward starts it from zeros.
    if (!passed.IsEmpty())
        OtherMonths[NameOfMonth(day)] = {passed.Items(), MonthsGarde[index], ReceivedMonthChest[index],
                                         (*LastChestProgress)[index]};
}

void DailyChallengeProfile::BringForward(std::size_t index, const CalendarDay& day)
{
    // Taken out of the map, so a month is never kept both there and in the lists.
    auto found = OtherMonths.extract(NameOfMonth(day));
    auto month = found ? std::move(found.mapped()) : Month();
    (index == 0 ? CurrentMonthPassedDays : PrevMonthPassedDays).Reset(std::move(month.PassedDays));
    MonthsGarde[index] = month.Grade;
    ReceivedMonthChest.Set(index, month.ReceivedChests);
    (*LastChestProgress)[index] = month.ChestProgress;
}

void DailyChallengeProfile::SectionLoaded()
{
    // One entry for each of two months, whatever of them could be read.
    MonthsGarde.resize(2);
    while (ReceivedMonthChest.Size() < 2)
        ReceivedMonthChest.Add(0);
    // Without a usable record, the days now in the two lists count as shown, so the bar doesn't
    // fill for them again.
    if (!LastChestProgress || LastChestProgress->size() != 2)
        LastChestProgress = {static_cast<int>(CurrentMonthPassedDays.Size()),
                             static_cast<int>(PrevMonthPassedDays.Size())};
    auto isZero = [](int count) { return count == 0; };
    // The old counts are used only while the new ones are all zero, and then emptied so that they
    // aren't taken over twice.
    if (MonthReceivedChest.Size() >= 2 && std::ranges::all_of(ReceivedMonthChest, isZero)) {
        ReceivedMonthChest.Reset({MonthReceivedChest[0], MonthReceivedChest[1]});
        MonthReceivedChest.Reset({});
    }
    for (auto [old, present] : {std::pair(&PassedPrevMonthDays, &PrevMonthPassedDays),
                                std::pair(&PassedCurrentMonthDays, &CurrentMonthPassedDays)})
        if (!old->IsEmpty() && present->IsEmpty()) {
            // Only an empty list is filled from its old form; days that it already holds win.
            present->Reset(old->Items());
            old->Reset({});
        }
}

} // namespace Corvanne::Core
