/*
 * Judges a state: a board without active tiles is won whatever checkFail says, and dead ends are
 * looked for only on a board still in play and on request.
 */
#include "Rules/Steps/ContinueGameStep.hpp"

#include "Rules/Steps/CheckLevelState.hpp"

namespace Corvanne::Gameplay {

std::shared_ptr<ContinueGameStep> ContinueGameStep::CalculateStep(StatePtr state, bool checkFail)
{
    auto step = std::make_shared<ContinueGameStep>(std::move(state));
    // Packed tiles stay on the board, so IsActive has to be tested too or a finished board would
    // never count as won.
    auto isLive = [](const MergesCell& cell) { return cell.IsTile() && cell.IsActive; };
    if (std::ranges::none_of(step->Initial->Cells.Storage(), isLive))
        step->GameState = ContinueGameState::Win;
    else if (checkFail)
        step->GameState = CheckLevelState::FindDeadEnd(*step->Initial);
    return step;
}

} // namespace Corvanne::Gameplay
