/*
 * Joins the rules of moving to the views: the container turns a view into coordinates, and the
 * rules read their cells through it rather than from the state.
 */
#include "Game/Board/Moving/MovingUtils.hpp"

#include "Core/Base/Device/VibrationService.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/PimbrelSound.hpp"

namespace Corvanne::Pimbrel::MovingUtils {

std::optional<Coord> TryGetBoxCoord(const CellObject* cell, const CellsContainer& cells)
{
    auto coord = cell ? cells.TryGetCoord(*cell) : std::nullopt;
    // BoxCell is an offset that leads to the anchor: a cell at (3, 2) with BoxCell (0, -2) gives
    // (3, 0).
    return coord ? std::optional(*coord + cell->Info().BoxCell) : std::nullopt;
}

Gameplay::BoardReader ReadBoard(const Gameplay::MergesState& state, const CellsContainer& cells)
{
    Gameplay::BoardReader board(state);
    // The three functions hold a reference to the container, so a reader must not outlive it.
    board.GetCell = [&cells](Coord at) -> const MergesCell& { return cells[at].Info(); };
    board.CanSelect = [&cells](Coord at) {
        auto& cell = cells[at];
        return CanSelectCell(cell.Info()) && !cell.IsHolding && !cell.Locked;
    };
    board.CanApply = [&cells](Coord at) { return !cells[at].IsHolding; };
    return board;
}

void ShowWrongAnim(Coord box, BoardSettings& boardSettings)
{
    // Without a box at the coordinate there is neither vibration nor sound.
    if (auto found = boardSettings.BoxController().TryGetBox(box)) {
        boardSettings.InvokeHaptic(Core::HapticType::LightImpact);
        boardSettings.InvokeSound(PimbrelSound::Refuse, 0.1f);
        found->ShowWrongAnim();
    }
}

} // namespace Corvanne::Pimbrel::MovingUtils
