#pragma once

#include "Engine/Container/Need.hpp"
#include "LevelEditor/Grid/GridCellObject.hpp"

namespace Corvanne::LevelEditor {

class GridCellObjectsContainer;
class LevelsPanel;
class OvensController;
class SelectablePanelContainer;
class SkinController;
class ToolsSelectablePanel;

enum class ButtonClickType { Left, Middle, Right };

// Turns the mouse on the grid into changes of the level: a left click paints what the palettes hold, dragging swaps two
// cells, the arrow of a cell turns it. The other buttons only show a cell; the right one also writes it to the log.
class GridCellObjectsInputController final : public Object, public IInitializable, public IDisposable {
public:
    // The cell that was clicked, or that a change has left there.
    const Subject<ButtonClickType, GridCellObject&>& OnButtonClick() const { return _buttonClick; }
    // The cells have changed.
    const Subject<>& OnSave() const { return _save; }

    void Initialize() override;
    void Dispose() override { _creation.Dispose(); }

private:
    void Listen(GridCellObject& item);
    void OnClick(GridCellObject& item, PointerButton button);
    void Paint(GridCellObject& item);
    void Drop(GridCellObject& item, Vector2 screen);
    void Swap(Coord from, Coord to);
    void Turn(GridCellObject& item, CellData turned);
    void Finish(GridCellObject& item);
    void LogCell(const GridCellObject& item) const;
    const LevelData& Level() const;

    Need<GridCellObjectsContainer> _cells{this};
    Need<SelectablePanelContainer> _panels{this};
    Need<ToolsSelectablePanel> _tools{this};
    Need<LevelsPanel> _levelsPanel{this};
    Need<SkinController> _skinController{this};
    Need<OvensController> _ovensController{this};
    Subject<ButtonClickType, GridCellObject&> _buttonClick;
    Subject<> _save;
    Subscription _creation;
};

} // namespace Corvanne::LevelEditor
