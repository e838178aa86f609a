#pragma once

#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingTypes.hpp"
#include "Rules/State/MergesState.hpp"
#include "Rules/State/Move.hpp"

#include <span>

namespace Corvanne::Pimbrel {

class CellObject;
class FeatObject;

// How views change their cells. When a tile has moved, both of its cells get fresh views for what they hold now, and
// the one at the new cell starts where the tile was seen last. From then on everybody finds it under its new
// coordinate, even while it flies. Throws if no view stands where the tile came from.
namespace VisualStepUtils {

// Fresh views for the whole board, in their boxes.
void SpawnCells(MergesBoard& board, const Gameplay::MergesState& state);
CellObject& GetMovingCell(MergesBoard& board, const Gameplay::CellPair& pair);
// The obstacle that travels with the tile; nothing if there is none.
FeatObject* GetMovingFeat(MergesBoard& board, const Gameplay::CellPair& pair);
// Tiles that slide by one or more cells, with their obstacles.
MovingItems GetShiftedCells(MergesBoard& board, std::span<const Gameplay::CellPair> pairs);

} // namespace VisualStepUtils

} // namespace Corvanne::Pimbrel
