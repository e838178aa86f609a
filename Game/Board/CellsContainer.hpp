#pragma once

#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/ItemContainer.hpp"

namespace Corvanne::Pimbrel {

class PoolManager;

// The views of all cells on the board, each under the box that it belongs to.
class CellsContainer final : public ItemContainer<CellObject> {
protected:
    CellObject& CreateItem(const MergesCell& cell, Coord coord) override;

private:
    Need<PoolManager> _pools{this};
    Need<BoardSettings> _boardSettings{this};
};

} // namespace Corvanne::Pimbrel
