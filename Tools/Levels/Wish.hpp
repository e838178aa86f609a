#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Gameplay::Levels {

// What a designer asks of one board: a line of a plan in Tools/Levels/Plans. The rows of boxes come first, from the
// top; everything else may be left out:
//
//     4/4 kinds=5 hidden=4 ease=0.3
//
// A number stands for so many upright boxes, "-" for one that lies on its side. Beside upright ones they lie above each
// other, as many as there is room for: 1-1 is a pair of upright boxes with two between them.
//
// With `draw` the boxes are given one by one as in the tests' boards, from the top left: letters are kinds, a dot is a
// free slot, # a locked one, and ? whatever tile is left over.
struct Wish {
    std::vector<std::string> Rows; // all of even or all of odd width, so that every row stands in the middle
    int Apart = 0;                 // free columns between boxes
    int High = 4;                  // cells of a box, and so the tiles of a kind
    int Kinds = 0;                 // 0: as many as leave two boxes free
    int Loose = 0;                 // free slots that lie under tiles instead of making up free boxes
    int Locked = 0;                // boxes that have to be bought, slot by slot
    int Shut = 0;                  // locked slots at the open end of one free box
    int Hidden = 0;                // covered tiles
    int Ice = 0;                   // boxes with a frozen tile at their open end
    int Frost = 1;                 // layers of that ice
    int Ovens = 0;
    int Bakes = 2;     // tiles that each oven bakes
    int Long = 0;      // kinds whose tiles cover two cells
    double Ease = 0.5; // share of careless players that should win
    double Moves = 0;  // move limit as a multiple of the shortest way; 0 for none
    std::vector<std::string> Draw;
    std::vector<std::string> Look; // pictures, such as "donut_01"; what is not given is chosen

    int Boxes() const;
    int LyingIn(const std::string& row) const; // boxes that a "-" of that row stands for
    int WidthOf(const std::string& row) const; // in columns
    int HeightOf(const std::string& row) const { return row == "-" ? 1 : High; }
    bool HasLying() const;
    // Throws std::invalid_argument with the word that it does not understand.
    static Wish Parse(std::string_view line);
};

} // namespace Corvanne::Gameplay::Levels
