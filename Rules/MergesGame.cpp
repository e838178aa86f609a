#include "Rules/MergesGame.hpp"

#include "Rules/Solver/WinSearch.hpp"
#include "Rules/Steps/ApplyOvenStep.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Rules/Steps/DestroyObstaclesStep.hpp"
#include "Rules/Steps/IncreaseBoxStep.hpp"
#include "Rules/Steps/InitializeGridStep.hpp"
#include "Rules/Steps/MarkerSteps.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"
#include "Rules/Steps/ReShuffleStep.hpp"
#include "Rules/Steps/ShiftCellStep.hpp"
#include "Rules/Steps/UndoStateStep.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

namespace {

// Whether two boards hold the same tiles and slots, wherever they are.
bool HoldTheSame(const MergesState& a, const MergesState& b)
{
    return std::ranges::is_permutation(a.Cells.Storage(), b.Cells.Storage(), {}, &MergesCell::CellType,
                                       &MergesCell::CellType);
}

} // namespace

void MergesGame::Initialize(StatePtr state, std::shared_ptr<const Gameplay::LevelData> level)
{
    _state = std::move(state);
    _level = std::move(level);
    if (!_level->InitialValues || std::ranges::find(_state->Cells.Storage(), CellType::None, &MergesCell::CellType) ==
                                      _state->Cells.Storage().end())
        return;
    auto filled = std::make_shared<MergesState>(*_state);
    for (auto& [at, cell] : _level->InitialValues->ToDictionary())
        if ((*filled)[at].CellType == CellType::None)
            (*filled)[at] = cell;
    _state = std::move(filled);
}

void MergesGame::Initialize(std::shared_ptr<const Gameplay::LevelData> level)
{
    auto state = std::make_shared<MergesState>(*level);
    Initialize(std::move(state), std::move(level));
}

ContinueGameState MergesGame::InitializeGame(bool isFirstEntry, bool checkFail)
{
    _isCompleted = false;
    ApplyStep(InitializeGridStep::CalculateStep(_state, _level, Sequence, isFirstEntry), MergesAction::Initialize);
    TryCompleteBox(true);
    return TryContinueGame(checkFail);
}

ContinueGameState MergesGame::MoveCells(std::span<const Move> moved, std::span<const Coord> reverted, bool checkFail)
{
    ApplyStep(MoveCellsStep::CalculateStep(_state, moved), MergesAction::Recordable);
    return FinishMove(moved, reverted, checkFail);
}

ContinueGameState MergesGame::ShiftCell(std::span<const Move> moved, std::span<const Coord> reverted,
                                        std::span<const Move> shifted, bool checkFail)
{
    ApplyStep(ShiftCellStep::CalculateStep(_state, moved, shifted), MergesAction::Reseting);
    return FinishMove(moved, reverted, checkFail);
}

ContinueGameState MergesGame::FinishMove(std::span<const Move> moved, std::span<const Coord> reverted, bool checkFail)
{
    for (auto& feat : Utilities::EnumMembers<FeatType>())
        if (auto step = DestroyObstaclesStep::CalculateStep(feat.value, _state, moved, reverted))
            ApplyStep(step, MergesAction::Overriding);
    ApplyStep(ApplyOvenStep::CalculateStep(_state, moved, *_level, Sequence), MergesAction::Reseting);
    TryCompleteBox(false);
    return TryContinueGame(checkFail);
}

bool MergesGame::UndoGrid(const StatePtr& state, std::span<const StepPtr> steps, bool checkFail)
{
    if (!state || !state->IsValid())
        return false;
    auto undo = UndoStateStep::CalculateStep(_state, *state);
    // Bought slots and uncovered tiles are kept by their places. A shift may have carried them elsewhere.
    bool hasShift = std::ranges::any_of(steps, [](const StepPtr& step) { return step->Has<ShiftCellStep>(); });
    if (hasShift && !HoldTheSame(*undo->Final, *_state))
        return false;

    // Steps from a damaged file may speak of places that aren't there. That has to be known before anybody sees them.
    try {
        MergesGame trial(0);
        trial.Initialize(_state, _level);
        for (auto& step : steps | std::views::reverse)
            trial.RevertStep(*step);
    } catch (const std::out_of_range&) {
        return false;
    }
    for (auto& step : steps | std::views::reverse)
        RevertStep(*step);
    ApplyStep(undo, MergesAction::Undo);
    TryCompleteBox(false);
    TryContinueGame(checkFail);
    return true;
}

