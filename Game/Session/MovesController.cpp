/*
 * Keeps two numbers for each gameplay mode in the session profile: moves left and steps taken.
 * Game steps drive both, and the level's limit gives the first its starting value.
 */
#include "Game/Session/MovesController.hpp"

#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

void MovesController::Initialize()
{
    _subscription = Subscription(
        _game->OnGameChanged.Subscribe([this](auto, auto&, const Gameplay::StepPtr& step) { CountMoves(step); }));
}

// Fills in a missing counter first, which also sets the steps taken in that mode to 0.
Property<int>& MovesController::Moves()
{
    auto mode = _sessionInfo->GameplayMode;
    if (!_profile->Moves.contains(mode))
        ResetMoves();
    return _profile->Moves[mode];
}

void MovesController::ResetMoves()
{
    _profile->StepsTaken[_sessionInfo->GameplayMode] = 0;
    _profile->Moves[_sessionInfo->GameplayMode] = _level->Moves;
}

int MovesController::TotalStepsTaken() const
{
    auto steps = _profile->StepsTaken.find(_sessionInfo->GameplayMode);
    return steps == _profile->StepsTaken.end() ? 0 : steps->second;
}

void MovesController::AddMoves(int value)
{
    // Without a counter yet, the level's limit is the base: 20 moves and 5 added give 25.
    auto& moves = _profile->Moves.try_emplace(_sessionInfo->GameplayMode, _level->Moves).first->second;
    moves = moves.Value() + value;
    _profile->Save();
}

void MovesController::CountMoves(const Gameplay::StepPtr& step)
{
    for (auto counted = step->PartsOf<Gameplay::IStepWithMoves>().size(); counted > 0; --counted) {
        // This asks whether the level has a limit, not whether moves are left; steps are counted
        // either way.
        if (MovesAvailable())
            Moves() = Moves().Value() - 1;
        ++_profile->StepsTaken[_sessionInfo->GameplayMode];
    }
}

} // namespace Corvanne::Pimbrel
