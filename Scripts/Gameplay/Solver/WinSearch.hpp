#pragma once

#include "Scripts/Gameplay/Solver/SolverMoves.hpp"

#include <vector>

namespace Corvanne::Gameplay {

// Answers quickly whether a board can be won at all, and shows one way to do it, not the shortest. Where the
// auto-solver looks at everything depth by depth, this follows the most promising move first.
namespace WinSearch {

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
