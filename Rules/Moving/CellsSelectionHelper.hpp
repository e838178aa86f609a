#pragma once

#include "Rules/State/MergesState.hpp"

#include <vector>

namespace Corvanne::Gameplay::CellsSelectionHelper {

// The cells of the start's kind that hang together with it, side by side, and are among the candidates. They are taken
// out of the candidates and answered from the right, each column from the top.
std::vector<Coord> GetNeighbours(const MergesState& state, Coord start, std::vector<Coord>& candidates);

} // namespace Corvanne::Gameplay::CellsSelectionHelper
