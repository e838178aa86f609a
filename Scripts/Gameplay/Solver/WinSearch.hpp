#pragma once

#include "Scripts/Gameplay/MergesGame.hpp"

#include <optional>
#include <vector>

namespace Corvanne::Gameplay {

// A move of the player: the boxes between which a run of tiles goes, by their anchors.
struct BoxMove {
    Coord From, To;
    bool operator==(const BoxMove&) const = default;
};

// What a move leads to.
struct PlayedMove {
    StatePtr State;
    ContinueGameState Verdict;
};

// Answers quickly whether a board can be won at all, and shows one way to do it, not the shortest. Where the auto-solver
// looks at everything depth by depth, this follows the most promising move first.
namespace WinSearch {

// Plays a move from any position and leaves the game there; nothing if the target refuses it or has no room.
std::optional<PlayedMove> PlayMove(MergesGame& game, const StatePtr& state, const Box& from, const Box& to);

enum class Answer { Winnable, Hopeless, Unknown };

struct Result {
    WinSearch::Answer Answer = WinSearch::Answer::Unknown;
    std::vector<BoxMove> Moves; // the way to the win
    std::size_t Positions = 0;  // that were looked at
};

// Searches from the present board of a game until `budget` positions have been looked at.
Result Search(MergesGame& game, std::size_t budget = 200'000);
// The same for a new board of a level.
Result Search(std::shared_ptr<const LevelData> level, std::uint64_t seed, std::size_t budget = 200'000);

} // namespace WinSearch

} // namespace Corvanne::Gameplay
