#pragma once

#include "Game/Board/Moving/BaseMovingManager.hpp"

namespace Corvanne::Pimbrel {

enum class ShiftTip;

// The hand with the shift booster: it takes one tile from under others, which slide into the gap.
class ShiftManager final : public BaseMovingManager {
public:
    // The tile that was taken stays picked after a refused drop, to be dropped elsewhere.
    void SelectItem(CellObject& cell);
    // Puts the picked tile back into its cell.
    void TryRevertOperation();

    // The cells of the tile to which a cell belongs, and those of every place that would take it.
    std::vector<Coord> GetTile(Coord coord) const;
    std::vector<Coord> GetAvailableCells(std::span<const Coord> tile) const;

protected:
    Cells GetSelectedCells(CellObject& cell) override;
    MovingEffects Effects() const override { return MovingEffects::Shift; }
    void ApplyCells(std::span<const Gameplay::Move> moved, std::span<const Coord> reverted) override;
    void RevertCells(const Cells& cells) override { FlyBack(cells, false); }
    void SelectCurrentBox(Coord box) override;
    void ShowWrongAnim(Coord box) override;

private:
    // The cells between a tile that was taken and the open end of its box, each with the place to which it slides.
    std::vector<Gameplay::Move> GetShiftedCells(std::span<const Gameplay::Move> moves) const;
    void ShowTip(ShiftTip tip);
};

} // namespace Corvanne::Pimbrel
