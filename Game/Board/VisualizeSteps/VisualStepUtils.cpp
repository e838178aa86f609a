/*
 * Swaps the views on the board when cells change their contents. A pair names two cells together
 * with what each holds after the move; both old views go, both cells get new ones, and the one at
 * the target is put where the old one was seen. GetShiftedCells gathers such views into items for
 * the moving controller.
 */
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"

#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/IMergesSession.hpp"

namespace Corvanne::Pimbrel::VisualStepUtils {

namespace {

template <class T>
T* GetMovingObject(MergesBoard& board, ItemContainer<T>& container, const Gameplay::CellPair& pair)
{
    auto& [from, to] = pair;
    // Read before the removals below, since this view is about to go.
    auto place = container[from.Coord].GetNode().WorldPosition();
    // The target may have no view yet, hence TryGetValue.
    container.Remove(Handle<T>(container.TryGetValue(to.Coord)));
    container.Remove(from.Coord);
    container.Spawn(from.Cell, board.Session().GetSkinType(from.Cell.CellType), from.Coord);
    auto moved = container.Spawn(to.Cell, board.Session().GetSkinType(to.Cell.CellType), to.Coord);
    // Only the place on the board is taken over; the new view keeps its own depth.
    if (moved)
        moved->GetNode().SetWorldPosition({place.Flat(), moved->GetNode().WorldZ()});
    return moved;
}

} // namespace

void SpawnCells(MergesBoard& board, const Gameplay::MergesState& state)
{
    for (auto coord : state.GetPlayableCoords()) {
        auto& cell = state[coord];
        auto skin = board.Session().GetSkinType(cell.CellType);
        board.FeatsContainer().Remove(coord);
        board.FeatsContainer().Spawn(cell, skin, coord);
        board.CellsContainer().Spawn(cell, skin, coord);
    }
}

CellObject& GetMovingCell(MergesBoard& board, const Gameplay::CellPair& pair)
{
    // To.Cell has to be one that gets a view, because the result is dereferenced.
    return *GetMovingObject(board, board.CellsContainer(), pair);
}

FeatObject* GetMovingFeat(MergesBoard& board, const Gameplay::CellPair& pair)
{
    auto& feats = board.FeatsContainer();
    // Asks for a view at From first, as GetMovingObject needs one there to read the place.
    return pair.To.Cell.HasFeat() && feats.HasValue(pair.From.Coord) ? GetMovingObject(board, feats, pair) : nullptr;
}

// With moves 1 to 0 and 2 to 1, the first takes its place from the view at 1 and the second then
// replaces that view. The other way round, the first tile would start from where the second one
// stood.
MovingItems GetShiftedCells(MergesBoard& board, std::span<const Gameplay::CellPair> pairs)
{
    MovingItems items;
    for (auto& pair : pairs) { // in order: a cell that one tile leaves is the next one's target
        auto& item = items.emplace_back(pair.To.Coord);
        item.Views.push_back(GetMovingCell(board, pair));
        if (auto feat = GetMovingFeat(board, pair))
            item.Views.push_back(*feat);
    }
    return items;
}

} // namespace Corvanne::Pimbrel::VisualStepUtils
