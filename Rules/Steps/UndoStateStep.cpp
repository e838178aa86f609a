/*
 * Builds the board for an undo from a copy of the recorded one, patched with cells of the current
 * board.
 */
#include "Rules/Steps/UndoStateStep.hpp"

namespace Corvanne::Gameplay {

std::shared_ptr<UndoStateStep> UndoStateStep::CalculateStep(StatePtr state, const MergesState& recorded)
{
    auto step = std::make_shared<UndoStateStep>(std::move(state));
    auto& current = *step->Initial;
    auto patched = std::make_shared<MergesState>(recorded);
    for (auto at : recorded.GetPlayableCoords()) {
        auto isLocked = [&](const MergesState& board) { return board[at].CellType == CellType::AdditionalBox; };
        // The whole current cell is taken, not just its flag. A cell locked or hidden on both
        // boards, or only on the current one, comes from the record.
        if ((isLocked(recorded) && !isLocked(current)) || (recorded[at].IsHidden() && !current[at].IsHidden()))
            (*patched)[at] = current[at];
    }
    step->UndoState = step->Final = std::move(patched);
    return step;
}

} // namespace Corvanne::Gameplay
