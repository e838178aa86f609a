/*
 * Turns a tap into the cells to lift, by asking the rules about the box under the cell, and hands
 * a finished drop on to the game.
 */
#include "Game/Board/Moving/MovingManager.hpp"

#include "Game/Board/Moving/MovingUtils.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

BaseMovingManager::Cells MovingManager::GetSelectedCells(CellObject& cell)
{
    // A cell that the container can't place has no box, so nothing is lifted.
    auto box = MovingUtils::TryGetBoxCoord(&cell, *CellsContainer);
    if (!box)
        return {};
    auto state = Game->State();
    Cells cells;
    for (auto coord :
         MovingUtils::GetSelectedCoords(state->GetBox(*box), MovingUtils::ReadBoard(*state, *CellsContainer)))
        cells.push_back((*CellsContainer)[coord]);
    return cells;
}

void MovingManager::ApplyCells(std::span<const Gameplay::Move> moved, std::span<const Coord> reverted)
{
    Game->MoveCells(moved, reverted, true);
}

void MovingManager::TryCancel()
{
    // The flight back starts from the current selection before the base class does its own
    // cancelling.
    RevertCells(SelectedCells());
    BaseMovingManager::TryCancel();
}

} // namespace Corvanne::Pimbrel
