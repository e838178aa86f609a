#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class MergesBoard;
class MovesController;
class PimbrelSessionConfig;
class SessionInfo;
class TipsTutorialManager;
class UndoHistory;

// Watches every step of the rules, when it is applied and again when the player has seen it, and decides when the board
// has ended.
class SessionController final : public Object {
public:
    const Subject<const Gameplay::StepPtr&>& OnSessionChanged() const
    {
        return _onSessionChanged;
    } // a step was applied
    const Subject<>& OnGameCompleted() const { return _onGameCompleted; } // the board is won; nothing of it is seen yet
    const Subject<bool>& OnGameFinished() const { return _onGameFinished; } // the player has seen the end: won or lost

    void Initialize();
    void Dispose() { _subscriptions.Clear(); }

    // Ends the board as lost if no moves are left, or in any case.
    void TryFailGame(bool ignoreMoves);
    // The latest verdict that the player has seen.
    Gameplay::ContinueGameState ContinueGameState() const { return _continueGameState; }

private:
    Subject<const Gameplay::StepPtr&> _onSessionChanged;
    Subject<> _onGameCompleted;
    Subject<bool> _onGameFinished;

    void OnStepStarted(Gameplay::MergesAction action, const Gameplay::StatePtr& state, const Gameplay::StepPtr& step);
    void CheckStartedStep(const Gameplay::StepPtr& step);
    void CheckFinishedStep(const Gameplay::StepPtr& step);
    void ContinueGameFinished(Gameplay::ContinueGameState state);

    Need<MergesBoard> _board{this};
    Need<Gameplay::MergesGame> _game{this};
    Need<UndoHistory> _history{this};
    Need<MovesController> _moves{this};
    Need<TipsTutorialManager> _tips{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<SessionInfo> _sessionInfo{this};
    Gameplay::ContinueGameState _continueGameState = Gameplay::ContinueGameState::Continue;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
