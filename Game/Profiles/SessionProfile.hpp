#pragma once

#include "Core/Base/Profile/IQuickCopy.hpp"
#include "Core/Base/Profile/ProfileSection.hpp"
#include "Rules/Cells/CellType.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Levels/LevelData.hpp"
#include "Rules/RecordedGridData.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// A level as it was when its board began: an update may bring another one in its place.
struct BegunLevel {
    std::string Name; // its pack, and its number there
    Gameplay::LevelData Data;
    static void Describe(Utilities::MemberTable& table);
};

// The board that is being played in each gameplay mode, so that it can be taken up again after a menu or a restart of
// the program: the moves that can be taken back, the moves left, and the pictures of the tiles.
class SessionProfile final : public Core::ProfileSection, public Core::IQuickCopy {
    template <class T>
    using ByMode = std::map<Gameplay::GameplayMode, T>;

public:
    ByMode<std::vector<Gameplay::RecordedGridData>> RecordedStates; // oldest first; the last is the present board
    ByMode<Property<int>> Moves;                                    // left
    ByMode<int> StepsTaken;                                         // moves made on the board
    Property<bool> IsUndoEnabled;                                   // in the present mode
    ByMode<std::vector<Gameplay::SkinType>> SessionSkinTypes;       // the first is that of Type1
    ByMode<std::int64_t> InitializeStateHash;                       // of the level whose board is recorded
    ByMode<BegunLevel> Levels;                                      // that level; older builds did not save it
    // Not saved, and forgotten with a finished board: pictures that were drawn at random, and modes that were entered.
    ByMode<std::vector<Gameplay::SkinType>> RandomSessionSkinTypes;
    std::vector<Gameplay::GameplayMode> IsEntryOnGameScene;

    // None for what isn't a tile.
    Gameplay::SkinType GetSkinType(Gameplay::GameplayMode mode, Gameplay::CellType type) const;

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
    std::shared_ptr<const void> CopyOf(const Utilities::MemberInfo& member) const override;
};

} // namespace Corvanne::Pimbrel
