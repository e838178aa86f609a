#pragma once

#include "Core/App/Profile/ProfileSection.hpp"
#include "Scripts/Gameplay/Cells/SkinType.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"
#include "Scripts/Gameplay/RecordedGridData.hpp"

#include <map>
#include <vector>

namespace Corvanne::Pimbrel {

class SessionInfo;

// The board that is being played in each gameplay mode, so that it can be taken up again.
class SessionProfile final : public Core::ProfileSection {
    template <class T>
    using ByMode = std::map<Gameplay::GameplayMode, T>;

public:
    ByMode<std::vector<Gameplay::RecordedGridData>> RecordedStates; // the moves that can be taken back, oldest first
    ByMode<Engine::Property<int>> Moves;                            // left
    // Not saved, and forgotten with a finished board: pictures that were drawn at random, and modes that were entered.
    ByMode<std::vector<Gameplay::SkinType>> RandomSessionSkinTypes;
    std::vector<Gameplay::GameplayMode> IsEntryOnGameScene;

    void Construct(SessionInfo& sessionInfo) { _sessionInfo = &sessionInfo; }

    // Forgets the board of the present mode.
    void ClearData();

    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<SessionProfile>(); }
    static void Describe(Utilities::MemberTable& table);

private:
    SessionInfo* _sessionInfo = nullptr;
};

} // namespace Corvanne::Pimbrel
