#pragma once

#include "Game/Walk/Worth.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>

namespace Corvanne::Pimbrel {

// What the player may have for nothing: a gift has its time, a chest its boards or days, and an offer's presents their
// number.
class Rights {
public:
    void PassTime(const Utilities::DateTime& now);
    void WinBoard() { ++_boardsSinceChest; }
    void WinDay(const std::string& day); // as the log writes it, such as "31.12"

    // False for what comes too early or too often, after so many of its campaign and of its own kind.
    bool Take(const Worth& worth, const Worth::Offered& offered, int hadOfCampaign, int hadOfProduct);
    // The place of the calendar's next chest among those of its month; none without enough days.
    std::optional<int> OpenDailyChest(const Worth& worth);

    static void Describe(Utilities::MemberTable& table);

private:
    struct Month {
        int WonDays = 0, Chests = 0;
        static void Describe(Utilities::MemberTable& table);
    };
    Month& MonthOf(int year, int month);

    Utilities::DateTime _clock; // as last seen
    double _secondsSinceGift = 0;
    int _boardsSinceChest = 0;
    std::map<std::string, Month> _months; // by names such as "2026-01"
};

} // namespace Corvanne::Pimbrel
