#pragma once

#include "Rules/GameplayTypes.hpp"
#include "Rules/Steps/MergesStep.hpp"
#include "Utilities/Event.hpp"
#include "Utilities/Random.hpp"

#include <memory>
#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// The puzzle itself, and the only way in which a board changes. Every action runs a fixed chain of steps; each step is
// computed from the board as the one before left it, applied if it makes sense, and announced at once.
class MergesGame {
public:
    explicit MergesGame(std::uint64_t seed) : Sequence(seed) {}
    MergesGame(const MergesGame&) = delete;

    // Raised for every applied step, with the board after it. Subscribe answers with the function that unsubscribes.
    Utilities::Event<MergesAction, const StatePtr&, const StepPtr&> OnGameChanged;
    Utilities::Random Sequence; // every random tile comes from here

    const StatePtr& State() const { return _state; }
    const std::shared_ptr<const Gameplay::LevelData>& LevelData() const { return _level; }
    // Whether the board has ended and takes no more moves.
    bool IsCompleted() const { return _isCompleted; }

    // Takes over a board, new or saved; cells that it leaves unset come from the level.
    void Initialize(StatePtr state, std::shared_ptr<const Gameplay::LevelData> level);
    // The same for a new board of the level.
    void Initialize(std::shared_ptr<const Gameplay::LevelData> level);
    // Sets the board up for play. Like the other actions, it answers with the verdict after its last step.
    ContinueGameState InitializeGame(bool isFirstEntry, bool checkFail);
    // `moved` starts with the tile at the open end of its box; `reverted` holds the lifted tiles that found no place.
    ContinueGameState MoveCells(std::span<const Move> moved, std::span<const Coord> reverted, bool checkFail);
    ContinueGameState ShiftCell(std::span<const Move> moved, std::span<const Coord> reverted,
                                std::span<const Move> shifted, bool checkFail);
    // Takes back the steps of the latest record; `state` is the board of the record before it. Answers false and leaves
    // everything as it is when the board is damaged or tiles would be lost or doubled, as with some shifts.
    bool UndoGrid(const StatePtr& state, std::span<const StepPtr> steps, bool checkFail);
    void Shuffle();
    // Opens `count` locked slots, taken from the end of `coords`.
    void ReviveGame(std::vector<Coord>& coords, int count);
    void IncreaseBox(Coord slot, bool isRevive = false);
    // Whether a stuck board would go on with the slots that one video brings, all in this box. Nobody hears of the
    // trial.
    bool HelpsToIncrease(const Box& box) const;
    void TryCompleteBox(bool isForce);
    ContinueGameState TryContinueGame(bool checkFail);
    void CompleteGame() { _isCompleted = true; }

    // A new board with the cells of the level, not yet set up.
    static std::shared_ptr<MergesState> GetInitialState(const Gameplay::LevelData& level);
    // Makes that board the current one.
    const StatePtr& ResetGame(const Gameplay::LevelData& level);
    // What InitializeGame would do first, for views that show a board without playing it.
    StepPtr GetInitializeGridStep(bool isFirstEntry, StatePtr state, std::shared_ptr<const Gameplay::LevelData> level);

    // Applies and announces a step if it makes sense; answers whether it did.
    bool ApplyStep(const StepPtr& step, MergesAction action);

private:
    void RevertStep(const MergesStep& step);
    ContinueGameState FinishMove(std::span<const Move> moved, std::span<const Coord> reverted, bool checkFail);

    StatePtr _state;
    std::shared_ptr<const Gameplay::LevelData> _level;
    bool _isCompleted = false;
};

} // namespace Corvanne::Gameplay
