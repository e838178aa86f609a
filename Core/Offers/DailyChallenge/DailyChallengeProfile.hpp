#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Utilities/CalendarDay.hpp"

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Core {

// Which days of the daily challenge the player has passed. In lists of two the current month comes first, then the one
// before it. All days are those of the device's calendar.
class DailyChallengeProfile final : public ProfileSection {
    using CalendarDay = Utilities::CalendarDay;

public:
    Property<int> TotalPassedDays;                     // never taken back
    std::vector<int> MonthsGarde{0, 0};                // the next chest of each month
    std::optional<std::vector<int>> LastChestProgress; // passed days that the chest bar has shown
    ObservableList<int> ReceivedMonthChest{0, 0};
    ObservableList<int> PrevMonthPassedDays;
    ObservableList<int> CurrentMonthPassedDays;
    Property<CalendarDay> CurrentDay{DeviceDay()}; // as last seen
    Property<bool> FirstDailyOpen;                 // whether the challenge was opened today
    CalendarDay SelectedDay;
    std::vector<std::pair<int, int>> RewardedDays;      // month and day of earlier days that were paid for today
    std::vector<std::pair<int, int>> OtherRewardedDays; // and on the day that the clock showed before
    CalendarDay OtherDay;
    // All other months, by names such as "2026-05". A clock that stood wrong comes back to them.
    struct Month {
        std::vector<int> PassedDays;
        int Grade = 0, ReceivedChests = 0, ChestProgress = 0;
        static void Describe(Utilities::MemberTable& table);
    };
    std::map<std::string, Month> OtherMonths;
    // Old forms of the lists above.
    ObservableList<int> MonthReceivedChest, PassedPrevMonthDays, PassedCurrentMonthDays;

    // The latest day of the month that can still be played; without one the last day there is.
    CalendarDay GetLastNotPassedDay(bool current) const;
    const CalendarDay& Today() const { return CurrentDay.Value(); }
    // The place of the day's month in the lists of two; none for all other months.
    std::optional<std::size_t> IndexOf(const CalendarDay& day) const;
    // These book in the month that is meant, even when it isn't this one any more.
    void PassDay(const CalendarDay& day);
    void ReceiveChest(const CalendarDay& month, int chests); // one of so many
    // Brings that day's month and the one before it forward, as the player left them.
    void TurnTo(const CalendarDay& day);
    static CalendarDay DeviceDay();

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionLoaded() override;

private:
    void PutAway(std::size_t index, const CalendarDay& day);
    void BringForward(std::size_t index, const CalendarDay& day);
};

} // namespace Corvanne::Core
