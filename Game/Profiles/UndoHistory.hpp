#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/RecordedGridData.hpp"

namespace Corvanne::Gameplay {
struct LevelData;
}

namespace Corvanne::Pimbrel {

class MergesConfig;
class SessionInfo;
class SessionProfile;
struct BegunLevel;

// Keeps the boards of the present mode that the player can go back to. The latest of them is the one to go on with
// after a menu or a restart of the program.
class UndoHistory final : public Object {
public:
    // The board to go on with; null for none.
    const Gameplay::RecordedGridData* CurrentState() const;
    std::vector<Gameplay::RecordedGridData>& TryGetRecordedStates();
    // Books what a step of the rules means for the history.
    void RecordAction(Gameplay::MergesAction action, const Gameplay::StatePtr& state, const Gameplay::StepPtr& step);
    // Forgets the board, and the moves left on it.
    void ClearData();
    // The level to play when this one is due. Whoever is in the middle of it plays on with the one they know, even if
    // it has been changed meanwhile. A changed daily board begins anew, and so does one whose record is damaged.
    std::shared_ptr<const Gameplay::LevelData> LevelToPlay(BegunLevel due);

private:
    bool CanGoOnWith(const Gameplay::LevelData& level) const;

    Need<MergesConfig> _config{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<SessionProfile> _profile{this};
};

} // namespace Corvanne::Pimbrel
