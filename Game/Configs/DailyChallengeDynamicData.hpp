#pragma once

#include "Utilities/MemberTable.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// Levels of a daily challenge as lists of numbers, for levels that are composed while the game runs.
struct DailyChallengeDynamicItemData {
    std::vector<int> Items;

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Items", &DailyChallengeDynamicItemData::Items);
    }
};

struct DailyChallengeDynamicData {
    std::vector<DailyChallengeDynamicItemData> Levels;

    static void Describe(Utilities::MemberTable& table) { table.Member("Levels", &DailyChallengeDynamicData::Levels); }
};

} // namespace Corvanne::Pimbrel
