/*
 * Sends a move's tiles off as one group, forward or back; the two steps differ only in the
 * MovingType they pass on. The flight is detached, so Apply finishes at once.
 */
#include "Game/Board/VisualizeSteps/MoveCellsVisualizeStep.hpp"

#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"

namespace Corvanne::Pimbrel {

namespace {

Task<> MoveSelected(MergesBoard& board, std::span<const Gameplay::CellPair> cells, MovingType type)
{
    MovingItems items;
    for (auto& pair : cells) {
        // A tile may still be flying from an earlier move; that flight ends before the new one
        // takes the view.
        board.MovingController().Terminate(pair.From.Coord);
        auto& cell = VisualStepUtils::GetMovingCell(board, pair);
        cell.ShowSelectedEffect();
        items.push_back({pair.To.Coord, {cell}});
    }
    Detach(board.MovingController().MoveItems(std::move(items), type, true));
    return FinishedTask();
}

} // namespace

Task<> MoveCellsVisualizeStep::Apply() { return MoveSelected(Board, Step->ApplyCells, MovingType::Default); }
Task<> InvertedMoveCellsVisualizeStep::Apply() { return MoveSelected(Board, Step->ApplyCells, MovingType::Revert); }

} // namespace Corvanne::Pimbrel
