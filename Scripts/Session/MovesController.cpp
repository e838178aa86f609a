/*
 * Keeps the moves of each gameplay mode in the profile and counts them down as the game reports
 * its steps. A mode without an entry starts with the level's own number.
 */
#include "Scripts/Session/MovesController.hpp"

#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"

namespace Corvanne::Pimbrel {

void MovesController::Initialize()
{
    _subscription = Subscription(
        _game->OnGameChanged.Subscribe([this](auto, auto&, const Gameplay::StepPtr& step) { CountMoves(step); }));
}

Property<int>& MovesController::Moves()
{
    auto mode = _sessionInfo->GameplayMode;
    // A first read in a mode also sets _totalStepsTaken back to 0, through ResetMoves.
    if (!_profile->Moves.contains(mode))
        ResetMoves();
    return _profile->Moves[mode];
}

void MovesController::ResetMoves()
{
    _totalStepsTaken = 0;
    _profile->Moves[_sessionInfo->GameplayMode] = _level->Moves;
}

void MovesController::AddMoves(int value)
{
    auto& moves = _profile->Moves.try_emplace(_sessionInfo->GameplayMode, _level->Moves).first->second;
    moves = moves.Value() + value;
    _profile->Save();
}

void MovesController::CountMoves(const Gameplay::StepPtr& step)
{
    // One step may hold several counted parts: three of them raise the total by 3, while Moves
    // falls only as long as MovesAvailable holds.
    for (auto counted = step->PartsOf<Gameplay::IStepWithMoves>().size(); counted > 0; --counted) {
        ++_totalStepsTaken;
        if (MovesAvailable())
            Moves() = Moves().Value() - 1;
    }
}

} // namespace Corvanne::Pimbrel
