/*
 * Works out the ends, centre and direction of a box from the smallest and largest coordinates of
 * its cells. Nearly all answers come from ExtentOf, so the order of the items doesn't matter, and
 * the cells are taken to form one straight line.
 */
#include "Game/Board/Boxes/BoxUtils.hpp"

#include <algorithm>

namespace Corvanne::Pimbrel {

namespace {

struct Extent {
    Coord min, max;
    // A tie counts as wide, which puts a single cell with the rows.
    bool IsWide() const { return max.X - min.X >= max.Y - min.Y; }
};

// Of nothing: a single cell at (0, 0).
Extent ExtentOf(BoxUtils::Items items)
{
    if (items.empty())
        return {};
    Extent extent{items[0].Coord, items[0].Coord};
    for (auto& [coord, type] : items) {
        extent.min = {std::min(extent.min.X, coord.X), std::min(extent.min.Y, coord.Y)};
        extent.max = {std::max(extent.max.X, coord.X), std::max(extent.max.Y, coord.Y)};
    }
    return extent;
}

} // namespace

bool BoxUtils::IsNeedSeparators(Items items)
{
    // True for an empty box as well, so callers must test for that themselves.
    return std::ranges::all_of(items, [](auto& item) { return WithSeparators(item.Type); });
}

Coord BoxUtils::GetFirstItem(Items items)
{
    auto extent = ExtentOf(items);
    // A row from (1, 4) to (3, 4) gives (3, 4); a column from (2, 1) to (2, 3) gives (2, 3).
    return extent.IsWide() ? Coord{extent.max.X, extent.min.Y} : Coord{extent.min.X, extent.max.Y};
}

Coord BoxUtils::GetLastItem(Items items)
{
    auto extent = ExtentOf(items);
    return extent.IsWide() ? Coord{extent.min.X, extent.max.Y} : Coord{extent.max.X, extent.min.Y};
}

Coord BoxUtils::GetClosedEnd(Items items)
{
    auto extent = ExtentOf(items);
    // The leftmost cell of a row, as in GetLastItem, but the top cell of a column, as in
    // GetFirstItem.
    return {extent.min.X, extent.max.Y};
}

Vector2 BoxUtils::FindBoxCenter(Items items)
{
    auto [min, max] = ExtentOf(items);
    // Cells (1, 4) and (2, 4) give (1.5, 4).
    return {(min.X + max.X) * 0.5f, (min.Y + max.Y) * 0.5f};
}

BoxDirection BoxUtils::GetBoxDirection(Items items)
{
    return ExtentOf(items).IsWide() ? BoxDirection::Vertical : BoxDirection::Horizontal;
}

} // namespace Corvanne::Pimbrel
