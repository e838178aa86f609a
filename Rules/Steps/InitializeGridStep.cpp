/*
 * Prepares a board for play: draws random tiles, sets up the local pools, builds the boxes if the
 * state was not initialized before, and then notes which ovens and boxes are already inactive. All
 * of this is done on the one state from Change(), and the order matters, as the last pass needs
 * the boxes.
 */
#include "Rules/Steps/InitializeGridStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/Steps/TileRandomizer.hpp"

#include <unordered_set>

namespace Corvanne::Gameplay {

namespace {

// Draws the random tiles of a board. The second cell of a two-cell tile waits for its root's draw.
struct TileSpawner {
    MergesState& state;
    const LevelData& level;
    Utilities::Random& random;
    std::vector<Coord>& spawned;
    std::unordered_set<Coord> seen;

    void Spawn(Coord at)
    {
        // A root can be reached in its own turn and through its second cell. The set keeps it from
        // being handled and listed twice.
        if (!seen.insert(at).second)
            return;
        // Cells with a fixed kind are listed too, not just those that need a draw.
        spawned.push_back(at);
        auto kind = state[at].CellType;
        if (auto parent = state[at].ParentCell; parent != CellOffset()) {
            Spawn(at + parent);
            kind = state[at + parent].CellType;
        }
        if (kind == CellType::AnyCell)
            state[at] = CellUtilities::ChangeCell(state[at], TileRandomizer::GetRandomTile(state, level, random));
    }
};

} // namespace

std::shared_ptr<InitializeGridStep> InitializeGridStep::CalculateStep(StatePtr state,
                                                                      std::shared_ptr<const Gameplay::LevelData> level,
                                                                      Utilities::Random& random, bool isFirstEntry)
{
    auto step = std::make_shared<InitializeGridStep>(std::move(state));
    step->IsFirstEntry = isFirstEntry;
    step->LevelData = level;

    auto& final = step->Change();
    TileSpawner spawner{final, *level, random, step->Spawned, {}};
    for (auto at : final.GetRegularCoords())
        spawner.Spawn(at);
    TileRandomizer::SetupLocalPools(final, *level);
    // A state that was set up earlier keeps the boxes it has.
    if (!final.IsInitialized)
        final.BuildBoxes();
    for (auto& box : final.Boxes()) {
        // The anchor is checked against the grid before it is used as an index.
        if (final.Cells.IsValid(box.Anchor) && final[box.Anchor].IsSpawner() && !final[box.Anchor].IsActive)
            step->CompletedOvens.push_back(box.Anchor);
        // The two tests are independent, so a fully inactive box with an oven at its anchor enters
        // both lists.
        if (std::ranges::none_of(box.Cells, [&](Coord at) { return final[at].IsActive; }))
            step->CompletedBoxes.push_back(box.Anchor);
    }
    // Set only now, because the test before BuildBoxes needs the old value.
    final.IsInitialized = true;
    return step;
}

} // namespace Corvanne::Gameplay
