/*
 * Updates the cells of each completed box, then closes the box in a detached task of its own, so
 * that boxes don't wait for each other. Spent ovens are hidden without any wait for tiles.
 */
#include "Game/Board/VisualizeSteps/CompleteBoxVisualizeStep.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/Moving/MovingController.hpp"

namespace Corvanne::Pimbrel {

namespace {
constexpr double completeDelayTime = 0.25; // seconds from the last tile's landing to the closing of the box
}

Task<> CompleteBoxVisualizeStep::Apply()
{
    for (auto coord : Step->CompletedOvens)
        if (auto box = Board.BoardSettings().BoxController().TryGetBox(coord))
            Detach(box->HideBox(Step->IsForce));
    for (auto& [coord, cells] : Step->CompletedBoxes) {
        for (auto& cell : cells)
            Detach(Board.CellsContainer().Update(cell.Coord, cell.Cell));
        Detach(CompleteBox(coord, cells));
    }
    return FinishedTask();
}

// Takes its arguments by value, because the detached task goes on after Apply has returned.
Task<> CompleteBoxVisualizeStep::CompleteBox(Gameplay::Coord box, std::vector<Gameplay::CellInfo> cells)
{
    auto& boxes = Board.BoardSettings().BoxController();
    boxes.PrepareToComplete(box);
    auto isMoving = [&] {
        return std::ranges::any_of(cells, [&](auto& cell) { return Board.MovingController().IsMoving(cell.Coord); });
    };
    // The delay begins only after the last tile has landed, and a cancelled wait leaves the box
    // uncompleted.
    if (co_await TryWaitWhile(isMoving, CancellationToken) && co_await TryDelay(completeDelayTime, CancellationToken))
        boxes.CompleteBox(box, Step->IsForce);
}

} // namespace Corvanne::Pimbrel
