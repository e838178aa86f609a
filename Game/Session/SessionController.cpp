/*
 * Turns the game's steps into session events. A step is handled twice: when the game changes, it
 * is recorded and announced, and when the board has finished showing it, its verdict decides
 * whether the session ends. A win is therefore reported first as completed and only later as
 * finished.
 */
#include "Game/Session/SessionController.hpp"

#include "Game/Board/MergesBoard.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Tutorial/TipsTutorialManager.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::StepPtr;

void SessionController::Initialize()
{
    // Drops earlier subscriptions, so a repeated call doesn't handle each step twice.
    _subscriptions.Clear();
    _subscriptions += Subscription(_game->OnGameChanged.Subscribe(
        [this](auto action, auto& state, auto& step) { OnStepStarted(action, state, step); }));
    _subscriptions +=
        _board->OnVisualizationStepFinished().Subscribe([this](const StepPtr& step) { CheckFinishedStep(step); });
}

void SessionController::OnStepStarted(Gameplay::MergesAction action, const Gameplay::StatePtr& state,
                                      const StepPtr& step)
{
    // Recorded first, so whoever hears of the change finds the step already in the history.
    _history->RecordAction(action, state, step);
    _onSessionChanged(step);
    CheckStartedStep(step);
}

void SessionController::CheckStartedStep(const StepPtr& step)
{
    for (auto verdict : step->PartsOf<Gameplay::ContinueGameStep>())
        if (verdict->GameState == Gameplay::ContinueGameState::Win)
            _onGameCompleted();
}

void SessionController::CheckFinishedStep(const StepPtr& step)
{
    for (auto verdict : step->PartsOf<Gameplay::ContinueGameStep>())
        ContinueGameFinished(verdict->GameState);
}

void SessionController::ContinueGameFinished(Gameplay::ContinueGameState state)
{
    using enum Gameplay::ContinueGameState;
    _continueGameState = state;
    switch (state) {
    case Continue:
        // Play could go on, but the moves may have run out: with a limit of 20, the 20th move
        // leaves 0 and the game is lost.
        return TryFailGame(false);
    case FailByMoves:
        return;
    case FailByOutOfSpace:
    case FailByLoop:
    case FailByIceWithTip:
        if (_moves->AreUsedUp())
            return _onGameFinished(false); // whatever else helps, no booster brings moves
        // The session isn't finished here, which leaves the player the chance to use a booster.
        if (_config->LosePopup || _sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge)
            _tips->ShowTip(TutorialType::FailTip);
        return;
    case FailByIce:
        return _onGameFinished(false);
    case Win:
        return _onGameFinished(true);
    }
}

// With ignoreMoves the game is lost at once; otherwise only if the level has a limit and its moves
// are gone.
void SessionController::TryFailGame(bool ignoreMoves)
{
    if (ignoreMoves || _moves->AreUsedUp())
        _onGameFinished(false);
}

} // namespace Corvanne::Pimbrel
