#pragma once

#include "Game/Board/Moving/BaseMovingManager.hpp"

namespace Corvanne::Pimbrel {

// The hand in normal play: it lifts the tiles of one kind at the open end of a box.
class MovingManager final : public BaseMovingManager {
public:
    void TryCancel() override;

protected:
    Cells GetSelectedCells(CellObject& cell) override;
    MovingEffects Effects() const override { return MovingEffects::Select; }
    void ApplyCells(std::span<const Gameplay::Move> moved, std::span<const Coord> reverted) override;
    void RevertCells(const Cells& cells) override { FlyBack(cells, true); }
    void SelectCurrentBox(Coord box) override { RevertCells(SelectedCells()); }
};

} // namespace Corvanne::Pimbrel
