#pragma once

#include "Game/Walk/Worth.hpp"
#include "Utilities/CalendarDay.hpp"

#include <set>
#include <string>

namespace Corvanne::Pimbrel {

// What the player has reached and owns, as the game knows it: the things in their wallet, what they bought for good,
// the boards, orders and days that they have won, and what these have brought them nearer to.
class Possessions {
public:
    static bool AreKnown(); // once the game has started
    static Goods Count();
    static std::string DaysOf(const Utilities::CalendarDay& month); // the name of those that were won in it
    static bool IsGiftReady();
    // In their calendar, which a journey west doesn't turn back.
    static Utilities::CalendarDay Today();
    // What can't be counted yet: until a lesson is over it gives what it needs, and gives it back.
    static std::set<std::string> Lent();
};

} // namespace Corvanne::Pimbrel
