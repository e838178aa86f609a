/*
 * Holds the size of the grid and turns the size controls into signals. Moving a slider changes
 * only the counts shown; the apply button makes the sliders' size the current one and publishes
 * it. The add and remove buttons publish a place and leave the size alone: it changes when a
 * listener calls UpdateGridSettings.
 */
#include "LevelEditor/Grid/GridSettings.hpp"

#include "LevelEditor/Panels/UiHelper.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(GridSettings);

void GridSettings::Describe(MemberTable& table)
{
    table.Member("ApplyGridSizeButton", &GridSettings::_applyGridSizeButton).Required();
    table.Member("RowsSlider", &GridSettings::_rowsSlider).Required();
    table.Member("RowsCount", &GridSettings::_rowsCount).Required();
    table.Member("RowInputField", &GridSettings::_rowInputField).Required();
    table.Member("AddRow", &GridSettings::_addRow).Required();
    table.Member("RemoveRow", &GridSettings::_removeRow).Required();
    table.Member("ColumnsSlider", &GridSettings::_columnsSlider).Required();
    table.Member("ColumnsCount", &GridSettings::_columnsCount).Required();
    table.Member("ColumnInputField", &GridSettings::_columnInputField).Required();
    table.Member("AddColumn", &GridSettings::_addColumn).Required();
    table.Member("RemoveColumn", &GridSettings::_removeColumn).Required();
}

void GridSettings::Initialize()
{
    using Call = void (GridSettings::*)();
    // The list lives only as long as the loop, so the lambda keeps its own copy of the method
    // pointer.
    for (auto& [button, call] : std::initializer_list<std::pair<Handle<Button>, Call>>{
             {_applyGridSizeButton, &GridSettings::OnClickApplyGridSizeButton},
             {_addRow, &GridSettings::AddRow},
             {_removeRow, &GridSettings::RemoveRow},
             {_addColumn, &GridSettings::AddColumn},
             {_removeColumn, &GridSettings::RemoveColumn}})
        UntilDestroyed() += button->Clicked().Subscribe([this, call] { (this->*call)(); });
    for (auto& slider : {_rowsSlider, _columnsSlider})
        UntilDestroyed() += slider->Value.SubscribeChanges([this](float) { ChangeGridSize(); });
}

GridSize GridSettings::SliderSize() const
{
    // Sliders hold fractions; the nearest whole number counts, so 4.6 rows are 5.
    return {static_cast<int>(std::lround(_rowsSlider->Value.Value())),
            static_cast<int>(std::lround(_columnsSlider->Value.Value()))};
}

// Only what is shown: the grid keeps its size until the button is pressed.
void GridSettings::ChangeGridSize()
{
    auto size = SliderSize();
    _rowsCount->Text = std::to_string(size.Rows);
    _columnsCount->Text = std::to_string(size.Columns);
}

void GridSettings::OnClickApplyGridSizeButton()
{
    // Stored before publishing, so that listeners who ask for Size already get the new one.
    UpdateGridSettings(SliderSize());
    _changeGridSize.Publish(_gridSize);
}

void GridSettings::UpdateGridSettings(GridSize size)
{
    // Silent, as a normal change would run ChangeGridSize while the other slider still has its old
    // value.
    _rowsSlider->Value.SetSilently(static_cast<float>(size.Rows));
    _columnsSlider->Value.SetSilently(static_cast<float>(size.Columns));
    _gridSize = size;
    _rowsCount->Text = std::to_string(size.Rows);
    _columnsCount->Text = std::to_string(size.Columns);
    _rowInputField->Text = std::to_string(size.Rows);
    _columnInputField->Text = std::to_string(size.Columns);
}

int GridSettings::ParseValue(bool isColumn) const
{
    // Typed numbers count from 1 and places from 0, so 3 gives 2. A value that is still 0 after
    // parsing gives place 0 instead of -1.
    int value = 0;
    UiHelper::TryParseValue(isColumn ? *_columnInputField : *_rowInputField, 1,
                            isColumn ? _gridSize.Columns : _gridSize.Rows, value);
    return std::max(value - 1, 0);
}

// Before the one of that number; the number after the last adds one at the far edge.
int GridSettings::PlaceToAdd(bool isColumn) const
{
    int number = 0, count = isColumn ? _gridSize.Columns : _gridSize.Rows;
    // Read here without bounds, since ParseValue passes the present count as the upper one. With 5
    // columns, 6 gives place 5, the far edge, while 5 gives place 4, before the last column. As
    // the field shows the count after each update, adding without typing inserts before the last.
    UiHelper::TryParseValue((isColumn ? _columnInputField : _rowInputField)->Text.Value(), number);
    return number == count + 1 ? count : ParseValue(isColumn);
}

void GridSettings::AddRow()
{
    if (_rowsSlider->MaxValue >= static_cast<float>(_gridSize.Rows))
        _addedRow.Publish(PlaceToAdd(false));
}

void GridSettings::RemoveRow()
{
    // The last row can't be removed, so a grid keeps at least one.
    if (_gridSize.Rows >= 2)
        _removedRow.Publish(ParseValue(false));
}

void GridSettings::AddColumn()
{
    if (_columnsSlider->MaxValue >= static_cast<float>(_gridSize.Columns))
        _addedColumn.Publish(PlaceToAdd(true));
}

void GridSettings::RemoveColumn()
{
    // As with rows, one column has to stay.
    if (_gridSize.Columns >= 2)
        _removedColumn.Publish(ParseValue(true));
}

} // namespace Corvanne::LevelEditor
