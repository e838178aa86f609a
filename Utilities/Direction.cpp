/*
 * Turns, reverses and compares directions on a grid through one ring of eight, each with the
 * offset to the cell it points at. PlaceOf gives a direction's index in the ring, and a turn is a
 * step along it modulo 8. None and values outside the ring make PlaceOf throw std::out_of_range,
 * and with it the functions that turn, reverse or step to a neighbour.
 */
#include "Utilities/Direction.hpp"

#include <algorithm>
#include <array>

namespace Corvanne::Utilities {

namespace {

struct Way {
    Direction direction;
    Coord offset;
};

// Sides stand at even places, diagonals at odd ones, opposites four apart.
constexpr std::array<Way, 8> Clockwise{{{Direction::Left, {-1, 0}},
                                        {Direction::TopLeft, {-1, 1}},
                                        {Direction::Top, {0, 1}},
                                        {Direction::TopRight, {1, 1}},
                                        {Direction::Right, {1, 0}},
                                        {Direction::BottomRight, {1, -1}},
                                        {Direction::Bottom, {0, -1}},
                                        {Direction::BottomLeft, {-1, -1}}}};

std::size_t PlaceOf(Direction direction, bool includeDiagonals = true)
{
    auto place = static_cast<std::size_t>(std::ranges::find(Clockwise, direction, &Way::direction) - Clockwise.begin());
    // None is not in the ring, so the search ends at place 8. A diagonal is refused when only
    // sides count, since steps of two from an odd place would never reach a side.
    if (place == Clockwise.size() || (!includeDiagonals && place % 2 == 1))
        throw std::out_of_range("direction: " + EnumName(direction) + " has no place here");
    return place;
}

} // namespace

bool IsHorizontal(Direction direction) { return direction == Direction::Left || direction == Direction::Right; }

bool IsVertical(Direction direction) { return direction == Direction::Top || direction == Direction::Bottom; }

bool IsDiagonal(Direction direction)
{
    // The look-up rejects sums that are no member, such as Left | Right, 10.
    return direction != Direction::None && !IsHorizontal(direction) && !IsVertical(direction) &&
           FindEnumEntry(direction);
}

// TopLeft at place 1 gives place 5, BottomRight.
Direction Reverse(Direction direction) { return Clockwise[(PlaceOf(direction) + 4) % 8].direction; }

Direction NextDirection(Direction direction, bool includeDiagonals)
{
    return Clockwise[(PlaceOf(direction, includeDiagonals) + (includeDiagonals ? 1 : 2)) % 8].direction;
}

Direction PrevDirection(Direction direction, bool includeDiagonals)
{
    // Adding 7 or 6 goes one or two places back modulo 8: Left at 0 gives 6, Bottom.
    return Clockwise[(PlaceOf(direction, includeDiagonals) + (includeDiagonals ? 7 : 6)) % 8].direction;
}

Coord GetNeighbor(Coord index, Direction direction) { return index + Clockwise[PlaceOf(direction)].offset; }

std::vector<Coord> GetNeighbors(Coord index, bool includeDiagonals)
{
    std::vector<Coord> neighbors;
    for (std::size_t i = 0; i < Clockwise.size(); i += includeDiagonals ? 1 : 2)
        neighbors.push_back(index + Clockwise[i].offset);
    return neighbors;
}

// A cell is not its own neighbour, as no offset is zero.
bool IsNeighbor(Coord a, Coord b) { return GetDirectionTo(a, b) != Direction::None; }

bool IsNeighbor(Coord index, std::span<const Coord> group)
{
    // An empty group gives false.
    return std::ranges::any_of(group, [index](Coord member) { return IsNeighbor(member, index); });
}

Direction GetDirectionTo(Coord index, Coord other, bool includeDiagonals)
{
    for (std::size_t i = 0; i < Clockwise.size(); i += includeDiagonals ? 1 : 2)
        if (index + Clockwise[i].offset == other)
            return Clockwise[i].direction;
    return Direction::None;
}

std::string CoordToString(Coord index) { return "[" + std::to_string(index.X) + ":" + std::to_string(index.Y) + "]"; }

} // namespace Corvanne::Utilities
