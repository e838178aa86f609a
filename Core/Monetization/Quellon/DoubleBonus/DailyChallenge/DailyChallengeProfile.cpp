/*
 * Stores what the player did in the current and the previous month, finds the day to play next and
 * mends what was loaded. Once the members are read, SectionLoaded brings the paired lists up to
 * two entries and moves values from old lists to present ones. DailyChallengeService counts on
 * this when it takes the first entry of each pair.
 */
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeProfile.hpp"

#include "Engine/Time.hpp"

#include <algorithm>

namespace Corvanne::Core {

using Utilities::DateTime;

// Made local before the time is cut off; the other way round would give the UTC day. At 23:30 UTC
// on the 4th, a device two hours ahead is already at the 5th.
DateTime DailyChallengeProfile::DeviceDay() { return DateTime(Time::UtcNow()).ToLocal().Date(); }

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
    // The old lists are still read, or SectionLoaded would have nothing to move.
    table.Member("MonthReceivedChest", &P::MonthReceivedChest);
    table.Member("PassedPrevMonthDays", &P::PassedPrevMonthDays);
    table.Member("PassedCurrentMonthDays", &P::PassedCurrentMonthDays);
}

DateTime DailyChallengeProfile::GetLastNotPassedDay(bool current) const
{
    auto month = current ? Today() : Today().AddMonths(-1);
    auto& passed = current ? CurrentMonthPassedDays : PrevMonthPassedDays;
    // The current month ends today, so no future day is offered; the previous one counts in full,
    // with 28 days for February 2026.
    int last = current ? month.Day() : DateTime::DaysInMonth(month.Year(), month.Month());
    int day = last;
    // With 5 as the last day and 5 and 4 passed, this stops at 3. With every day passed it reaches
    // 0, and the last day is returned, so the date is valid though that day is done.
    while (day > 0 && passed.Contains(day))
        --day;
    return DateTime(month.Year(), month.Month(), day > 0 ? day : last, 0, 0, 0, month.Kind());
}

void DailyChallengeProfile::SectionLoaded()
{
    // One entry for each of two months, whatever of them could be read.
    MonthsGarde.resize(2);
    while (ReceivedMonthChest.Size() < 2)
        ReceivedMonthChest.Add(0);
    // Absent or of the wrong size, it is taken from the passed days, current month first: 5 and 12
    // of them give {5, 12}.
    if (!LastChestProgress || LastChestProgress->size() != 2)
        LastChestProgress = {static_cast<int>(CurrentMonthPassedDays.Size()),
                             static_cast<int>(PrevMonthPassedDays.Size())};
    auto isZero = [](int count) { return count == 0; };
    // Old values move only while the present ones are all zero, so that newer ones are not
    // overwritten.
    if (MonthReceivedChest.Size() >= 2 && std::ranges::all_of(ReceivedMonthChest, isZero)) {
        ReceivedMonthChest.Reset({MonthReceivedChest[0], MonthReceivedChest[1]});
        // Emptied, or the old values would return once a new month has set the present ones to
        // zero.
        MonthReceivedChest.Reset({});
    }
    for (auto [old, present] : {std::pair(&PassedPrevMonthDays, &PrevMonthPassedDays),
                                std::pair(&PassedCurrentMonthDays, &CurrentMonthPassedDays)})
        if (!old->IsEmpty() && present->IsEmpty()) {
            // Copied before the old list is emptied. Where both lists hold days, the present one
            // wins and nothing moves.
            present->Reset(old->Items());
            old->Reset({});
        }
}

} // namespace Corvanne::Core
