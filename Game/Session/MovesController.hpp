#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Property.hpp"
#include "Rules/Levels/LevelData.hpp"
#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class SessionInfo;
class SessionProfile;

// Counts the player's moves on the present board, and those that are left on a level with a limit.
class MovesController final : public Object {
public:
    void Initialize();
    void Dispose() { _subscription.Dispose(); }

    void SetLevel(std::shared_ptr<const Gameplay::LevelData> level) { _level = std::move(level); }
    bool MovesAvailable() const { return _level->Moves > 0; }
    bool IsInfinityMoves() const { return _level->Moves < 0; }
    // Left in the present mode. The counter may go below 0.
    Property<int>& Moves();
    bool AreUsedUp() { return !IsInfinityMoves() && Moves() < 1; }
    void ResetMoves();
    void AddMoves(int value);
    int TotalStepsTaken() const; // on the present board, including those before the program was started again

private:
    void CountMoves(const Gameplay::StepPtr& step);

    Need<SessionProfile> _profile{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<Gameplay::MergesGame> _game{this};
    std::shared_ptr<const Gameplay::LevelData> _level = std::make_shared<Gameplay::LevelData>();
    Subscription _subscription;
};

} // namespace Corvanne::Pimbrel
