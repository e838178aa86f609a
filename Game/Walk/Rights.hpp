#pragma once

#include "Game/Walk/Worth.hpp"
#include "Utilities/CalendarDay.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>
#include <set>

namespace Corvanne::Pimbrel {

// What the player may have for nothing: a gift has its time, a chest its boards or days, and an offer its own time and
// a number of presents.
class Rights {
public:
    // Has to hear of every time that the clock shows.
    void PassTime(const Utilities::DateTime& now);
    const Utilities::DateTime& Clock() const { return _clock; } // as last seen
    // As the log writes it, such as "31.12". None if it was won before.
    std::optional<Utilities::CalendarDay> WinDay(const std::string& day, const Utilities::CalendarDay& today);

    // False for what comes too early or too often, after so many of its campaign and of its own kind.
    bool Take(const Worth& worth, const Worth::Offered& offered, int hadOfCampaign, int hadOfProduct);
    // The place of the calendar's next chest among those of its month; none without enough days.
    std::optional<int> OpenDailyChest(const Worth& worth);
    // When the campaign's offer began last, and the name that it has since then.
    Utilities::DateTime BeginningOfOffer(const Worth& worth, const std::string& campaign) const;
    std::string NameOfOffer(const Worth& worth, const std::string& campaign) const;
    // By such a name.
    bool IsStanding(const Worth& worth, const std::string& offer) const;

    // After so many gifts. Between these two the clock leaves a doubt.
    bool MayHaveGift(const Worth& worth, int before) const;
    bool MustHaveGift(const Worth& worth, int before) const;

    static void Describe(Utilities::MemberTable& table);

private:
    struct Month {
        std::set<int> WonDays;
        int Chests = 0;
        static void Describe(Utilities::MemberTable& table);
    };
    static std::string NameOf(const Utilities::CalendarDay& day);

    Utilities::DateTime _clock;
    double _secondsSinceGift = 0;
    bool _wasClockPutBack = false;        // since the last gift
    Utilities::DateTime _firstStart;      // of the game, whose offers all count from it
    std::map<std::string, Month> _months; // by names such as "2026-01"
};

} // namespace Corvanne::Pimbrel
