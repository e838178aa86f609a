/*
 * Builds the whole board from the final state of a step: camera and background first, then the
 * boxes, the cell views and last the boxes that are already complete. Apply does not wait for
 * anything, so animations that it sets off may still run after it has returned.
 */
#include "Scripts/Session/Merges/VisualizeSteps/InitializeGridVisualizeStep.hpp"

#include "Scripts/Session/Merges/IMergesSession.hpp"
#include "Scripts/Session/Merges/VisualizeSteps/VisualStepUtils.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/Board/BackgroundController.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"

namespace Corvanne::Pimbrel {

Task<> InitializeGridVisualizeStep::Apply()
{
    auto& boxes = Board.BoardSettings().BoxController();
    Board.Session().SetWinInvisibleObjectsState(true);
    // Comes before the boxes are updated, because it initializes the controller that they go
    // through.
    ApplyBoard();
    auto& state = *Step->Final;
    for (auto coord : state.GetPlayableCoords())
        boxes.UpdateBox(coord, state[coord]);
    VisualStepUtils::SpawnCells(Board, state);
    for (int order = 0; auto& [coord, box] : boxes.GetUncompletedBoxes())
        box->Appear(order++);
    Board.IsGridInitialized = true;

    for (auto coord : Step->CompletedBoxes)
        boxes.CompleteBox(coord, true);
    // The hiding is not awaited, and a coord without a box is passed over.
    for (auto coord : Step->CompletedOvens)
        if (auto box = boxes.TryGetBox(coord))
            Detach(box->HideBox(true));
    return FinishedTask();
}

void InitializeGridVisualizeStep::ApplyBoard()
{
    auto& settings = Board.BoardSettings();
    auto columns = Step->LevelData->Columns, rows = Step->LevelData->Rows;
    // A cell's breadth stays free all around.
    auto bottomLeft = settings.GetCellPosition(columns, -1, -1);
    // With 6 columns and 8 rows the corners are the cells (-1, -1) and (6, 8), each one step
    // outside the grid.
    auto topRight = settings.GetCellPosition(columns, static_cast<float>(columns), static_cast<float>(rows));
    Board.CameraController().ApplyCameraData(
        Board.CameraController().GetCameraData(bottomLeft.Flat(), topRight.Flat()));
    settings.BackgroundController().Initialize();
    settings.BoxController().Initialize();
}

} // namespace Corvanne::Pimbrel
