#include "Scripts/Profiles/SessionProfile.hpp"

#include "Scripts/Profiles/SessionInfo.hpp"

namespace Corvanne::Pimbrel {

void SessionProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("RecordedStates", &SessionProfile::RecordedStates);
    table.Member("Moves", &SessionProfile::Moves);
}

void SessionProfile::ClearData()
{
    RecordedStates.erase(_sessionInfo->GameplayMode);
    Moves.erase(_sessionInfo->GameplayMode);
    Save();
}

} // namespace Corvanne::Pimbrel
