#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Rules/Steps/MergesStep.hpp"

#include <deque>

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class CameraController;
class CellsContainer;
class FeatsContainer;
class InputManager;
class MergesConfig;
class MovingController;
class MovingManager;
struct IMergesSession;

// Shows on the board what the rules have done. The rules answer a move at once with a handful of steps; these are
// queued and shown one after the other, in the order in which they came. Most of them only start their animations, so
// that the player can go on after a few frames.
class MergesBoard final : public Object, public IDisposable {
public:
    // Steps are waiting or being shown.
    Property<bool> Visualizing;
    // Every step is reported once it has been shown, even one that shows nothing or failed to.
    const Subject<const Gameplay::StepPtr&>& OnVisualizationStepFinished() const
    {
        return _onVisualizationStepFinished;
    }
    // All steps so far have been shown.
    const Subject<>& OnVisualizationFinished() const { return _onVisualizationFinished; }
    bool IsGridInitialized = false; // the views of the present board have been built

    // ---- One level: Initialize, a board, Reset, the next board, …, Dispose
    void Initialize();
    // Clears away a board that was won, its tiles at once.
    Task<> Reset();
    void Dispose() override;

    // Ends when every step so far has been shown; cancelled if the level ends before.
    Task<> WaitVisualizing() const;

    // ---- For those who show steps
    std::stop_token CancellationToken() { return _level.Token(); } // cancelled by Dispose
    Gameplay::MergesGame& Game() const { return *_game; }
    Pimbrel::BoardSettings& BoardSettings() const { return *_boardSettings; }
    Pimbrel::MovingController& MovingController() const { return *_movingController; }
    Pimbrel::MovingManager& MovingManager() const { return *_movingManager; }
    Pimbrel::CameraController& CameraController() const { return *_cameraController; }
    Pimbrel::CellsContainer& CellsContainer() const { return *_cellsContainer; }
    Pimbrel::FeatsContainer& FeatsContainer() const { return *_featsContainer; }
    Pimbrel::MergesConfig& MergesConfig() const { return *_mergesConfig; }
    IMergesSession& Session() const { return *_session; }

private:
    Subject<const Gameplay::StepPtr&> _onVisualizationStepFinished;
    Subject<> _onVisualizationFinished;

    void ClearBoard();
    void OnGameChanged(const Gameplay::StepPtr& step);
    Task<> PlaySteps();
    void Report(const Gameplay::StepPtr& step);

    Need<Gameplay::MergesGame> _game{this};
    Need<Pimbrel::BoardSettings> _boardSettings{this};
    Need<Pimbrel::MovingController> _movingController{this};
    Need<Pimbrel::MovingManager> _movingManager{this};
    Need<Pimbrel::CameraController> _cameraController{this};
    Need<Pimbrel::CellsContainer> _cellsContainer{this};
    Need<Pimbrel::FeatsContainer> _featsContainer{this};
    Need<Pimbrel::MergesConfig> _mergesConfig{this};
    Need<IMergesSession> _session{this};
    Need<InputManager> _inputManager{this};

    std::deque<Gameplay::StepPtr> _steps;
    CompletionSource<> _run; // of the steps that are being shown
    bool _isPlaying = false; // steps are taken from the queue
    bool _isDamaged = false; // a step could not be shown, so the views are to be made anew
    Disposables _level;
};

} // namespace Corvanne::Pimbrel
