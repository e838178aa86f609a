#pragma once

#include "Core/App/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Scripts/Gameplay/Cells/CellType.hpp"
#include "Scripts/Gameplay/Cells/SkinType.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"
#include "Scripts/Gameplay/RecordedGridData.hpp"
#include "Utilities/Random.hpp"

#include <map>
#include <optional>
#include <vector>

namespace Corvanne::Gameplay {
struct LevelData;
}

namespace Corvanne::Pimbrel {

class MergesConfig;
class SessionInfo;
class UnlockItemsController;

// The board that is being played in each gameplay mode, so that it can be taken up again after a menu or a restart of
// the program: the moves that can be taken back, the moves left, and the pictures of the tiles.
class SessionProfile final : public Core::ProfileSection {
    template <class T>
    using ByMode = std::map<Gameplay::GameplayMode, T>;

public:
    ByMode<std::vector<Gameplay::RecordedGridData>> RecordedStates; // oldest first; the last is the present board
    ByMode<Property<int>> Moves;                                    // left
    Property<bool> IsUndoEnabled;                                   // in the present mode
    ByMode<std::vector<Gameplay::SkinType>> SessionSkinTypes;       // the first is that of Type1
    ByMode<std::int64_t> InitializeStateHash;                       // of the level whose board is recorded
    // Not saved, and forgotten with a finished board: pictures that were drawn at random, and modes that were entered.
    ByMode<std::vector<Gameplay::SkinType>> RandomSessionSkinTypes;
    std::vector<Gameplay::GameplayMode> IsEntryOnGameScene;

    // The board to go on with; null for none.
    const Gameplay::RecordedGridData* CurrentState() const;
    // The present mode's history.
    std::vector<Gameplay::RecordedGridData>& TryGetRecordedStates();
    // Books what a step of the rules means for the history.
    void RecordAction(Gameplay::MergesAction action, const Gameplay::StatePtr& state, const Gameplay::StepPtr& step);
    // Forgets the board of the present mode.
    void ClearData();
    // Forgets it too if it belongs to another level than this, or if it is damaged.
    void KeepDataOf(const Gameplay::LevelData& level);

    // Chooses the pictures of a new board. The first try shows those of the level; later ones draw others at random.
    void PopulateSkins(Gameplay::GameplayMode mode, const Gameplay::LevelData& level);
    // None for what is no tile.
    Gameplay::SkinType GetSkinType(Gameplay::GameplayMode mode, Gameplay::CellType type) const;

    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<SessionProfile>(); }
    static void Describe(Utilities::MemberTable& table);

private:
    Need<MergesConfig> _config{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<UnlockItemsController> _unlockItems{this};
    Utilities::Random _random = Utilities::Random::Fresh();
};

} // namespace Corvanne::Pimbrel
