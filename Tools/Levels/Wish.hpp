#pragma once

#include "Tools/Levels/Outline.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Gameplay::Levels {

// What a designer asks of one board: a line of a plan in Tools/Levels/Plans. The name of an outline comes first;
// everything else may be left out:
//
//     stairs kinds=5 hidden=4 ease=0.3
//
// With `draw` the boxes are given one by one as in the tests' boards, in the order of their letters in the outline:
// letters are kinds, a dot is a free slot, # a locked one, and ? whatever tile is left over.
struct Wish {
    Levels::Outline Outline;
    int Kinds = 0;  // 0: as many as leave two boxes free
    int Loose = 0;  // free slots that lie under tiles instead of making up free boxes
    int Locked = 0; // boxes that have to be bought, slot by slot
    int Shut = 0;   // locked slots at the open end of one free box
    int Hidden = 0; // covered tiles
    int Ice = 0;    // boxes with a frozen tile at their open end
    int Frost = 1;  // layers of that ice
    int Ovens = 0;
    int Bakes = 2;     // tiles that each oven bakes
    int Long = 0;      // kinds whose tiles cover two cells
    double Ease = 0.5; // share of careless players that should win
    double Moves = 0;  // move limit as a multiple of the shortest way; 0 for none
    double Across = 0; // from one column to the next, in world units; 0: as it shows the sweets large
    double Down = 0;   // the same from row to row
    std::vector<std::string> Draw;
    std::vector<std::string> Look; // pictures, such as "donut_01"; what is not given is chosen

    int SizeOf(int kind) const { return Outline.Boxes[static_cast<std::size_t>(kind)].Size; } // its tiles fill that box
    // Throws std::invalid_argument with the word that it does not understand.
    static Wish Parse(std::string_view line, const Outlines& outlines);
};

} // namespace Corvanne::Gameplay::Levels
