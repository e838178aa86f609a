#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "Engine/Widgets/Slider.hpp"
#include "LevelEditor/Grid/GridUtils.hpp"

namespace Corvanne::LevelEditor {

// The size of the grid: sliders for a new empty one, and buttons that add or remove a row or column at a typed place.
class GridSettings final : public Component, public IInitializable {
public:
    GridSize Size() const { return _gridSize; }
    const Subject<GridSize>& OnChangeGridSize() const { return _changeGridSize; }
    // With the place, counted from 0.
    const Subject<int>& OnAddRow() const { return _addedRow; }
    const Subject<int>& OnRemoveRow() const { return _removedRow; }
    const Subject<int>& OnAddColumn() const { return _addedColumn; }
    const Subject<int>& OnRemoveColumn() const { return _removedColumn; }

    void Initialize() override;
    // Shows a size without telling anyone. The last row and column are then the typed ones.
    void UpdateGridSettings(GridSize size);
    static void Describe(MemberTable& table);

private:
    GridSize SliderSize() const;
    void ChangeGridSize();
    void OnClickApplyGridSizeButton();
    int ParseValue(bool isColumn) const;
    int PlaceToAdd(bool isColumn) const;
    void AddRow();
    void RemoveRow();
    void AddColumn();
    void RemoveColumn();

    Handle<Button> _applyGridSizeButton, _addRow, _removeRow, _addColumn, _removeColumn;
    Handle<Slider> _rowsSlider, _columnsSlider;
    Handle<Label> _rowsCount, _columnsCount;
    Handle<InputField> _rowInputField, _columnInputField;
    GridSize _gridSize;
    Subject<GridSize> _changeGridSize;
    Subject<int> _addedRow, _removedRow, _addedColumn, _removedColumn;
};

} // namespace Corvanne::LevelEditor
