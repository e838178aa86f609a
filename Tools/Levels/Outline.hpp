#pragma once

#include "Utilities/Coord.hpp"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Corvanne::Gameplay::Levels {

using Utilities::Coord;

// Where the boxes of a board stand and lie. Each is closed at its upper or left end.
struct Outline {
    struct Box {
        Coord Anchor, Step; // the closed end, and the way to the next cell
        int Size = 0;       // cells, and so the tiles of the kind that fills it
    };
    int Columns = 0, Rows = 0;
    std::vector<Box> Boxes; // in the order of their letters

    bool HasLying() const;
};

using Outlines = std::map<std::string, Outline, std::less<>>;

// Reads drawings such as those in Tools/Levels/Outlines.txt, which tells how they are made.
Outlines ReadOutlines(const std::filesystem::path& path);

} // namespace Corvanne::Gameplay::Levels
