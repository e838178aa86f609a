/*
 * Shows obstacles changing in both directions: one step shakes the ice, refreshes the views and
 * removes destroyed obstacles, the other spawns the ice again. Both start their animations
 * detached and finish at once, so obstacles don't wait for each other.
 */
#include "Game/Board/VisualizeSteps/DestroyObstaclesVisualizeStep.hpp"

#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"

namespace Corvanne::Pimbrel {

namespace {

// Serves cells and feats alike, and passes over coordinates that have no view.
template <class Container>
void Update(Container& container, const std::vector<Gameplay::CellInfo>& cells)
{
    for (auto& cell : cells)
        if (container.HasValue(cell.Coord))
            Detach(container.Update(cell.Coord, cell.Cell));
}

} // namespace

Task<> DestroyObstaclesVisualizeStep::Apply()
{
    auto& cells = Board.CellsContainer();
    auto& feats = Board.FeatsContainer();
    if (Step->Has<Gameplay::DestroyIceStep>())
        for (auto& cell : Step->CellUpdated)
            cells[cell.Coord].ShowIceShaking();
    Update(feats, Step->FeatUpdated);
    Update(cells, Step->CellUpdated);
    for (auto& cell : Step->DestroyedFeats)
        if (auto feat = feats.TryGetValue(cell.Coord))
            Detach(RemoveFeat(cell.Coord, feat));
    return FinishedTask();
}

Task<> DestroyObstaclesVisualizeStep::RemoveFeat(Gameplay::Coord coord, Handle<FeatObject> feat)
{
    // A hidden tile's cell comes to life as its cover starts to go, not after the effect.
    if (feat->Info().IsHidden())
        Board.CellsContainer()[coord].AnimateActiveState();
    co_await feat->ShowDestroyEffect();
    // An undo may have put new ice there; that one stays.
    if (!CancellationToken.stop_requested())
        Board.FeatsContainer().Remove(feat);
}

Task<> InvertedDestroyIceVisualizeStep::Apply()
{
    auto& cells = Board.CellsContainer();
    auto& feats = Board.FeatsContainer();
    for (auto& cell : Step->CellUpdated)
        cells[cell.Coord].ShowIceUndo();
    // New feats have to be spawned before the updates, since Update skips a coordinate without a
    // view.
    for (auto& cell : Step->AddedFeats)
        feats.Spawn(cell.Cell, Gameplay::SkinType::None, cell.Coord);
    Update(feats, Step->FeatUpdated);
    Update(cells, Step->CellUpdated);
    return FinishedTask();
}

} // namespace Corvanne::Pimbrel
