#include "Scripts/Session/Merges/VisualizeSteps/InitializeGridVisualizeStep.hpp"

#include "Scripts/Session/Merges/IMergesSession.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/Board/BackgroundController.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"
#include "Scripts/Session/View/CellsContainer.hpp"
#include "Scripts/Session/View/FeatsContainer.hpp"

namespace Corvanne::Pimbrel {

Task<> InitializeGridVisualizeStep::Apply()
{
    auto& boxes = Board.BoardSettings().BoxController();
    Board.Session().SetWinInvisibleObjectsState(true);
    boxes.SetRootState(false);
    ApplyBoard();
    SpawnCells();
    Board.IsGridInitialized = true;
    boxes.SetRootState(true);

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
    auto topRight = settings.GetCellPosition(columns, static_cast<float>(columns), static_cast<float>(rows));
    Board.CameraController().ApplyCameraData(
        Board.CameraController().GetCameraData(bottomLeft.Flat(), topRight.Flat()));
    settings.BackgroundController().Initialize();
    settings.BoxController().Initialize();
}

void InitializeGridVisualizeStep::SpawnCells()
{
    auto& state = *Step->Final;
    auto& boxes = Board.BoardSettings().BoxController();
    auto coords = state.GetPlayableCoords();
    for (auto coord : coords)
        boxes.UpdateBox(coord, state[coord]);
    for (auto coord : coords) {
        auto& cell = state[coord];
        auto skin = Board.Session().GetSkinType(cell.CellType);
        Board.FeatsContainer().Spawn(cell, skin, coord);
        Board.CellsContainer().Spawn(cell, skin, coord);
    }
}

} // namespace Corvanne::Pimbrel
