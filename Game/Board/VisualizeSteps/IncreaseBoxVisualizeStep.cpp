/*
 * Lets the box controller open the slot, then spawns the cell's new view. Unlike steps that detach
 * their work, Apply lasts until the box has finished.
 */
#include "Game/Board/VisualizeSteps/IncreaseBoxVisualizeStep.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Moving/MovingManager.hpp"

namespace Corvanne::Pimbrel {

Task<> IncreaseBoxVisualizeStep::Apply()
{
    auto& [coord, cell] = Step->CellInfo;
    co_await Board.BoardSettings().BoxController().IncreaseBox(Step->CellInfo, Step->IsRevive);
    if (CancellationToken.stop_requested())
        co_return;
    auto& cells = Board.CellsContainer();
    // Has to be asked before Spawn, while the coordinate still leads to the old view; the
    // selection then passes to the new one.
    bool isSelected = Board.MovingManager().IsCurrent(cells.TryGetValue(coord));
    auto& slot = *cells.Spawn(cell, Board.Session().GetSkinType(cell.CellType), coord);
    if (isSelected)
        Board.MovingManager().TryChangeSelected(slot);
}

} // namespace Corvanne::Pimbrel
