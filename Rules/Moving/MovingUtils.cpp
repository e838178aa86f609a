/*
 * Works out which tiles a touch lifts and where a dropped run lands, without changing the board.
 * Box cells run from the closed to the open end, so the walks go backwards to meet the open end
 * first. For a drop, TryApplyCells asks CanApplyCells, collects slots with GetEmptyCells, lets
 * AssignSlots match places in the two lists, and turns these back into coordinates.
 */
#include "Rules/Moving/MovingUtils.hpp"

#include "Utilities/ListExtensions.hpp"

#include <algorithm>
#include <ranges>

namespace Corvanne::Gameplay {

// Both functions hold a reference to the state, so it must outlive the reader.
BoardReader::BoardReader(const MergesState& state)
    : GetCell([&state](Coord at) -> const MergesCell& { return state[at]; }),
      CanSelect([&state](Coord at) { return MovingUtils::CanSelectCell(state[at]); })
{
}

namespace MovingUtils {

bool CanSelectCell(const MergesCell& cell) { return cell.IsRegular() && cell.IsActive && !cell.IsDirty; }

std::vector<Coord> GetSelectedCoords(const Box& box, const BoardReader& board)
{
    std::vector<Coord> run;
    CellType kind = CellType::None;
    // Before the run starts, free slots and tiles that can't be lifted are passed over; later,
    // either ends it. A box of A, B, B, free gives the outer B, then the inner one.
    for (auto at : box.Cells | std::views::reverse) {
        auto& cell = board.GetCell(at);
        if ((!cell.IsTile() && !cell.IsEmpty()) || cell.HasFeat())
            break;
        if (!run.empty() && cell.CellType != kind)
            break;
        if (board.CanSelect(at)) {
            kind = cell.CellType;
            run.push_back(at);
        } else if (!run.empty()) {
            break;
        }
    }
    return run;
}

bool IsBoxFull(const Box& box, const BoardReader& board)
{
    return std::ranges::none_of(box.Cells, [&](Coord at) { return board.GetCell(at).IsEmpty(); });
}

std::vector<Coord> GetEmptyCells(const Box& box, bool canAdditionalBox, const BoardReader& board)
{
    std::vector<Coord> slots;
    std::optional<Coord> locked;
    for (auto at : box.Cells | std::views::reverse) {
        // Each locked slot replaces the one noted before, so the innermost remains. With tile,
        // free, free, locked, locked at places 0 to 4, the answer is 1, 2 and, if allowed, 3.
        auto type = board.GetCell(at).CellType;
        if (type == CellType::AdditionalBox)
            locked = at;
        else if (type == CellType::Empty)
            slots.push_back(at);
        else
            break;
    }
    std::ranges::reverse(slots);
    if (canAdditionalBox && locked)
        slots.push_back(*locked);
    return slots;
}

bool CanApplyCells(CellType kind, const Box& box, const BoardReader& board)
{
    for (auto at : box.Cells | std::views::reverse) {
        auto& cell = board.GetCell(at);
        if ((board.CanApply && !board.CanApply(at)) || cell.HasFeat())
            return false;
        if (!cell.IsEmpty())
            return cell.CellType == kind;
    }
    // No tile was met, so any kind is accepted, unless the box has no cells.
    return !box.Cells.empty();
}

namespace {

bool TearsNoTile(const SlotPlan& plan, const std::vector<bool>& isPart, std::span<const int> slotPlaces)
{
    // A part is listed right after its root, so looking one move back is enough.
    for (std::size_t i = 1; i < plan.Moves.size(); ++i) {
        auto [part, partSlot] = plan.Moves[i];
        auto [root, rootSlot] = plan.Moves[i - 1];
        if (isPart[part] && root == part + 1 && slotPlaces[partSlot] != slotPlaces[rootSlot] + 1)
            return false;
    }
    return true;
}

// Moves the first `count` tiles of the run into the deepest slots. They keep their order: what lay deeper lies deeper.
SlotPlan AssignSlots(const std::vector<bool>& isPart, int count)
{
    SlotPlan plan;
    std::vector<int> held; // parts that wait for their root
    for (int k = 0; k < count; ++k) {
        held.push_back(k);
        if (isPart[k])
            continue;
        // The root takes the deeper slot and its part the next one. With a part at 0, its root at
        // 1 and two slots, the root goes to 0 and the part to 1.
        for (int slot = count - 1 - k; !held.empty(); ++slot, held.pop_back())
            plan.Moves.emplace_back(held.back(), slot);
    }
    // A part whose root did not fit stays behind, and the tiles before it move one slot deeper into its place.
    for (int i = static_cast<int>(held.size()) - 1; i >= 0; --i)
        for (int slot = i; auto& move : plan.Moves)
            std::swap(move.second, slot);
    plan.Staying = std::move(held);
    for (int k = count; k < static_cast<int>(isPart.size()); ++k)
        plan.Staying.push_back(k);
    return plan;
}

} // namespace

SlotPlan AssignSlots(const std::vector<bool>& isPart, std::span<const int> slotPlaces)
{
    // Fewer tiles are tried until none is torn. A part and its root offered places 1 and 3 fail as
    // a pair; with a count of one, both stay. A count of zero moves nothing and passes, so the
    // loop ends.
    for (auto count = static_cast<int>(std::min(isPart.size(), slotPlaces.size()));; --count)
        if (auto plan = AssignSlots(isPart, count); TearsNoTile(plan, isPart, slotPlaces))
            return plan;
}

std::optional<DropPlan> TryApplyCells(std::span<const Coord> run, const Box& target, bool canAdditionalBox,
                                      const BoardReader& board)
{
    // The run must not be empty, and its first tile speaks for the kind of all.
    if (!CanApplyCells(board.GetCell(run.front()).CellType, target, board))
        return std::nullopt;
    DropPlan plan;
    plan.EmptyCells = GetEmptyCells(target, canAdditionalBox, board);

    std::vector<bool> isPart;
    for (auto at : run)
        isPart.push_back(board.GetCell(at).ParentCell != CellOffset());
    std::vector<int> places;
    for (auto slot : plan.EmptyCells)
        places.push_back(Utilities::IndexOf(target.Cells, slot));

    auto slots = AssignSlots(isPart, places);
    for (auto [tile, slot] : slots.Moves) {
        plan.MoveCells.push_back({run[tile], plan.EmptyCells[slot]});
        // A locked slot that is offered but stays unused need not be bought.
        plan.NeedAdditionalBox |= board.GetCell(plan.EmptyCells[slot]).CellType == CellType::AdditionalBox;
    }
    for (auto tile : slots.Staying)
        plan.RevertCells.push_back(run[tile]);
    return plan;
}

std::vector<Coord> GetCompoundCoords(Coord cell, const Box& box, const BoardReader& board)
{
    // A root's own offset is zero, so either cell of a two-cell tile leads to the same root.
    auto root = cell + board.GetCell(cell).ParentCell;
    std::vector<Coord> coords;
    for (auto at : box.Cells | std::views::reverse)
        if (at + board.GetCell(at).ParentCell == root)
            coords.push_back(at);
    return coords;
}

std::vector<Coord> GetAvailableCellsForShifting(std::span<const Coord> tile, const MergesState& state,
                                                std::span<const Coord> additionalBoxes, const BoardReader& board)
{
    std::vector<Coord> cells;
    if (tile.empty())
        return cells;
    auto kind = board.GetCell(tile.front()).CellType;
    for (auto& box : state.Boxes())
        if (std::ranges::find(box.Cells, tile.front()) == box.Cells.end() &&
            GetEmptyCells(box, false, board).size() >= tile.size() && CanApplyCells(kind, box, board))
            cells.insert(cells.end(), box.Cells.begin(), box.Cells.end());
    for (auto anchor : additionalBoxes) {
        auto box = state.FindBox(anchor);
        auto isLocked = [&](Coord at) { return board.GetCell(at).CellType == CellType::AdditionalBox; };
        // Such a box has no free slots, so the loop above has not added it. Its kind needs no
        // check, as no tile lies in it.
        if (box && std::ranges::all_of(box->Cells, isLocked))
            cells.insert(cells.end(), box->Cells.begin(), box->Cells.end());
    }
    return cells;
}

} // namespace MovingUtils

} // namespace Corvanne::Gameplay
