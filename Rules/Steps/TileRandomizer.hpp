#pragma once

#include "Rules/State/MergesState.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne::Gameplay {

// Draws tile kinds from the pools of a board. The pools are part of the board, so a saved game goes on where it was.
namespace TileRandomizer {

// Gives every oven of the level its queue unless it has one.
void SetupLocalPools(MergesState& state, const LevelData& level);

// The next tile of an oven: from its own queue, then from the pool that all share.
CellType GetRandomTile(Coord oven, MergesState& state, const LevelData& level, Utilities::Random& random);

// The next tile from the shared pool, which is filled and shuffled anew when it is empty.
CellType GetRandomTile(MergesState& state, const LevelData& level, Utilities::Random& random);

} // namespace TileRandomizer

} // namespace Corvanne::Gameplay
