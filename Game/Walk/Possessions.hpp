#pragma once

#include "Game/Walk/Worth.hpp"

namespace Corvanne::Pimbrel {

// What the player has reached and owns, as the game knows it: the things in his wallet, what he bought for good, and the
// boards and days that he has won.
class Possessions {
public:
    static bool AreKnown(); // once the game has started
    static Goods Count();
    // A lesson gives what it needs, and gives it back: until it is over, such things can't be counted.
    static bool IsLent(const std::string& name);
};

} // namespace Corvanne::Pimbrel
