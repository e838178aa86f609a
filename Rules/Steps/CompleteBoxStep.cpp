/*
 * Switches off ovens in boxes with nothing left in them and packs boxes that hold a whole kind.
 * Both searches read the initial state, while the changes go through Change(). Packing clears
 * IsActive and leaves the tiles where they are, so later counts still include them.
 */
#include "Rules/Steps/CompleteBoxStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"

namespace Corvanne::Gameplay {

namespace {

// Full of live, uncovered tiles of one kind.
bool IsFullSet(const MergesState& state, const Box& box)
{
    // The front cell sets the kind for the rest, so a box must have at least one cell.
    auto kind = state[box.Cells.front()].CellType;
    return std::ranges::all_of(box.Cells, [&](Coord at) {
        auto& cell = state[at];
        return cell.CellType == kind && cell.IsTile() && cell.IsActive && !cell.HasFeat();
    });
}

// Tiles of a kind on the whole board, packed ones included, and still to be baked.
std::size_t CountOf(const MergesState& state, CellType kind)
{
    // The pools count as well, because a kind is not finished while more of it can still appear.
    // With four tiles in a box of four and one more in a queue the count is 5, and the box stays
    // open.
    auto count = std::ranges::count(state.GlobalTilesPool, kind);
    for (auto& [oven, queue] : state.LocalTilesPool)
        count += std::ranges::count(queue, kind);
    return static_cast<std::size_t>(count + std::ranges::count(state.Cells.Storage(), kind, &MergesCell::CellType));
}

// The ovens of a box that holds neither tiles nor obstacles.
std::vector<Coord> FindIdleOvens(const MergesState& state, const Box& box)
{
    std::vector<Coord> ovens;
    for (auto at : box.Cells) {
        // One tile or obstacle is enough to rule out the whole box, including ovens already
        // gathered.
        if (state[at].IsTile() || state[at].HasFeat())
            return {};
        if (state[at].IsSpawner())
            ovens.push_back(at);
    }
    return ovens;
}

} // namespace

// The pointers lead into the state's own list of boxes and are good only as long as that state
// lives.
std::vector<const Box*> CompleteBoxStep::FindCompleteBoxes(const MergesState& state)
{
    std::vector<const Box*> complete;
    for (auto& box : state.Boxes())
        if (IsFullSet(state, box) && CountOf(state, state[box.Cells.front()].CellType) == box.Cells.size())
            complete.push_back(&box);
    return complete;
}

std::shared_ptr<CompleteBoxStep> CompleteBoxStep::CalculateStep(StatePtr state, bool isForce)
{
    auto step = std::make_shared<CompleteBoxStep>(std::move(state));
    step->IsForce = isForce;
    auto& board = *step->Initial;
    for (auto& box : board.Boxes())
        for (auto at : FindIdleOvens(board, box))
            if (board[at].IsActive) {
                step->Change()[box.Anchor] = CellUtilities::ChangeCellActive(board[at], false);
                step->CompletedOvens.push_back(box.Anchor);
            }
    for (auto box : FindCompleteBoxes(board)) {
        auto& cells = step->CompletedBoxes.emplace_back(box->Anchor, std::vector<CellInfo>()).second;
        for (auto at : box->Cells) {
            // An inactive cell fails IsFullSet, so a packed box is not found again. The cell is
            // recorded after the change and is therefore stored as inactive.
            step->Change()[at].IsActive = false;
            cells.push_back({at, (*step->Final)[at]});
        }
    }
    return step;
}

} // namespace Corvanne::Gameplay
