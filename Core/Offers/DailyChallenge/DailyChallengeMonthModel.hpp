#pragma once

#include "Utilities/DateTime.hpp"

#include <optional>
#include <vector>

namespace Corvanne::Core {

class DailyChallengeProfile;

// What one cell of the calendar shows.
struct DailyChallengeDayModel {
    enum class States { Empty, NotPassed, Passed, Selected, Future };

    States State = States::Empty;
    std::optional<int> Number; // none outside the month
};

// A month as a grid of cells, seven in a row, from Sunday on.
struct DailyChallengeMonthModel {
    int Year = 0, Number = 0; // January is 1
    std::vector<DailyChallengeDayModel> Days;

    DailyChallengeMonthModel() = default;
    DailyChallengeMonthModel(const DailyChallengeProfile& profile, bool isCurrent, int cells);
};

} // namespace Corvanne::Core
