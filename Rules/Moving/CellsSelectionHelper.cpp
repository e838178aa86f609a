/*
 * Gathers a connected patch of one kind by a breadth-first search that uses up the caller's
 * candidates. The start seeds the search even when it is no candidate, but is then missing from
 * the answer.
 */
#include "Rules/Moving/CellsSelectionHelper.hpp"

#include "Utilities/Direction.hpp"

namespace Corvanne::Gameplay::CellsSelectionHelper {

std::vector<Coord> GetNeighbours(const MergesState& state, Coord start, std::vector<Coord>& candidates)
{
    auto kind = state[start].CellType;
    std::vector<Coord> result;
    for (std::vector<Coord> frontier{start}; !frontier.empty();) {
        // A cell beside two frontier cells stands here twice. Only the first meeting still finds
        // it among the candidates, so it is answered once.
        for (auto at : frontier)
            if (auto found = std::ranges::find(candidates, at); found != candidates.end()) {
                candidates.erase(found);
                result.push_back(at);
            }
        std::vector<Coord> next;
        for (auto at : frontier)
            std::ranges::copy_if(candidates, std::back_inserter(next), [&](Coord other) {
                auto& cell = state[other];
                return !cell.IsDirty && !cell.HasFeat() && cell.CellType == kind && Utilities::IsNeighbor(at, other);
            });
        frontier = std::move(next);
    }
    std::ranges::sort(result, std::greater());
    return result;
}

} // namespace Corvanne::Gameplay::CellsSelectionHelper
