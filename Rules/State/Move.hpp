#pragma once

#include "Rules/Cells/MergesCell.hpp"

#include <string>

namespace Corvanne::Gameplay {

// One tile on its way from a cell to another.
struct Move {
    Coord From, To;
    bool operator==(const Move&) const = default;
};

// "1:2 to 3:4"
std::string ToText(const Move& move);

// A cell with its place, as steps report what became of it.
struct CellInfo {
    Gameplay::Coord Coord;
    MergesCell Cell;
    bool operator==(const CellInfo&) const = default;
};

// The two ends of a tile's way as they are after the step.
struct CellPair {
    CellInfo From, To;
    bool operator==(const CellPair&) const = default;
};

} // namespace Corvanne::Gameplay
