/*
 * Shows a shift and its undoing in two batches: the tiles that move fly with an effect, and the
 * others slide. Apply only starts the flights and returns a finished task, so later steps don't
 * wait for them. Each batch replaces the views at the cells it touches, so the order of the
 * batches matters.
 */
#include "Game/Board/VisualizeSteps/ShiftCellsVisualizeStep.hpp"

#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"

namespace Corvanne::Pimbrel {

namespace {

void Terminate(MergesBoard& board, std::span<const Gameplay::CellPair> cells)
{
    for (auto& pair : cells)
        board.MovingController().Terminate(pair.From.Coord);
}

void Move(MergesBoard& board, std::span<const Gameplay::CellPair> cells, MovingType type)
{
    bool isShift = type == MovingType::Default;
    // Comes before GetMovingCell, which removes the view that stands at From.
    Terminate(board, cells);
    MovingItems items;
    for (auto& pair : cells) {
        auto& cell = VisualStepUtils::GetMovingCell(board, pair);
        isShift ? cell.ShowShiftedEffect() : cell.ShowSelectedEffect();
        items.push_back({pair.To.Coord, {cell}, isShift ? MovingEffects::Shift : MovingEffects::Select});
    }
    Detach(board.MovingController().MoveItems(std::move(items), type, true));
}

void Slide(MergesBoard& board, std::span<const Gameplay::CellPair> cells)
{
    Detach(board.MovingController().ShiftItems(VisualStepUtils::GetShiftedCells(board, cells), MovingType::Default));
}

} // namespace

Task<> ShiftCellsVisualizeStep::Apply()
{
    Move(Board, Step->MovedCells, MovingType::Default);
    // Comes second: the moved tiles have left their cells by now, so a sliding tile can take one
    // over.
    Slide(Board, Step->ShiftedCells);
    return FinishedTask();
}

Task<> InvertedShiftCellVisualizeStep::Apply()
{
    // Slide doesn't end earlier flights itself, as Move does for its own tiles.
    Terminate(Board, Step->ShiftedCells);
    Slide(Board, Step->ShiftedCells);
    Move(Board, Step->MovedCells, MovingType::Revert);
    return FinishedTask();
}

} // namespace Corvanne::Pimbrel
