#pragma once

#include "Utilities/Coord.hpp"
#include "Utilities/EnumTable.hpp"

#include <cstdint>

namespace Corvanne::Gameplay {

using Utilities::Coord;

// The way a box runs from its closed to its open end, and the way a tile lies in it.
enum class CellDirection : std::int16_t { None, Bottom, Left, Right, Top };
constexpr auto EnumTable(CellDirection) { return Utilities::OwnNames<CellDirection>(); }

// The way from a cell to another one that belongs to it.
struct CellOffset {
    std::int16_t X = 0, Y = 0;

    auto operator<=>(const CellOffset&) const = default;
    friend Coord operator+(Coord at, CellOffset offset) { return at + Coord{offset.X, offset.Y}; }
};

constexpr bool IsHorizontal(CellDirection direction)
{
    return direction == CellDirection::Left || direction == CellDirection::Right;
}
constexpr bool IsVertical(CellDirection direction)
{
    return direction == CellDirection::Bottom || direction == CellDirection::Top;
}

// The next cell in a direction; the cell itself for None.
Coord GetCoord(CellDirection direction, Coord at);

// Turns an offset with the box it is used in, so that the second cell of a two-cell tile still points at its first one
// after a move into a box that lies otherwise.
CellOffset Rotate(CellOffset offset, CellDirection from, CellDirection to);

} // namespace Corvanne::Gameplay

template <>
struct Corvanne::Utilities::JsonValue<Corvanne::Gameplay::CellOffset> {
    static void Read(const Json& json, Gameplay::CellOffset& value, JsonReader& reader)
    {
        std::pair<std::int16_t, std::int16_t> pair;
        reader.Read(json, pair);
        value = {pair.first, pair.second};
    }
    static Json Write(const Gameplay::CellOffset& value, JsonWriter&)
    {
        return {{"Item1", value.X}, {"Item2", value.Y}};
    }
};
