#include "Rules/Steps/CheckLevelState.hpp"

#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"

#include <ranges>

namespace Corvanne::Gameplay::CheckLevelState {

namespace {

// What the search for moves needs to know of a box. Trials work on these summaries alone: no board is copied.
struct BoxSummary {
    const Box* box;
    CellType kind = CellType::None; // of the run of tiles that can be lifted
    std::vector<bool> run;          // its tiles, open end first; true marks the second cell of a two-cell tile
    bool hasParts = false;
    int tiles = 0;

    CellType accepted = CellType::None; // the kind at the open end; None refuses everything
    bool acceptsAll = false;            // nothing but slots
    std::vector<int> slots;             // where the free slots lie in the box, the deepest first
};

bool CanLift(const MergesCell& cell) { return cell.IsRegular() && !cell.IsDirty && !cell.HasFeat(); }

void FindRun(const MergesState& state, BoxSummary& summary)
{
    for (auto at : summary.box->Cells | std::views::reverse) {
        auto& cell = state[at];
        if (CanLift(cell) && (summary.run.empty() || cell.CellType == summary.kind)) {
            summary.kind = cell.CellType;
            summary.run.push_back(cell.ParentCell != CellOffset());
            summary.hasParts |= summary.run.back();
        } else if (!summary.run.empty() || cell.HasFeat()) {
            break; // a covered tile blocks the box, anything else is passed over until the run begins
        }
    }
}

void FindSlots(const MergesState& state, BoxSummary& summary)
{
    auto& cells = summary.box->Cells;
    for (auto i = static_cast<int>(cells.size()) - 1; i >= 0; --i) {
        auto& cell = state[cells[i]];
        if (cell.CellType == CellType::Empty) {
            summary.slots.push_back(i);
        } else if (cell.CellType != CellType::AdditionalBox) {
            if (!cell.HasFeat() && !cell.IsSpawner())
                summary.accepted = cell.CellType;
            std::ranges::reverse(summary.slots);
            return;
        }
    }
    summary.acceptsAll = true;
    std::ranges::reverse(summary.slots);
}

std::vector<BoxSummary> Summarize(const MergesState& state)
{
    auto complete = CompleteBoxStep::FindCompleteBoxes(state);
    std::vector<BoxSummary> summaries;
    summaries.reserve(state.Boxes().size());
    for (auto& box : state.Boxes()) {
        bool isPacked = std::ranges::none_of(box.Cells, [&](Coord at) { return state[at].IsActive; });
        if (isPacked || std::ranges::find(complete, &box) != complete.end())
            continue;
        auto& summary = summaries.emplace_back(&box);
        FindRun(state, summary);
        FindSlots(state, summary);
        summary.tiles =
            static_cast<int>(std::ranges::count_if(box.Cells, [&](Coord at) { return state[at].IsTile(); }));
    }
    return summaries;
}

// Whether the run of one box, or all of it, can be moved into another.
bool CanMove(const BoxSummary& from, const BoxSummary& to, bool whole)
{
    if (&from == &to || from.run.empty() || from.kind == CellType::Oven || to.slots.empty() ||
        !(to.acceptsAll || to.accepted == from.kind))
        return false;
    if (!from.hasParts)
        return !whole || from.run.size() <= to.slots.size();
    auto plan = MovingUtils::AssignSlots(from.run, to.slots);
    return !plan.Moves.empty() && (!whole || plan.Staying.empty());
}

bool HasMove(const std::vector<BoxSummary>& boxes, bool whole)
{
    return std::ranges::any_of(boxes, [&](auto& from) {
        return std::ranges::any_of(boxes, [&](auto& to) { return CanMove(from, to, whole); });
    });
}

// Whether the outermost tile of a box is covered and an uncovered cell lies beneath it.
bool HidesFreeCell(const MergesState& state, const Box& box)
{
    bool isCovered = false;
    for (auto at : box.Cells | std::views::reverse) {
        auto& cell = state[at];
        if (!isCovered && !cell.IsRegular())
            continue;
        if (!cell.HasFeat())
            return isCovered;
        isCovered = true;
    }
    return false;
}

bool HasLoseByIce(const MergesState& state, const std::vector<BoxSummary>& boxes, bool& tip)
{
    tip = false;
    if (std::ranges::find(state.Cells.Storage(), FeatType::Ice, &MergesCell::FeatType) == state.Cells.Storage().end())
        return false;
    for (auto& from : boxes) {
        // Carrying all that a box holds into a box without tiles changes nothing.
        bool carriesAll = from.tiles == static_cast<int>(from.run.size());
        for (auto& to : boxes)
            if (!(carriesAll && to.tiles == 0) && CanMove(from, to, true))
                return false;
        tip = tip || HidesFreeCell(state, *from.box);
    }
    return true;
}

} // namespace

bool HasNoMoves(const MergesState& state) { return !HasMove(Summarize(state), false); }

bool HasLoop(const MergesState& state) { return !HasMove(Summarize(state), true); }

bool HasLoseByIce(const MergesState& state, bool& tip) { return HasLoseByIce(state, Summarize(state), tip); }

ContinueGameState FindDeadEnd(const MergesState& state)
{
    auto boxes = Summarize(state);
    if (!HasMove(boxes, false))
        return ContinueGameState::FailByOutOfSpace;
    if (!HasMove(boxes, true))
        return ContinueGameState::FailByLoop;
    bool tip = false;
    if (HasLoseByIce(state, boxes, tip))
        return tip ? ContinueGameState::FailByIceWithTip : ContinueGameState::FailByIce;
    return ContinueGameState::Continue;
}

} // namespace Corvanne::Gameplay::CheckLevelState
