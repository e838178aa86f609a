#pragma once

#include "Rules/Solver/SolverMoves.hpp"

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
// The answer for a game that is left as it is. A board whose boxes only have to be packed counts as won. With this
// budget it takes a few milliseconds.
Answer Foresee(const MergesGame& game, std::size_t budget = 2'000);
// The same as Search for a new board of a level.
Result Search(std::shared_ptr<const LevelData> level, std::uint64_t seed, std::size_t budget = 200'000);

} // namespace WinSearch

} // namespace Corvanne::Gameplay
