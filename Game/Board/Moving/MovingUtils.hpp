#pragma once

#include "Game/Board/CellsContainer.hpp"
#include "Rules/Moving/MovingUtils.hpp"

namespace Corvanne::Pimbrel {

// The rules of moving as they apply to the views of a board, which lag behind the state while steps are shown.
namespace MovingUtils {

using namespace Gameplay::MovingUtils;

// The anchor of the box in which a view stands; nothing for no view.
std::optional<Coord> TryGetBoxCoord(const CellObject* cell, const CellsContainer& cells);
// The board as its views show it. Held and locked views can't be lifted, held ones take no tiles.
Gameplay::BoardReader ReadBoard(const Gameplay::MergesState& state, const CellsContainer& cells);
// A box shakes its head.
void ShowWrongAnim(Coord box, BoardSettings& boardSettings);

} // namespace MovingUtils

} // namespace Corvanne::Pimbrel
