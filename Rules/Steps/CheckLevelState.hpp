#pragma once

#include "Rules/GameplayTypes.hpp"
#include "Rules/State/MergesState.hpp"

namespace Corvanne::Gameplay {

// Looks for dead ends: boards on which no move helps any more. Completed boxes take no part.
namespace CheckLevelState {

// No tile can be moved into any other box.
bool HasNoMoves(const MergesState& state);

// No run of tiles fits as a whole into any other box.
bool HasLoop(const MergesState& state);

// Ice lies on the board, and whole runs can only be carried from box to empty box. `tip` tells whether a covered tile
// lies on a free one, so that a booster would help.
bool HasLoseByIce(const MergesState& state, bool& tip);

// The first dead end that holds, or Continue.
ContinueGameState FindDeadEnd(const MergesState& state);

} // namespace CheckLevelState

} // namespace Corvanne::Gameplay
