/*
 * Plays an oven's baking beside the game: Apply detaches the work and finishes at once. ApplyOven
 * holds the box, waits for its tiles to land, plays the oven's start, then lets the shifting of
 * tiles, the new tile's flight and the baking overlap. After each long wait it looks at the
 * cancellation token, since the board may have changed meanwhile.
 */
#include "Game/Board/VisualizeSteps/ApplyOvenVisualizeStep.hpp"

#include "Game/Board/Cells/OvenCellObject.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

Task<> ApplyOvenVisualizeStep::Apply()
{
    Detach(ApplyOven());
    return FinishedTask();
}

void ApplyOvenVisualizeStep::HoldBox(bool isHolding)
{
    for (auto at : Step->Final->GetBox(Step->OvenCoord).Cells)
        Board.CellsContainer()[at].IsHolding = isHolding;
}

Task<> ApplyOvenVisualizeStep::ApplyOven()
{
    auto& moving = Board.MovingController();
    auto& data = *Step->ApplyData;
    HoldBox(true);
    moving.OvenSpawnStart();
    // Its destructor reports the finish, so each co_return below is matched with the start above.
    Subscription finish([&moving] { moving.OvenSpawnFinish(); });

    auto isMoving = [&] {
        return std::ranges::any_of(data.ShiftedCells, [&](auto& pair) { return moving.IsMoving(pair.From.Coord); });
    };
    if (!co_await TryWaitWhile(isMoving, CancellationToken))
        co_return;
    // Only a handle can tell after the awaits whether the oven's view still exists.
    Handle<OvenCellObject> oven = dynamic_cast<OvenCellObject&>(Board.CellsContainer()[data.OvenCell.Coord]);
    co_await oven->PlayStartChangeAnim();
    if (CancellationToken.stop_requested() || !oven)
        co_return;

    HoldBox(false);
    // Baking is started here but awaited after SpawnCell, so that it runs alongside the moving
    // tiles.
    auto baking = oven->UpdateCell(data.OvenCell.Cell);
    Detach(moving.ShiftItems(VisualStepUtils::GetShiftedCells(Board, data.ShiftedCells), MovingType::Oven));
    co_await SpawnCell();
    co_await baking;
    if (!CancellationToken.stop_requested() && oven)
        co_await oven->PlayEndChangeAnim();
}

Task<> ApplyOvenVisualizeStep::SpawnCell()
{
    auto& cells = Board.CellsContainer();
    auto coord = Step->ApplyData->SpawnedCell.Coord;
    auto cell = (*Board.Game().State())[coord]; // the board may have been dealt anew while the oven was at work
    auto start = cells[Step->ApplyData->OvenCell.Coord].GetNode().WorldPosition();
    auto& view = *cells.Spawn(cell, Board.Session().GetSkinType(cell.CellType), coord);
    // The tile starts at the oven's place but keeps its own depth.
    view.GetNode().SetWorldPosition({start.Flat(), view.GetNode().WorldZ()});
    return Board.MovingController().SpawnItems({{coord, {view}}}, MovingType::Oven);
}

} // namespace Corvanne::Pimbrel
