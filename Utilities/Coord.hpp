#pragma once

#include "Utilities/Json.hpp"

#include <compare>
#include <cstdint>
#include <functional>
#include <string>

namespace Corvanne::Utilities {

// A place on a grid: column and row, both counted from 0 at the bottom left, so that Y grows upward.
struct Coord {
    int X = 0, Y = 0;

    auto operator<=>(const Coord&) const = default;
    // Wraps around at the limits, so that a coordinate read from a damaged file ends as "outside the grid".
    friend Coord operator+(Coord a, Coord b) { return {Wrap(a.X, b.X), Wrap(a.Y, b.Y)}; }

private:
    static int Wrap(int a, int b) { return static_cast<int>(static_cast<unsigned>(a) + static_cast<unsigned>(b)); }
};

// "(3, 5)"
inline std::string ToText(Coord coord) { return "(" + std::to_string(coord.X) + ", " + std::to_string(coord.Y) + ")"; }

template <>
struct JsonValue<Coord> {
    static void Read(const Json& json, Coord& value, JsonReader& reader)
    {
        std::pair<int, int> pair;
        reader.Read(json, pair);
        value = {pair.first, pair.second};
    }
    static Json Write(const Coord& value, JsonWriter&) { return {{"Item1", value.X}, {"Item2", value.Y}}; }
};

} // namespace Corvanne::Utilities

template <>
struct std::hash<Corvanne::Utilities::Coord> {
    std::size_t operator()(Corvanne::Utilities::Coord coord) const noexcept
    {
        return (static_cast<std::uint64_t>(static_cast<std::uint32_t>(coord.X)) << 32 |
                static_cast<std::uint32_t>(coord.Y)) *
                   0x9E3779B97F4A7C15 >>
               7;
    }
};
