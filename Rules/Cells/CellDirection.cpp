/*
 * Steps from cell to cell and turns offsets between boxes that lie differently. Y grows towards
 * Top, so Bottom is a step of -1.
 */
#include "Rules/Cells/CellDirection.hpp"

namespace Corvanne::Gameplay {

namespace {

// How a direction mirrors the axes.
std::pair<int, int> Signs(CellDirection direction)
{
    return {direction == CellDirection::Left ? -1 : 1, direction == CellDirection::Bottom ? -1 : 1};
}

} // namespace

Coord GetCoord(CellDirection direction, Coord at)
{
    switch (direction) {
    case CellDirection::Bottom:
        return at + Coord{0, -1};
    case CellDirection::Left:
        return at + Coord{-1, 0};
    case CellDirection::Right:
        return at + Coord{1, 0};
    case CellDirection::Top:
        return at + Coord{0, 1};
    default:
        return at;
    }
}

CellOffset Rotate(CellOffset offset, CellDirection from, CellDirection to)
{
    if (from == CellDirection::None || to == CellDirection::None)
        return offset;
    auto [fromX, fromY] = Signs(from);
    auto [toX, toY] = Signs(to);
    // The product of shorts is an int, which braces wouldn't narrow to the offset's fields without
    // a cast.
    auto times = [](int a, int b, int c) { return static_cast<std::int16_t>(a * b * c); };
    if (IsHorizontal(from) == IsHorizontal(to))
        return {times(offset.X, fromX, toX), offset.Y};
    // The axes swap: {0, -1} from Bottom to Right becomes {1, 0}, and to Left {-1, 0}.
    return {times(offset.Y, fromY, toX), times(offset.X, fromX, toY)};
}

} // namespace Corvanne::Gameplay
