/*
 * Names the progress values of one way of playing for the saved profile; CommonProfile holds one
 * such record for each progress mode.
 */
#include "Core/Base/Profile/LevelsInfo.hpp"

namespace Corvanne::Core {

void LevelsInfo::Describe(Utilities::MemberTable& table)
{
    table.Member("PassedLevels", &LevelsInfo::PassedLevels);
    table.Member("LevelsCount", &LevelsInfo::LevelsCount);
    table.Member("RandomLevelsChain", &LevelsInfo::RandomLevelsChain);
    table.Member("CompletedLevelsCount", &LevelsInfo::CompletedLevelsCount);
    table.Member("LevelAttempts", &LevelsInfo::LevelAttempts);
}

} // namespace Corvanne::Core
