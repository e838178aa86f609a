/*
 * Lets the oven of a box bake a tile once a move has left nothing else in that box. CalculateStep
 * finds the box by where the first tile came from and calls Bake when the oven can work; ApplyData
 * stays empty otherwise. The state has to be the one after the move, because the parts of moved
 * objects are looked up at their new places.
 */
#include "Rules/Steps/ApplyOvenStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/Steps/TileRandomizer.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

namespace {

// The last tile of the object that was moved first: behind it the slots slide when the oven bakes.
Coord FindReference(const MergesState& state, std::span<const Move> moved)
{
    auto rootOf = [&](const Move& move) { return move.To + state[move.To].ParentCell; };
    auto reference = moved.front().From;
    // Objects are peeled off from the back until the first one is left, so the last value written
    // belongs to it. For A, B1, B2 with B1 and B2 sharing a root, the first round drops both and
    // the second ends on A.From. The parts of an object must stand side by side in the list, as
    // they are cut off by count.
    for (auto rest = moved; !rest.empty();) {
        auto root = rootOf(rest.back());
        std::size_t parts = 0;
        for (auto& move : rest)
            if (rootOf(move) == root) {
                reference = move.From;
                ++parts;
            }
        rest = rest.first(rest.size() - parts);
    }
    return reference;
}

} // namespace

std::shared_ptr<ApplyOvenStep> ApplyOvenStep::CalculateStep(StatePtr state, std::span<const Move> moved,
                                                            const LevelData& level, Utilities::Random& random)
{
    auto step = std::make_shared<ApplyOvenStep>(std::move(state));
    if (moved.empty())
        return step;
    auto& board = *step->Initial;
    auto& box = board.BoxOf(moved.front().From);
    step->OvenCoord = box.Anchor;
    auto& oven = board[box.Anchor];
    // The anchor may hold the oven, but any other cell that is not empty keeps it from baking.
    bool isAlone = std::ranges::all_of(box.Cells, [&](Coord at) { return at == box.Anchor || board[at].IsEmpty(); });
    if (oven.IsSpawner() && isAlone && oven.CellDurability > 0)
        step->Bake(FindReference(board, moved), level, random);
    return step;
}

void ApplyOvenStep::Bake(Coord reference, const LevelData& level, Utilities::Random& random)
{
    auto& final = Change();
    // This is a copy, so the draw below still sees the oven with its old durability; the lowered
    // count is written back afterwards.
    auto oven = final[OvenCoord];
    ApplyOvenData bake;

    // The slots behind the reference slide outwards, each into the place of the one before it.
    std::optional<Coord> before;
    // The walk goes from the open end towards the oven. With cells oven, A, B, C and reference B,
    // C is passed over, B takes over from A, and A is emptied. If the reference is A, nothing
    // slides.
    for (auto at : final.GetBox(OvenCoord).Cells | std::views::reverse) {
        if (at == OvenCoord)
            break;
        if (before) {
            final[*before] = CellUtilities::ReplaceCell(final[*before], final[at]);
            final[at] = CellUtilities::ReplaceCell(final[at], MergesCell::Empty);
            bake.ShiftedCells.push_back({{at, final[at]}, {*before, final[*before]}});
        }
        if (before || at == reference)
            before = at;
    }

    auto place = GetCoord(oven.CellDirection, OvenCoord);
    auto kind = TileRandomizer::GetRandomTile(OvenCoord, final, level, random);
    final[place] = CellUtilities::ChangeCell(final[place], kind);
    bake.SpawnedCell = {place, final[place]};

    --oven.CellDurability;
    final[OvenCoord] = oven;
    bake.OvenCell = {OvenCoord, oven};
    ApplyData = std::move(bake);
}

} // namespace Corvanne::Gameplay
