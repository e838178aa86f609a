/*
 * Plays the growth of a box, then spawns the view of the cell in the opened slot and hands the
 * player's selection over to it.
 */
#include "Scripts/Session/Merges/VisualizeSteps/IncreaseBoxVisualizeStep.hpp"

#include "Scripts/Session/Merges/IMergesSession.hpp"
#include "Scripts/Session/Moving/Managers/MovingManager.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"
#include "Scripts/Session/View/CellsContainer.hpp"

namespace Corvanne::Pimbrel {

Task<> IncreaseBoxVisualizeStep::Apply()
{
    auto& [coord, cell] = Step->CellInfo;
    co_await Board.BoardSettings().BoxController().IncreaseBox(Step->CellInfo, Step->IsRevive);
    // A stop during the animation ends the step before anything is spawned.
    if (CancellationToken.stop_requested())
        co_return;
    auto& cells = Board.CellsContainer();
    // Has to be asked before Spawn, which puts another view at coord.
    bool isSelected = Board.MovingManager().IsCurrent(cells.TryGetValue(coord));
    auto& slot = *cells.Spawn(cell, Board.Session().GetSkinType(cell.CellType), coord);
    if (isSelected)
        Board.MovingManager().TryChangeSelected(slot);
}

} // namespace Corvanne::Pimbrel
