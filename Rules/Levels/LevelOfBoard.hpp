#pragma once

#include "Rules/State/MergesState.hpp"

namespace Corvanne::Gameplay {

// A level with the very board of that moment, to play on with when its own has become another one. It has no pictures.
LevelData LevelOfBoard(const MergesState& board);

} // namespace Corvanne::Gameplay
