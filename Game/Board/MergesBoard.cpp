/*
 * Shows the game's steps as animations, one after the other. The subscription made in Initialize
 * queues each step, and the first one starts a PlaySteps loop, which shows a step through the
 * visualizer for its kind, reports it and takes the next until the queue is empty. Dispose cancels
 * the level's token, and the loop asks for that token after its waits and after the reports,
 * because a subscriber may have closed the level meanwhile. Waiters and subscribers learn of a
 * finished run through _run and _onVisualizationFinished.
 */
#include "Game/Board/MergesBoard.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/IdleController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Packages/PackagesController.hpp"
#include "Game/Board/VisualizeSteps/ApplyOvenVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/CompleteBoxVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/DestroyObstaclesVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/IncreaseBoxVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/InitializeGridVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/MoveCellsVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/ReShuffleVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/ShiftCellsVisualizeStep.hpp"
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"
#include "Game/Board/VisualizeSteps/WinGameVisualizeStep.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Steps/CombineStep.hpp"
#include "Rules/Steps/MarkerSteps.hpp"
#include "Rules/Steps/UndoStateStep.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::StepPtr;

namespace {

constexpr double departureSeconds = 0.3; // until a packed board's package is out of sight

// Shows a step of the kind for which the class was made.
template <class Visualizer>
struct By {
    MergesBoard& board;
    const StepPtr& step;

    Task<> operator()(const typename Visualizer::StepType* own) const
    {
        // Points at the concrete step but shares ownership with the StepPtr, so the step lives for
        // as long as the visualizer holds it.
        std::shared_ptr<const typename Visualizer::StepType> shared(step, own);
        return std::make_shared<Visualizer>(board, std::move(shared))->Apply();
    }
};

// Joins the operator() of all cases into one overload set, from which the pointer type of the step
// picks.
template <class... Cases>
struct Choice : Cases... {
    using Cases::operator()...;
};

// Shows a step by the line for its kind; without one for each kind it does not compile. The task ends when the next
// step may be shown.
Task<> Show(MergesBoard& board, const StepPtr& step)
{
    // Not a coroutine, so the exception leaves Show at once. PlaySteps catches it all the same,
    // since it calls Show inside its try.
    auto refuse = [&]() -> Task<> {
        throw std::invalid_argument("Can't find visualizer for " + std::string(step->TypeName()));
    };
    Choice choice{
        By<ApplyOvenVisualizeStep>(board, step),
        By<CompleteBoxVisualizeStep>(board, step),
        By<DestroyObstaclesVisualizeStep>(board, step),
        By<IncreaseBoxVisualizeStep>(board, step),
        By<InitializeGridVisualizeStep>(board, step),
        By<InvertedDestroyIceVisualizeStep>(board, step),
        By<InvertedMoveCellsVisualizeStep>(board, step),
        By<InvertedShiftCellVisualizeStep>(board, step),
        By<MoveCellsVisualizeStep>(board, step),
        By<ReShuffleVisualizeStep>(board, step),
        By<ShiftCellsVisualizeStep>(board, step),
        [&](const Gameplay::ContinueGameStep* verdict) {
            bool isWin = verdict->GameState == Gameplay::ContinueGameState::Win;
            return isWin ? By<WinGameVisualizeStep>(board, step)(verdict) : FinishedTask();
        },
        [&](const Gameplay::CombineStep* combined) {
            // A member may itself be a CombineStep, hence the recursion. PlaySteps reports the
            // combined step once and not its members.
            std::vector<Task<>> members;
            for (auto& member : combined->AvailableSteps())
                members.push_back(Show(board, member));
            return WhenAll(std::move(members));
        },
        // They only tell that something happened.
        [](const Gameplay::ReviveGameStep*) { return FinishedTask(); },
        [](const Gameplay::UndoStateStep*) { return FinishedTask(); },
        // The game never raises them.
        [&](const Gameplay::FailGameStep*) { return refuse(); },
        [&](const Gameplay::LevelCheckMoveCellsStep*) { return refuse(); },
    };
    // Show is not a coroutine either: choice dies when it returns, so a case must hand out a task
    // that no longer needs its captures.
    return std::visit([&](auto own) -> Task<> { return choice(own); }, step->Kind());
}

// Whatever goes wrong must not keep the player from playing on.
template <class Action>
void Protect(const std::string& context, Action action)
{
    // An exception that escaped into PlaySteps would leave _isPlaying true, and no later step of
    // the level would start the loop again.
    try {
        action();
    } catch (...) {
        Log::Exception(std::current_exception(), context);
    }
}

} // namespace

