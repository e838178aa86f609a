#pragma once

#include "Game/Walk/Worth.hpp"
#include "Utilities/CalendarDay.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>
#include <set>

namespace Corvanne::Pimbrel {

// What the player may have for nothing: a gift has its time, a chest its boards or days, and an offer's presents their
// number.
class Rights {
public:
    void PassTime(const Utilities::DateTime& now);
    void WinBoard() { ++_boardsSinceChest; }
    // As the log writes it, such as "31.12". False if it was won before.
    bool WinDay(const std::string& day, const Utilities::CalendarDay& today);

    // False for what comes too early or too often, after so many of its campaign and of its own kind.
    bool Take(const Worth& worth, const Worth::Offered& offered, int hadOfCampaign, int hadOfProduct);
    // The place of the calendar's next chest among those of its month; none without enough days.
    std::optional<int> OpenDailyChest(const Worth& worth);

    static void Describe(Utilities::MemberTable& table);

private:
    struct Month {
        std::set<int> WonDays;
        int Chests = 0;
        static void Describe(Utilities::MemberTable& table);
    };
    Month& MonthOf(int year, int month);

    Utilities::DateTime _clock; // as last seen
    double _secondsSinceGift = 0;
    int _boardsSinceChest = 0;
    std::map<std::string, Month> _months; // by names such as "2026-01"
};

} // namespace Corvanne::Pimbrel
