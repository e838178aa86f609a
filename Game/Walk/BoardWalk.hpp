#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Math/Vector.hpp"
#include "Utilities/Coord.hpp"

namespace Corvanne::Gameplay {
class MergesState;
}

namespace Corvanne::Pimbrel {

class MergesBoard;
using Utilities::Coord;

// The board that is being played, in the hands of a written walk or a test.
class BoardWalk {
public:
    static MergesBoard* FindBoard(); // null where none is played
    // Where on the screen a finger touches the cell.
    static Vector2 PlaceOf(const MergesBoard& board, Coord cell);
    // The cell on which a player would touch a box: its outermost tile or, in an empty one, its innermost slot.
    static Coord CellToTouch(const Gameplay::MergesState& state, Coord anchor);

    // It waits for the player's move. A won board makes way for the next one, and one that is covered, by the splash
    // for instance, can't be touched yet.
    static bool IsTouchable();
    // Empties the player's hand and waits until all is at rest. Throws if the player sees something other than what the
    // rules know.
    static Task<> Check();
    // Plays it to its end by touches. Throws if it can't be won any more.
    static Task<> Solve();
    // Loses it, as soon as possible.
    static Task<> Spoil();
};

} // namespace Corvanne::Pimbrel
