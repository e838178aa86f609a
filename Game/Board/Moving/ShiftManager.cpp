/*
 * Decides whether a buried tile may be taken out of its box, and how the cells above it slide once
 * it has gone elsewhere. GetSelectedCells runs a chain of checks, of which the first that fails
 * ends with an empty selection. After a drop, ApplyCells derives the slides from the moves and
 * hands both to the game in one call.
 */
#include "Game/Board/Moving/ShiftManager.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Moving/MovingUtils.hpp"
#include "Rules/MergesGame.hpp"

#include <ranges>

namespace Corvanne::Pimbrel {

void ShiftManager::SelectItem(CellObject& cell)
{
    _currentSelectedCell = cell;
    _wereRefused = false;
    SetState(MovingState::Selected);
}

// The flag is true here but false in RevertCells, which serves refused drops, after which the tile
// stays picked.
void ShiftManager::TryRevertOperation() { FlyBack(SelectedCells(), true); }

BaseMovingManager::Cells ShiftManager::GetSelectedCells(CellObject& cell)
{
    auto anchor = MovingUtils::TryGetBoxCoord(&cell, *CellsContainer);
    if (!anchor)
        return {};
    auto state = Game->State();
    auto& box = state->GetBox(*anchor);
    auto board = MovingUtils::ReadBoard(*state, *CellsContainer);
    // One spawner with durability left blocks the whole box; at 0 it no longer counts.
    auto isWorkingOven = [&](Coord at) { return (*state)[at].IsSpawner() && (*state)[at].CellDurability > 0; };
    if (std::ranges::any_of(box.Cells, isWorkingOven))
        return {};

    // Only a tile that lies under something else needs the booster.
    auto tile = GetTile((*CellsContainer)[cell]);
    auto isAbove = [&](Coord at) { return !std::ranges::count(tile, at); };
    auto isInTheWay = [&](Coord at) {
        auto& other = board.GetCell(at);
        return other.IsRegular() && (other.CellType != cell.Info().CellType || other.HasFeat());
    };
    // The walk starts at the open end and stops at the tile's first cell. With A, B, A from the
    // deep end, the deep A has B in its way and passes; the A at the open end has nothing above it
    // and is refused.
    if (std::ranges::none_of(box.Cells | std::views::reverse | std::views::take_while(isAbove), isInTheWay))
        return {};
    auto canSelect = [&](Coord at) {
        auto& part = board.GetCell(at);
        return part.IsTile() && !part.HasFeat() && board.CanSelect(at);
    };
    // A tile of several cells is taken whole or not at all, so one held or locked part is enough
    // to refuse it.
    if (!std::ranges::all_of(tile, canSelect))
        return {};

    // Of all the refusals here this one alone shows a tip.
    if (GetAvailableCells(tile).empty()) {
        ShowTip(ShiftTip::UnavailableShift);
        return {};
    }
    Cells cells;
    for (auto at : tile)
        cells.push_back((*CellsContainer)[at]);
    return cells;
}

std::vector<Coord> ShiftManager::GetTile(Coord coord) const
{
    auto& state = *Game->State();
    return MovingUtils::GetCompoundCoords(coord, state.BoxOf(coord), MovingUtils::ReadBoard(state, *CellsContainer));
}

std::vector<Coord> ShiftManager::GetAvailableCells(std::span<const Coord> tile) const
{
    auto& state = *Game->State();
    std::vector<Coord> additionalBoxes;
    for (auto& [coord, view] : BoardSettings->BoxController().GetAdditionalBoxes())
        additionalBoxes.push_back(coord);
    return MovingUtils::GetAvailableCellsForShifting(tile, state, additionalBoxes,
                                                     MovingUtils::ReadBoard(state, *CellsContainer));
}

void ShiftManager::ApplyCells(std::span<const Gameplay::Move> moved, std::span<const Coord> reverted)
{
    // The slides are worked out before the game is called, so they describe the board as it was
    // before the move.
    Game->ShiftCell(moved, reverted, GetShiftedCells(moved), true);
}

// Needs at least one move, since the first one tells which box and tile are meant. A tile at the
// open end gives no slides.
std::vector<Gameplay::Move> ShiftManager::GetShiftedCells(std::span<const Gameplay::Move> moves) const
{
    auto taken = moves.front().From;
    auto& state = *Game->State();
    // All parts of one tile lead to the same root, so the loop stops at whichever part it meets
    // first.
    auto root = [&](Coord at) { return at + (*CellsContainer)[at].Info().ParentCell; };
    std::vector<Coord> above, gap;
    for (auto at : state.BoxOf(taken).Cells | std::views::reverse) {
        if (root(at) == root(taken))
            break;
        above.push_back(at);
    }
    for (auto& move : moves)
        gap.push_back(move.From);
    std::ranges::sort(gap, {}, &Coord::Y);

    // The cell next to the gap slides into its deepest place, the others follow.
    auto targets = above;
    targets.insert(targets.end(), gap.begin(), gap.end());
    std::vector<Gameplay::Move> shifted;
    // With cells at Y 0 and 1 above a gap at 2 and 3, the targets are 0, 1, 2, 3: first 1 goes to
    // 3, then 0 to 2. The moves make targets the longer list, so it can't run out first.
    for (; !above.empty(); above.pop_back(), targets.pop_back())
        shifted.push_back({above.back(), targets.back()});
    return shifted;
}

void ShiftManager::SelectCurrentBox(Coord box)
{
    ShowWrongAnim(box);
    RevertCells(SelectedCells());
}

void ShiftManager::ShowWrongAnim(Coord box)
{
    ShowTip(ShiftTip::FailShift);
    BaseMovingManager::ShowWrongAnim(box);
}

void ShiftManager::ShowTip(ShiftTip tip)
{
    if (!BoardSettings->LockShiftTips)
        Session->ShowTip(tip);
}

} // namespace Corvanne::Pimbrel
