/*
 * Draws tile kinds and removes them from pools kept in the board, so each draw changes the state
 * passed in. An oven uses up its own queue before it turns to the shared pool.
 */
#include "Rules/Steps/TileRandomizer.hpp"

#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Gameplay::TileRandomizer {

void SetupLocalPools(MergesState& state, const LevelData& level)
{
    if (!level.LocalDropParams)
        return;
    // A queue that is present but used up counts as set up and is not refilled.
    for (auto& [oven, queue] : *level.LocalDropParams)
        if (!state.LocalTilesPool.Find(oven))
            state.LocalTilesPool[oven] = queue;
}

CellType GetRandomTile(Coord oven, MergesState& state, const LevelData& level, Utilities::Random& random)
{
    if (!level.LocalDropParams)
        throw std::logic_error("The level has an oven at " + ToText(oven) + " but no \"local_drop_params\".");
    if (auto listed = level.LocalDropParams->Find(oven)) {
        auto queue = state.LocalTilesPool.Find(oven);
        if (!queue)
            queue = &(state.LocalTilesPool[oven] = *listed);
        if (!queue->empty()) {
            // Taken from the front, so a queue of A, B gives A, then B, and after that the shared
            // pool decides.
            auto kind = queue->front();
            queue->erase(queue->begin());
            return kind;
        }
    }
    return GetRandomTile(state, level, random);
}

CellType GetRandomTile(MergesState& state, const LevelData& level, Utilities::Random& random)
{
    auto& pool = state.GlobalTilesPool;
    if (pool.empty()) {
        if (!level.GlobalDropParams || level.GlobalDropParams->empty())
            throw std::logic_error("The level draws random tiles but its \"global_drop_params\" are empty.");
        // Each entry goes in once per filling: a list of A, A, B yields two A and one B in three
        // draws, in random order.
        for (auto& drop : *level.GlobalDropParams)
            pool.push_back(drop.CellType);
        Utilities::Shuffle(pool, random);
    }
    auto kind = pool.back();
    pool.pop_back();
    return kind;
}

} // namespace Corvanne::Gameplay::TileRandomizer
