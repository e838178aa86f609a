/*
 * Keeps the drawn grid and the data of the current level in step. Selecting a level fills its grid
 * out to a full rectangle and draws it; a save signal from the mouse input gathers the cells back
 * into the level. The size signals of GridSettings each build a new grid, adapt the oven queues
 * and end in Resize. The queues must be changed before that call, because the ovens are loaded
 * again from the level there.
 */
#include "LevelEditor/Grid/GridFieldController.hpp"

#include "LevelEditor/Grid/BoxController.hpp"
#include "LevelEditor/Grid/EditorCellData.hpp"
#include "LevelEditor/Grid/GridCellFieldContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"
#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

void GridFieldController::Initialize()
{
    _subscriptions += _levelsPanel->LevelSelect().Subscribe([this](auto&) { ShowLevel(); });
    _subscriptions += _input->OnSave().Subscribe([this] { SaveGridData(); });
    _subscriptions += _gridSettings->OnChangeGridSize().Subscribe([this](GridSize size) { OnChangeGridSize(size); });
    _subscriptions += _gridSettings->OnAddColumn().Subscribe([this](int place) { OnAddColumn(place); });
    _subscriptions += _gridSettings->OnRemoveColumn().Subscribe([this](int place) { OnRemoveColumn(place); });
    _subscriptions += _gridSettings->OnAddRow().Subscribe([this](int place) { OnAddRow(place); });
    _subscriptions += _gridSettings->OnRemoveRow().Subscribe([this](int place) { OnRemoveRow(place); });
}

// Asks for the current level on each call, so the result follows the selection. A level button has
// to be current.
LevelData& GridFieldController::Level() const { return _levelsPanel->CurrentLevelButton()->LevelData; }

void GridFieldController::ShowLevel()
{
    auto& level = Level();
    // A faulty file may lack cells, or all of them; here they can be painted.
    auto grid = level.InitialValues.value_or(InitialGridData());
    level.Rows = std::max(level.Rows, 1);
    level.Columns = std::max(level.Columns, 1);
    // What is too much is cut and what lacks is added. For 3 columns and 4 rows, a grid of two
    // columns with 5 cells each loses one cell in both and gains a third column, which starts
    // empty and then gets 4 void cells.
    grid.Cells.resize(static_cast<std::size_t>(level.Columns));
    for (auto& column : grid.Cells)
        column.resize(static_cast<std::size_t>(level.Rows), EditorCellDataUtils::GetVoidEditorCellData());
    // Has to come before drawing: the view takes the pitch, the positions and the info text from
    // this size.
    _gridSettings->UpdateGridSettings({level.Rows, level.Columns});
    DrawGrid(grid);
}

void GridFieldController::DrawGrid(const InitialGridData& initialGridData)
{
    ClearGrid();
    auto& level = Level();
    for (auto& [at, cell] : initialGridData.ToDictionary()) {
        // Each place gets its field, even if its cell object has already come with a neighbour.
        _fields->Spawn(at);
        // The root of a two-cell tile has drawn its other half already if that lies beside it.
        if (!_cells->TryGetValue(at))
            _cells->Spawn(cell, level, at);
    }
    // What lies on that half is its own.
    for (auto& [at, cell] : initialGridData.ToDictionary())
        if (auto& item = (*_cells)[at];
            cell.ParentCell != CellOffset() && item.EditorCellData.ParentCell == cell.ParentCell)
            item.UpdateItem(cell);
    _boxController->GenerateBoxes();
    _view->ShowGridInfo();
    // Published last, so that listeners find cells, boxes and info complete.
    _drawGridFinished.Publish();
}

void GridFieldController::ClearGrid()
{
    _fields->Clear();
    _cells->Clear();
}

void GridFieldController::SaveGridData()
{
    InitialGridData grid;
    for (auto& [at, item] : _cells->All()) {
        // Relies on the cells coming column by column, and in order of Y within each. The resize
        // opens a new column when X grows; a smaller X after a larger one would cut columns off
        // again.
        grid.Cells.resize(static_cast<std::size_t>(at.X) + 1);
        auto& cell = grid.Cells.back().emplace_back(item->EditorCellData);
        // Changes the copy in the grid, not the cell on the screen.
        cell.IsPurchased = false;
    }
    Level().InitialValues = std::move(grid);
}

// ---- Another size

void GridFieldController::Resize(GridSize size, InitialGridData grid)
{
    _levelsPanel->CurrentLevelButton()->SaveGridSize(size);
    _gridSettings->UpdateGridSettings(size);
    // Reads the queues from the level, so the lists of the ovens match the new places before the
    // cells are drawn.
    _ovensController->OnLevelSelect(*_levelsPanel->CurrentLevelButton());
    DrawGrid(grid);
}

void GridFieldController::OnChangeGridSize(GridSize size)
{
    Level().LocalDropParams.reset();
    Resize(size, GridUtils::GetDefaultInitialGridData(size));
}

void GridFieldController::OnAddColumn(int place)
{
    auto& level = Level();
    auto grid = *level.InitialValues;
    // A place equal to the number of columns is the end, which makes the new column the last one.
    grid.Cells.insert(grid.Cells.begin() + place, GridUtils::GetDefaultInitialGridData({level.Rows, 1}).Cells.front());
    MoveQueues({place, 0}, 1, 0);
    Resize({level.Rows, level.Columns + 1}, std::move(grid));
}

void GridFieldController::OnRemoveColumn(int place)
{
    auto& level = Level();
    auto grid = *level.InitialValues;
    // GridSettings sends this only while there are two columns or more, so one is left.
    grid.Cells.erase(grid.Cells.begin() + place);
    MoveQueues({place, 0}, -1, 0);
    Resize({level.Rows, level.Columns - 1}, std::move(grid));
}

void GridFieldController::OnAddRow(int place)
{
    auto& level = Level();
    auto grid = *level.InitialValues;
    for (auto& column : grid.Cells)
        column.insert(column.begin() + place, EditorCellDataUtils::GetVoidEditorCellData());
    MoveQueues({0, place}, 0, 1);
    Resize({level.Rows + 1, level.Columns}, std::move(grid));
}

void GridFieldController::OnRemoveRow(int place)
{
    auto& level = Level();
    auto grid = *level.InitialValues;
    for (auto& column : grid.Cells)
        column.erase(column.begin() + place);
    MoveQueues({0, place}, 0, -1);
    Resize({level.Rows - 1, level.Columns}, std::move(grid));
}

void GridFieldController::MoveQueues(Coord from, int columns, int rows)
{
    auto& queues = Level().LocalDropParams;
    if (!queues)
        return;
    // A fresh map, so that a moved queue can't overwrite that of a neighbour which has yet to
    // move.
    TileQueues moved;
    for (auto& [oven, queue] : *queues) {
        bool isRemoved = (columns < 0 && oven.X == from.X) || (rows < 0 && oven.Y == from.Y);
        // The coordinate of from that isn't concerned is 0, so its test holds for the whole grid.
        // Adding a column at 1 moves an oven from (1, 3) to (2, 3) and leaves (0, 3); removing
        // column 1 drops the queue of (1, 3) and moves (2, 3) to (1, 3).
        bool moves = oven.X >= from.X && oven.Y >= from.Y;
        if (!isRemoved)
            moved[moves ? oven + Coord{columns, rows} : oven] = queue;
    }
    queues = std::move(moved);
}

} // namespace Corvanne::LevelEditor
