/*
 * Takes a cell's view from the pool of its type and puts it under the box found by adding BoxCell
 * to the coordinate.
 */
#include "Game/Board/CellsContainer.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/PoolManager.hpp"

namespace Corvanne::Pimbrel {

CellObject& CellsContainer::CreateItem(const MergesCell& cell, Coord coord)
{
    auto& box = _boardSettings->GetBox(coord + cell.BoxCell);
    auto& view = _pools->PoolOf(cell.CellType).Take(box.CellsRoot(), _boardSettings->GetItemPosition(coord));
    box.PlaceItem(view, coord);
    return view.Require<CellObject>();
}

} // namespace Corvanne::Pimbrel
