/*
 * Ties the daily challenge's settings, and the small structure nested in them, to their keys, and
 * gives each top-level setting a remote name as well.
 */
#include "Game/Configs/DailyChallengeConfig.hpp"

namespace Corvanne::Pimbrel {

void FirstOpenConfig::Describe(Utilities::MemberTable& table)
{
    // The nested keys are in snake case, unlike the section's own, and data has to spell them that
    // way.
    table.Member("level_number", &FirstOpenConfig::LevelNumber);
    table.Member("enable", &FirstOpenConfig::Enable);
}

const Utilities::MemberTable& DailyChallengeConfig::Members() const
{
    return Utilities::TableOf<DailyChallengeConfig>();
}
void DailyChallengeConfig::Describe(Utilities::MemberTable& table)
{
    table.Member("DCFirstOpen", &DailyChallengeConfig::DCFirstOpen).Remote("dc_first_open", true);
    table.Member("LevelLock", &DailyChallengeConfig::LevelLock).Remote("level_lock", true);
    table.Member("LevelLockCount", &DailyChallengeConfig::LevelLockCount).Remote("level_lock_count", true);
}

} // namespace Corvanne::Pimbrel
