/*
 * Replaces cells on the grid and keeps two-cell tiles whole. Spawn clears the place and, for a
 * two-cell tile, the place of its second half, then makes the new objects and announces each. The
 * halves are tied together by ParentCell, the way from a cell to its root, which is zero for the
 * root itself and for single cells. Breaking up a tile leaves void cells behind, so the grid has
 * no holes where it stood.
 */
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"

#include "LevelEditor/Grid/EditorCellData.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

GridCellObject* GridCellObjectsContainer::TryGetValue(Coord at) const
{
    auto found = _items.find(at);
    return found == _items.end() ? nullptr : found->second.Get();
}

GridCellObject& GridCellObjectsContainer::operator[](Coord at) const
{
    if (auto item = TryGetValue(at))
        return *item;
    throw std::out_of_range(fmt::format("There is no cell at {}", ToText(at)));
}

std::vector<GridCellObject*> GridCellObjectsContainer::HalvesOf(const GridCellObject& item) const
{
    // A half at (2, 4) with ParentCell (0, 1) and its root at (2, 5) both give (2, 5); a single
    // cell matches just itself.
    auto rootOf = [](const GridCellObject& cell) { return cell.Position + cell.EditorCellData.ParentCell; };
    std::vector<GridCellObject*> halves;
    for (auto& [at, other] : _items)
        if (rootOf(*other) == rootOf(item))
            halves.push_back(other.Get());
    return halves;
}

bool GridCellObjectsContainer::IsCompound(const CellData& cell, const LevelData& level)
{
    return SkinUtilities::IsCompoundObject(LevelPanelUtils::SkinOf(cell.CellType, level));
}

Coord GridCellObjectsContainer::ChildOf(const CellData& cell, const LevelData& level, Coord at)
{
    return CellUtilities::GetCellCompoundChildesCoord(cell.CellType, at, cell.CellDirection, level);
}

bool GridCellObjectsContainer::HasRoom(const CellData& cell, const LevelData& level, Coord at)
{
    if (!IsCompound(cell, level))
        return true;
    auto child = ChildOf(cell, level, at);
    return child.Y >= 0 && child.X < level.Columns;
}

GridCellObject& GridCellObjectsContainer::Spawn(CellData cell, const LevelData& level, Coord at)
{
    bool hasRoom = HasRoom(cell, level, at);
    if (auto existing = TryGetValue(at)) {
        cell.BoxCell = existing->EditorCellData.BoxCell; // the box stays what it is
        if (!hasRoom)
            return *existing;
        // Breaking up the tile puts a void cell at this place too, which Remove then takes away.
        if (IsCompound(existing->EditorCellData, level))
            DestroyCompoundsCellObject(at, level);
        Remove(at);
    }
    if (!IsCompound(cell, level)) {
        cell.ParentCell = {};
    } else if (cell.ParentCell != CellOffset() || !hasRoom) { // half a tile is none
        cell = EditorCellDataUtils::GetEmptyEditorCellData();
    } else {
        if (cell.FeatType == FeatType::Ice) {
            Log::Warning("Two-cell tiles can't be frozen: their inner half would never thaw");
            cell = FeatUtilities::ChangeFeat(cell, FeatType::None, 0);
        }
        auto child = ChildOf(cell, level, at);
        if (auto other = TryGetValue(child)) {
            // Another tile in the way is broken up first, or its remaining half would belong to a
            // cell that is gone.
            if (IsCompound(other->EditorCellData, level))
                DestroyCompoundsCellObject(child, level);
            Remove(child);
        }
        auto part = cell;
        // Points back from the child: root (2, 5) and child (2, 4) give (0, 1).
        part.ParentCell = {static_cast<std::int16_t>(at.X - child.X), static_cast<std::int16_t>(at.Y - child.Y)};
        CreateItem(part, level, child).HideRoot();
    }
    return CreateItem(cell, level, at);
}

// The place must be free: the entry in the map is overwritten without destroying an older object.
// Position comes before Initialize, which writes it on the label, and the announcement comes last,
// so that listeners find a finished cell in the map.
GridCellObject& GridCellObjectsContainer::CreateItem(const CellData& cell, const LevelData& level, Coord at)
{
    auto& path = _config->GetGridCellObject(cell.CellType, cell.CellDirection, level);
    auto& item = _view->InstantiateObject<GridCellObject>(path, at, _view->Cells());
    item.Position = at;
    _items[at] = item;
    item.Initialize(cell);
    _itemCreated.Publish(item);
    return item;
}

void GridCellObjectsContainer::DestroyCompoundsCellObject(Coord at, const LevelData& level)
{
    // Either half may be given, as ParentCell leads to the root; a place without a cell throws.
    auto root = at + (*this)[at].EditorCellData.ParentCell;
    auto rootItem = TryGetValue(root);
    std::vector places{root};
    if (rootItem && IsCompound(rootItem->EditorCellData, level))
        places.push_back(ChildOf(rootItem->EditorCellData, level, root));
    for (auto place : places)
        if (TryGetValue(place)) {
            Remove(place);
            CreateItem(EditorCellDataUtils::GetVoidEditorCellData(), level, place);
        }
}

void GridCellObjectsContainer::Remove(Coord at)
{
    auto item = TryGetValue(at);
    if (!item)
        throw std::out_of_range(fmt::format("Can't remove cells. Reason: [{}:{}] doesn't exist", at.X, at.Y));
    _items.erase(at);
    item->GetNode().Destroy();
}

void GridCellObjectsContainer::Clear()
{
    for (auto& [at, item] : std::exchange(_items, {}))
        if (item)
            item->GetNode().Destroy();
}

} // namespace Corvanne::LevelEditor
