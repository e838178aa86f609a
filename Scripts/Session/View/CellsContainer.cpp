/*
 * Takes the view of a cell from the pool of its kind and registers it with the box it belongs to.
 */
#include "Scripts/Session/View/CellsContainer.hpp"

#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/Items/BoxObject.hpp"
#include "Scripts/Session/View/PoolManager.hpp"

namespace Corvanne::Pimbrel {

CellObject& CellsContainer::CreateItem(const MergesCell& cell, Coord coord)
{
    // BoxCell shifts only the lookup of the box; the view itself is placed at coord.
    auto& box = _boardSettings->GetBox(coord + cell.BoxCell);
    auto& view = _pools->PoolOf(cell.CellType).Take(box.CellsRoot(), _boardSettings->GetItemPosition(coord));
    box.PlaceItem(view, coord);
    return view.Require<CellObject>();
}

} // namespace Corvanne::Pimbrel
