#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"
#include "LevelEditor/Grid/GridUtils.hpp"

namespace Corvanne::LevelEditor {

class BoxController;
class GridCellFieldContainer;
class GridCellObjectsContainer;
class GridCellObjectsInputController;
class GridFieldView;
class GridSettings;
class LevelsPanel;
class OvensController;

// Draws the level's grid and writes it back after every change, so that the level always says what is shown.
class GridFieldController final : public Object, public IInitializable, public IDisposable {
public:
    const Subject<>& DrawGridFinished() const { return _drawGridFinished; }

    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }
    void DrawGrid(const InitialGridData& initialGridData);
    void ClearGrid();
    void SaveGridData();

private:
    LevelData& Level() const;
    void ShowLevel();
    void OnChangeGridSize(GridSize size);
    void OnAddColumn(int place);
    void OnRemoveColumn(int place);
    void OnAddRow(int place);
    void OnRemoveRow(int place);
    // Ovens keep their queues when they move with their row or column. What stood on a removed one goes.
    void MoveQueues(Coord from, int columns, int rows);
    void Resize(GridSize size, InitialGridData grid);

    Need<GridFieldView> _view{this};
    Need<GridSettings> _gridSettings{this};
    Need<GridCellFieldContainer> _fields{this};
    Need<GridCellObjectsContainer> _cells{this};
    Need<BoxController> _boxController{this};
    Need<OvensController> _ovensController{this};
    Need<GridCellObjectsInputController> _input{this};
    Need<LevelsPanel> _levelsPanel{this};
    Subject<> _drawGridFinished;
    Disposables _subscriptions;
};

} // namespace Corvanne::LevelEditor
