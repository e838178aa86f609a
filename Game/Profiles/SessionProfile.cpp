/*
 * Names what is saved of the boards in play and finds the picture for a tile. Members passed to
 * LeaveOut live only as long as the program runs.
 */
#include "Game/Profiles/SessionProfile.hpp"

namespace Corvanne::Pimbrel {

void BegunLevel::Describe(Utilities::MemberTable& table)
{
    table.Member("Name", &BegunLevel::Name);
    table.Member("Data", &BegunLevel::Data);
}

const Utilities::MemberTable& SessionProfile::Members() const { return Utilities::TableOf<SessionProfile>(); }
void SessionProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("RecordedStates", &SessionProfile::RecordedStates);
    table.Member("Moves", &SessionProfile::Moves);
    table.Member("StepsTaken", &SessionProfile::StepsTaken);
    table.Member("IsUndoEnabled", &SessionProfile::IsUndoEnabled);
    table.Member("SessionSkinTypes", &SessionProfile::SessionSkinTypes);
    table.Member("InitializeStateHash", &SessionProfile::InitializeStateHash);
    table.Member("Levels", &SessionProfile::Levels);
    table.LeaveOut(&SessionProfile::RandomSessionSkinTypes);
    table.LeaveOut(&SessionProfile::IsEntryOnGameScene);
}

std::shared_ptr<const void> SessionProfile::CopyOf(const Utilities::MemberInfo& member) const
{
    using Boards = decltype(RecordedStates);
    // The recorded boards are handed over as a copy of their own, so later moves don't change what
    // its holder reads. For other members null says that there is no such copy.
    return member.name == "RecordedStates" ? std::make_shared<const Boards>(RecordedStates) : nullptr;
}

Gameplay::SkinType SessionProfile::GetSkinType(Gameplay::GameplayMode mode, Gameplay::CellType type) const
{
    using Gameplay::CellType, Gameplay::SkinType;
    auto skins = SessionSkinTypes.find(mode);
    if (RoleOf(type) != Gameplay::CellRole::Tile || type == CellType::AnyCell || skins == SessionSkinTypes.end())
        return SkinType::None;
    // Counted from Type1, so Type1 reads entry 0 and the type after it entry 1. A value below
    // Type1 would wrap round to a huge index; like one past the end of the list, it gives None.
    auto index = static_cast<std::size_t>(type) - static_cast<std::size_t>(CellType::Type1);
    return index < skins->second.size() ? skins->second[index] : SkinType::None;
}

} // namespace Corvanne::Pimbrel
