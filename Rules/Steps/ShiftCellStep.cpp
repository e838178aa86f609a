/*
 * Moves tiles for the shift booster and takes such a shift back. The moves are written first,
 * since they open the gap that the shifts then fill; the inverse runs through both lists from the
 * end.
 */
#include "Rules/Steps/ShiftCellStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

namespace {

// Carries everything that stands and lies on `from` to `to`. Reading the board before the step makes a chain of slides
// end right, whatever its order.
CellPair MoveCell(const MergesState& initial, MergesState& final, Coord from, Coord to)
{
    // The source is emptied last, so in a chain the tile leaving a cell must be handled before the
    // one entering it: B to C, then A to B.
    final[to] = CellUtilities::ReplaceCell(initial[to], initial[from]);
    final[from] = CellUtilities::ReplaceCell(initial[from], MergesCell::Empty);
    return {{from, final[from]}, {to, final[to]}};
}

} // namespace

std::shared_ptr<ShiftCellStep> ShiftCellStep::CalculateStep(StatePtr state, std::span<const Move> moves,
                                                            std::span<const Move> shifts)
{
    auto step = std::make_shared<ShiftCellStep>(std::move(state));
    for (auto& move : moves | std::views::reverse)
        step->MovedCells.push_back(MoveCell(*step->Initial, step->Change(), move.From, move.To));
    for (auto& shift : shifts)
        step->ShiftedCells.push_back(MoveCell(*step->Initial, step->Change(), shift.From, shift.To));
    return step;
}

StepPtr ShiftCellStep::Inverse(StatePtr state) const
{
    auto step = std::make_shared<InvertedShiftCellStep>(std::move(state));
    // After a move from A to X and shifts B to A and C to B, this carries B to C, A to B and
    // finally X to A, so each place is emptied before its tile returns.
    for (auto& [from, to] : ShiftedCells | std::views::reverse)
        step->ShiftedCells.push_back(MoveCell(*step->Initial, step->Change(), to.Coord, from.Coord));
    for (auto& [from, to] : MovedCells | std::views::reverse)
        step->MovedCells.push_back(MoveCell(*step->Initial, step->Change(), to.Coord, from.Coord));
    return step;
}

} // namespace Corvanne::Gameplay
