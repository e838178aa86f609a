/*
 * Builds the board's views in one go, without waiting for any animation. The camera, background
 * and box controller come first, then the boxes are updated from the final state and the cells
 * spawned. Only after that is the grid marked as initialized, and boxes and ovens already
 * completed are put away by force.
 */
#include "Game/Board/VisualizeSteps/InitializeGridVisualizeStep.hpp"

#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/VisualizeSteps/VisualStepUtils.hpp"

namespace Corvanne::Pimbrel {

Task<> InitializeGridVisualizeStep::Apply()
{
    auto& boxes = Board.BoardSettings().BoxController();
    Board.Session().SetWinInvisibleObjectsState(true);
    ApplyBoard();
    auto& state = *Step->Final;
    for (auto coord : state.GetPlayableCoords())
        boxes.UpdateBox(coord, state[coord]);
    VisualStepUtils::SpawnCells(Board, state);
    // Each box gets its turn as a number, counted from 0.
    for (int order = 0; auto& [coord, box] : boxes.GetUncompletedBoxes())
        box->Appear(order++);
    Board.IsGridInitialized = true;

    for (auto coord : Step->CompletedBoxes)
        boxes.CompleteBox(coord, true);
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
    // Index columns lies one past the last cell, as -1 lies one before the first: a board of 6 by
    // 8 spans (-1, -1) to (6, 8).
    auto topRight = settings.GetCellPosition(columns, static_cast<float>(columns), static_cast<float>(rows));
    Board.CameraController().ApplyCameraData(
        Board.CameraController().GetCameraData(bottomLeft.Flat(), topRight.Flat()));
    settings.BackgroundController().Initialize();
    settings.BoxController().Initialize();
}

} // namespace Corvanne::Pimbrel
