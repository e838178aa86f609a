#pragma once

#include "Scripts/Gameplay/Solver/SolverMoves.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Gameplay {

// A game written down: "ab ca" carries tiles from box a to box b, then from c to a. The boxes are lettered in the
// board's own order.
namespace MoveNotation {

std::string Write(const std::vector<BoxMove>& moves, const MergesState& board);
// Throws std::invalid_argument for what is no such text.
std::vector<BoxMove> Read(std::string_view text, const MergesState& board);

} // namespace MoveNotation

} // namespace Corvanne::Gameplay
