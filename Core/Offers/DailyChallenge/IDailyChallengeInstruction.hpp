#pragma once

#include "Utilities/DateTime.hpp"

#include <optional>

namespace Corvanne::Core {

// What the game knows of the levels behind the days.
struct IDailyChallengeInstruction {
    virtual ~IDailyChallengeInstruction() = default;

    virtual int DailyChallengeLevelsCount() const = 0;
    // The number that analytics know the player's next level by.
    virtual std::optional<int> MaxDailyLevelKey() const { return {}; }
    // Unless the game says otherwise, the levels follow each other through the year, and begin anew after the last.
    virtual int GetLevelNumber(const Utilities::DateTime& realDate) const
    {
        int day = realDate.DayOfYear(), count = DailyChallengeLevelsCount();
        return count > 0 ? (day - 1) % count + 1 : day;
    }
};

} // namespace Corvanne::Core
