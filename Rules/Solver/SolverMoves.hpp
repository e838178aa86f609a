// The moves of a player as the solvers try them: with the game's own rules, from any position, without a thought of
// losing.
#pragma once

#include "Rules/MergesGame.hpp"

#include <functional>
#include <optional>

namespace Corvanne::Gameplay {

// The boxes between which a run of tiles goes, by their anchors.
struct BoxMove {
    Coord From, To;
    bool operator==(const BoxMove&) const = default;
};

// What a move leads to.
struct PlayedMove {
    BoxMove Move;
    Utilities::Random
        Sequence; // as it was before, so that random tiles fall the same way when the move is played again
    StatePtr State;
    bool IsWin;
};

// Plays a move and leaves the game there; nothing if the target refuses it or has no room.
std::optional<PlayedMove> PlayMove(MergesGame& game, StatePtr state, BoxMove move);

// Plays every move of a position, in the order of its boxes, until `visit` answers false.
void PlayAllMoves(MergesGame& game, StatePtr state, const std::function<bool(PlayedMove)>& visit);

} // namespace Corvanne::Gameplay
