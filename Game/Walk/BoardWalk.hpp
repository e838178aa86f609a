#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Pimbrel {

// The board that is being played, in the hands of a written walk.
class BoardWalk {
public:
    // It waits for the player's move. A won board makes way for the next one, and one that is covered, by the splash
    // for instance, can't be touched yet.
    static bool IsTouchable();
    // Empties the player's hand and waits until all is at rest. Throws if the player sees something other than what the
    // rules know.
    static Task<> Check();
    // Plays it to its end by touches. Throws if it can't be won any more.
    static Task<> Solve();
};

} // namespace Corvanne::Pimbrel
