#pragma once

#include "Core/App/Profile/ProfileSection.hpp"
#include "Utilities/DateTime.hpp"

#include <optional>
#include <utility>
#include <vector>

namespace Corvanne::Core {

// Which days of the daily challenge the player has passed. In lists of two the current month comes first, then the one
// before it. All dates are the device's own.
class DailyChallengeProfile final : public ProfileSection {
    using DateTime = Utilities::DateTime;

public:
    Property<int> TotalPassedDays;                     // never taken back
    std::vector<int> MonthsGarde{0, 0};                // the next chest of each month
    std::optional<std::vector<int>> LastChestProgress; // passed days that the chest bar has shown
    ObservableList<int> ReceivedMonthChest{0, 0};
    ObservableList<int> PrevMonthPassedDays;
    ObservableList<int> CurrentMonthPassedDays;
    Property<DateTime> CurrentDay{DeviceDay()}; // as last seen
    Property<bool> FirstDailyOpen;              // whether the challenge was opened today
    DateTime SelectedDay;
    std::vector<std::pair<int, int>> RewardedDays; // month and day of earlier days that were paid for today
    // Old forms of the lists above.
    ObservableList<int> MonthReceivedChest, PassedPrevMonthDays, PassedCurrentMonthDays;

    // The latest day of the month that can still be played; without one the last day there is.
    DateTime GetLastNotPassedDay(bool current) const;
    // A day that was seen once stays, even if the clock is put back.
    DateTime Today() const { return std::max(CurrentDay.Value().Date(), DeviceDay()); }
    static DateTime DeviceDay();

    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<DailyChallengeProfile>(); }
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionLoaded() override;
};

} // namespace Corvanne::Core