// ---- A level

void MergesBoard::Initialize()
{
    // Ends an earlier level first, so that a second Initialize does not subscribe twice.
    Dispose();
    _level +=
        Subscription(_game->OnGameChanged.Subscribe([this](auto, auto&, const StepPtr& step) { OnGameChanged(step); }));
    _boardSettings->IdleController().Initialize();
}

Task<> MergesBoard::Reset()
{
    // Taken before the wait, so that it is the token of the level in which Reset began.
    auto token = CancellationToken();
    ClearBoard();
    _cameraController->ResetCamera();
    // Not awaited, so the packages leave during the delay below. The idle controller, disposed by
    // ClearBoard, comes back only if the level lasts through that delay.
    Detach(_boardSettings->PackagesController().HidePackages());
    // The next board turns up while the camera still glides back.
    if (co_await TryDelay(departureSeconds, token))
        _boardSettings->IdleController().Initialize();
}

void MergesBoard::Dispose()
{
    // The token goes first. An old loop that wakes up later finds it cancelled and returns without
    // touching the flags, which may belong to the next level by then.
    _level.Clear();
    _steps.clear();
    _isPlaying = _isDamaged = false;
    _run.TryCancel();
    Visualizing = false;
    if (!_boardSettings->IsAlive())
        return; // the whole scene is gone
    _boardSettings->PackagesController().Dispose();
    ClearBoard();
}

void MergesBoard::ClearBoard()
{
    IsGridInitialized = false;
    // Ended while the views that it may refer to still exist.
    _inputManager->TryCancelCurrentOperation();
    _boardSettings->IdleController().Dispose();
    // Back to their pools, before the boxes that they stand in are destroyed.
    _cellsContainer->Clear();
    _featsContainer->Clear();
    _boardSettings->BoxController().Dispose();
}

// ---- The steps

void MergesBoard::OnGameChanged(const StepPtr& step)
{
    _steps.push_back(step);
    // One loop at a time: steps that arrive while it runs only join the queue, which keeps their
    // order.
    if (!std::exchange(_isPlaying, true))
        Detach(PlaySteps());
}

// Visualizing is asked first because between two runs _run still holds the result of the last one.
Task<> MergesBoard::WaitVisualizing() const { return Visualizing ? _run.GetTask() : FinishedTask(); }

Task<> MergesBoard::PlaySteps()
{
    auto token = CancellationToken();
    // Whoever closes the game ends the animations first.
    auto isClosed = [&] { return token.stop_requested() || !_boardSettings->IsActiveAndEnabled(); };
    while (!_steps.empty()) {
        // Renewed before Visualizing turns true, so that whoever reacts to the change waits for
        // this run and not for the last.
        _run = {};
        Visualizing = true;
        while (!_steps.empty()) {
            // Moved out, so that Dispose can empty the queue while this step is being shown.
            auto step = std::move(_steps.front());
            _steps.pop_front();
            if (!co_await TryNextFrame(token))
                co_return;
            try {
                co_await Show(*this, step);
            } catch (...) {
                if (!isClosed()) {
                    Log::Exception(std::current_exception(), "The board can't show a " + std::string(step->TypeName()));
                    // Without a built grid there are no views to repair. The repair waits until
                    // the queue is empty, so several failed steps cost one respawn from the
                    // current state.
                    _isDamaged = IsGridInitialized;
                }
            }
            if (isClosed())
                co_return;
            Report(step);
            if (token.stop_requested())
                co_return;
        }
        if (std::exchange(_isDamaged, false))
            Protect("The board can't be shown anew", [&] { VisualStepUtils::SpawnCells(*this, *_game->State()); });
        // Visualizing stays true while the subscribers are told. Steps that they raise land in the
        // queue, and the outer loop shows them as a new run.
        _run.TrySet();
        Protect("The game can't go on after a move", [&] { _onVisualizationFinished(); });
        if (token.stop_requested())
            co_return;
        Visualizing = false;
    }
    _isPlaying = false;
}

void MergesBoard::Report(const StepPtr& step)
{
    Protect("The game can't go on after a " + std::string(step->TypeName()),
            [&] { _onVisualizationStepFinished(step); });
}

} // namespace Corvanne::Pimbrel
