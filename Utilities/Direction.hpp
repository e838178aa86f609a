// The eight ways from a cell to its neighbours.
#pragma once

#include "Utilities/Coord.hpp"
#include "Utilities/EnumTable.hpp"

#include <span>
#include <string>
#include <vector>

namespace Corvanne::Utilities {

// A diagonal is the sum of its two sides.
enum class Direction {
    None = 0,
    Left = 2,
    Top = 4,
    Right = 8,
    Bottom = 16,
    TopLeft = Top | Left,
    TopRight = Top | Right,
    BottomRight = Bottom | Right,
    BottomLeft = Bottom | Left,
};
constexpr auto EnumTable(Direction)
{
    using enum Direction;
    return std::to_array<EnumEntry<Direction>>({{None, "None"},
                                                {Left, "Left"},
                                                {Top, "Top"},
                                                {Right, "Right"},
                                                {Bottom, "Bottom"},
                                                {TopLeft, "TopLeft"},
                                                {TopRight, "TopRight"},
                                                {BottomRight, "BottomRight"},
                                                {BottomLeft, "BottomLeft"}});
}

bool IsHorizontal(Direction direction);
bool IsVertical(Direction direction);
bool IsDiagonal(Direction direction);
Direction Reverse(Direction direction);
// Clockwise; without diagonals from side to side.
Direction NextDirection(Direction direction, bool includeDiagonals = false);
Direction PrevDirection(Direction direction, bool includeDiagonals = false);

Coord GetNeighbor(Coord index, Direction direction);
// Clockwise from the left, whether or not they lie on a board.
std::vector<Coord> GetNeighbors(Coord index, bool includeDiagonals = false);
// Whether two cells share a side.
bool IsNeighbor(Coord a, Coord b);
bool IsNeighbor(Coord index, std::span<const Coord> group);
// None when the other cell is not next to this one.
Direction GetDirectionTo(Coord index, Coord other, bool includeDiagonals = false);
// "[3:-1]"
std::string CoordToString(Coord index);

} // namespace Corvanne::Utilities