void MergesGame::RevertStep(const MergesStep& step)
{
    for (auto part : step.Parts() | std::views::reverse)
        if (auto inverse = part->Inverse(_state))
            ApplyStep(inverse, MergesAction::None);
}

void MergesGame::Shuffle()
{
    // Most deals of a crowded board are lost from the start, and the player has paid for one that can be won. Two deals
    // are left to chance, then two with a kind in one box, and so on; ice wants some disorder, so it begins again.
    // Nearly always a few are enough; where nothing can be won, all of them take a tenth of a second or so.
    constexpr int deals = 200, dealsOfAKind = 2, mostKinds = 10;
    constexpr std::size_t budget = 300; // positions: what can be won is mostly won sooner
    std::shared_ptr<ReShuffleStep> best;
    for (int i = 0; i < deals; ++i) {
        auto step = ReShuffleStep::CalculateStep(_state, *_level, i / dealsOfAKind % mostKinds);
        MergesGame trial(0);
        trial.Initialize(step->Final, _level);
        trial.Sequence = Sequence;
        auto answer = step->MakeSense() ? WinSearch::Foresee(trial, budget) : WinSearch::Answer::Hopeless;
        if (!best || answer != WinSearch::Answer::Hopeless)
            best = step;
        if (answer == WinSearch::Answer::Winnable)
            break;
    }
    ApplyStep(best, MergesAction::Reseting);
    TryCompleteBox(false);
}

void MergesGame::ReviveGame(std::vector<Coord>& coords, int count)
{
    ApplyStep(std::make_shared<ReviveGameStep>(_state), MergesAction::Reseting);
    for (; count > 0 && !coords.empty(); --count) {
        auto slot = coords.back();
        coords.pop_back();
        IncreaseBox(slot, true);
    }
}

void MergesGame::IncreaseBox(Coord slot, bool isRevive)
{
    ApplyStep(IncreaseBoxStep::CalculateStep(_state, slot, isRevive), MergesAction::Overriding);
}

bool MergesGame::HelpsToIncrease(const Box& box) const
{
    constexpr int plates = 2; // what one video brings
    MergesGame trial(0);
    trial.Initialize(_state, _level);
    trial.Sequence = Sequence;
    auto isLocked = [this](Coord at) { return (*_state)[at].CellType == CellType::AdditionalBox; };
    for (auto slot : box.Cells | std::views::filter(isLocked) | std::views::take(plates)) {
        trial.IncreaseBox(slot);
        if (trial.TryContinueGame(true) == ContinueGameState::Continue)
            return true;
    }
    return false;
}

void MergesGame::TryCompleteBox(bool isForce)
{
    auto step = CompleteBoxStep::CalculateStep(_state, isForce);
    ApplyStep(step, step->HasCompleted() ? MergesAction::Reseting : MergesAction::None);
}

ContinueGameState MergesGame::TryContinueGame(bool checkFail)
{
    using enum ContinueGameState;
    auto step = ContinueGameStep::CalculateStep(_state, checkFail);
    // The step looks one move ahead, and a longer way may still lead on. Without any move there is none.
    if (step->GameState != Continue && step->GameState != Win && step->GameState != FailByOutOfSpace &&
        WinSearch::Foresee(*this) != WinSearch::Answer::Hopeless)
        step->GameState = Continue;
    ApplyStep(step, MergesAction::Updating);
    return step->GameState;
}

std::shared_ptr<MergesState> MergesGame::GetInitialState(const Gameplay::LevelData& level)
{
    auto state = std::make_shared<MergesState>(level);
    if (level.InitialValues)
        for (auto& [at, cell] : level.InitialValues->ToDictionary())
            (*state)[at] = cell;
    return state;
}

const StatePtr& MergesGame::ResetGame(const Gameplay::LevelData& level)
{
    _state = GetInitialState(level);
    return _state;
}

StepPtr MergesGame::GetInitializeGridStep(bool isFirstEntry, StatePtr state,
                                          std::shared_ptr<const Gameplay::LevelData> level)
{
    return InitializeGridStep::CalculateStep(std::move(state), std::move(level), Sequence, isFirstEntry);
}

bool MergesGame::ApplyStep(const StepPtr& step, MergesAction action)
{
    if (!step->MakeSense())
        return false;
    _state = step->Final;
    OnGameChanged(action, StatePtr(_state), step);
    return true;
}

} // namespace Corvanne::Gameplay
