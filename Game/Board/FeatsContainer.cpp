/*
 * Creates obstacle views from the pool of their type, under the feats' root of their box, and
 * passes over cells without one.
 */
#include "Game/Board/FeatsContainer.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/PoolManager.hpp"

namespace Corvanne::Pimbrel {

FeatObject* FeatsContainer::Spawn(const MergesCell& cell, SkinType, Coord coord)
{
    // The skin is dropped, as the look of an obstacle comes from its FeatType.
    return cell.IsVoid() || !cell.HasFeat() ? nullptr : ItemContainer::Spawn(cell, SkinType::None, coord);
}

void FeatsContainer::Remove(Coord coord)
{
    // Lets callers remove at a coordinate without asking first whether an obstacle is there.
    if (HasValue(coord))
        ItemContainer::Remove(coord);
}

FeatObject& FeatsContainer::CreateItem(const MergesCell& cell, Coord coord)
{
    auto& box = _boardSettings->GetBox(coord + cell.BoxCell);
    auto& view = _pools->PoolOf(cell.FeatType).Take(box.FeatsRoot(), _boardSettings->GetItemPosition(coord));
    box.PlaceItem(view, coord);
    return view.Require<FeatObject>();
}

} // namespace Corvanne::Pimbrel
