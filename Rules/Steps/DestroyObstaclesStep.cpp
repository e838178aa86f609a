/*
 * Works out what a move does to hidden tiles and to ice, and how the ice part is undone. The
 * general CalculateStep picks the rule for a feat, the rule chooses cells on the initial state,
 * and RemoveFeat takes a layer off each and files the result. Both rules expect the state after
 * the move and do nothing if there are no moves or if something was reverted. Such a step is still
 * returned, but it does not make sense.
 */
#include "Rules/Steps/DestroyObstaclesStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/State/StateJson.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

namespace {

// The cell nearest to the open end of a box where something stands that `isPassed` does not pass over.
template <class Test>
const Coord* FindOutermost(const MergesState& state, const Box& box, Test isPassed)
{
    // The loop variable must be a reference, since its address is returned; the pointer leads into
    // the box's own list of cells. Null means that nothing was found.
    for (auto& at : box.Cells | std::views::reverse)
        if (state[at].IsRegular() && !isPassed(at))
            return &at;
    return nullptr;
}

} // namespace

std::shared_ptr<DestroyObstaclesStep> DestroyObstaclesStep::CalculateStep(FeatType feat, StatePtr state,
                                                                          std::span<const Move> moved,
                                                                          std::span<const Coord> reverted)
{
    // None has no rule and gives null, so the caller must check the result before using it.
    switch (feat) {
    case FeatType::None:
        break;
    case FeatType::SecretItem:
        return DestroySecretItemsStep::CalculateStep(std::move(state), moved, reverted);
    case FeatType::Ice:
        return DestroyIceStep::CalculateStep(std::move(state), moved, reverted);
    }
    return nullptr;
}

void DestroyObstaclesStep::RemoveFeat(Coord at)
{
    // A cell already freed in this step must not be listed twice.
    if (std::ranges::find(DestroyedFeats, at, &CellInfo::Coord) != DestroyedFeats.end())
        return;
    auto& cell = (*Initial)[at];
    // A durability of 3 becomes 2 and the cell goes to FeatUpdated; a durability of 1 or less
    // removes the feat and the cell goes to DestroyedFeats. CellUpdated receives it in both cases.
    bool isLast = cell.FeatDurability <= 1;
    CellInfo changed{at, isLast ? FeatUtilities::ChangeFeat(cell, FeatType::None, 0)
                                : FeatUtilities::ChangeFeatDurability(cell, cell.FeatDurability - 1)};
    Change()[at] = changed.Cell;
    (isLast ? DestroyedFeats : FeatUpdated).push_back(changed);
    CellUpdated.push_back(changed);
}

void DestroyObstaclesStep::Write(Utilities::Json& json, Utilities::JsonWriter& writer) const
{
    json["DestroyedFeats"] = writer.Write(DestroyedFeats);
    json["FeatUpdated"] = writer.Write(FeatUpdated);
    json["CellUpdated"] = writer.Write(CellUpdated);
}

void DestroyObstaclesStep::Read(const Utilities::Json& json, Utilities::JsonReader& reader)
{
    // A key that is absent leaves its list as it was.
    for (auto [key, cells] : {std::pair("DestroyedFeats", &DestroyedFeats), std::pair("FeatUpdated", &FeatUpdated),
                              std::pair("CellUpdated", &CellUpdated)})
        if (auto found = json.find(key); found != json.end())
            reader.ReadAt(key, *found, *cells);
}

std::shared_ptr<DestroySecretItemsStep>
DestroySecretItemsStep::CalculateStep(StatePtr state, std::span<const Move> moved, std::span<const Coord> reverted)
{
    auto step = std::make_shared<DestroySecretItemsStep>(std::move(state));
    auto& board = *step->Initial;
    // The cells from which tiles were lifted must also be empty by now, or nothing is uncovered.
    if (moved.empty() || !reverted.empty() ||
        !std::ranges::all_of(moved, [&](auto& move) { return board[move.From].IsEmpty(); }))
        return step;

    auto kind = CellType::None;
    // Goes inwards from the open end, passing over lifted and irregular cells until the first
    // hidden tile sets the kind. After that a gap, an uncovered tile or another kind ends the run.
    // Behind the lifted cells, hidden tiles A, A, B lead to both A being uncovered while B stays
    // hidden.
    for (auto at : board.BoxOf(moved.front().From).Cells | std::views::reverse) {
        auto& cell = board[at];
        if (!cell.IsRegular() || std::ranges::find(moved, at, &Move::From) != moved.end()) {
            if (kind != CellType::None)
                break;
            continue;
        }
        if (cell.FeatType != FeatType::SecretItem || (kind != CellType::None && cell.CellType != kind))
            break;
        kind = cell.CellType;
        step->RemoveFeat(at);
    }
    return step;
}

std::shared_ptr<DestroyIceStep> DestroyIceStep::CalculateStep(StatePtr state, std::span<const Move> moved,
                                                              std::span<const Coord> reverted)
{
    auto step = std::make_shared<DestroyIceStep>(std::move(state));
    if (moved.empty() || !reverted.empty())
        return step;
    auto& board = *step->Initial;
    auto& target = board.BoxOf(moved.front().To);
    // If the box holds just as many regular cells as were moved, it was empty before and the tiles
    // fell on nothing. Two moved into a box that now has five means three were there already.
    auto tiles = std::ranges::count_if(target.Cells, [&](Coord at) { return board[at].IsRegular(); });
    if (tiles == static_cast<std::ptrdiff_t>(moved.size()))
        return step;
    auto isMoved = [&](Coord at) { return std::ranges::find(moved, at, &Move::To) != moved.end(); };
    // The moved tiles are passed over to find what they landed on; if that is covered, no ice
    // breaks.
    if (auto below = FindOutermost(board, target, isMoved); below && board[*below].HasFeat())
        return step;
    for (auto& box : board.Boxes()) {
        // The target box is left out, and the test that passes over nothing gives the very first
        // regular cell. Ice deeper in a box is not touched, and another feat at the outermost
        // place shields it.
        auto outermost = &box == &target ? nullptr : FindOutermost(board, box, [](Coord) { return false; });
        if (outermost && board[*outermost].FeatType == FeatType::Ice)
            step->RemoveFeat(*outermost);
    }
    return step;
}

StepPtr DestroyIceStep::Inverse(StatePtr state) const
{
    auto step = std::make_shared<InvertedDestroyIceStep>(std::move(state));
    // The saved cells serve only for their places; the ice is laid on whatever the given state
    // holds there. One layer is right because RemoveFeat destroys a feat only at its last layer.
    for (auto& [at, cell] : DestroyedFeats) {
        step->Change()[at] = FeatUtilities::ChangeFeat((*step->Final)[at], FeatType::Ice, 1);
        step->AddedFeats.push_back({at, (*step->Final)[at]});
    }
    for (auto& [at, cell] : FeatUpdated) {
        ++step->Change()[at].FeatDurability;
        step->FeatUpdated.push_back({at, (*step->Final)[at]});
    }
    // This comes last because CellUpdated covers both groups above and must record the cells with
    // their ice restored.
    for (auto& [at, cell] : CellUpdated)
        step->CellUpdated.push_back({at, (*step->Final)[at]});
    return step;
}

} // namespace Corvanne::Gameplay
