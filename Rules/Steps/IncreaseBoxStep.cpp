/*
 * Opens one slot by passing its cell through PurchaseCell, and keeps the opened cell with its
 * place beside the changed state.
 */
#include "Rules/Steps/IncreaseBoxStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"

namespace Corvanne::Gameplay {

std::shared_ptr<IncreaseBoxStep> IncreaseBoxStep::CalculateStep(StatePtr state, Coord slot, bool isRevive)
{
    auto step = std::make_shared<IncreaseBoxStep>(std::move(state));
    step->CellInfo = {slot, CellUtilities::PurchaseCell((*step->Initial)[slot])};
    step->Change()[slot] = step->CellInfo.Cell;
    step->IsRevive = isRevive;
    return step;
}

} // namespace Corvanne::Gameplay
