/*
 * Lays the grid out around the middle of the view. Positions and scale both come from one pitch,
 * which is worked out from the grid size on each call, so objects placed earlier keep their old
 * layout until they are placed again.
 */
#include "LevelEditor/Grid/GridFieldView.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(GridFieldView);

namespace {

constexpr float TemplateSize = 100; // the side of a cell in its template

} // namespace

void GridFieldView::Describe(MemberTable& table)
{
    table.Member("Offset", &GridFieldView::_offset);
    table.Member("GridInfo", &GridFieldView::_gridInfo).Required();
    table.Member("Fields", &GridFieldView::_fields).Required();
    table.Member("Cells", &GridFieldView::_cells).Required();
}

// With 600 by 400 of room, 10 columns and 5 rows, the limits are 75, 60 and 80, so the pitch is
// 60. The lower bound of 1 avoids dividing by zero before a size is set.
float GridFieldView::Pitch() const
{
    auto room = GetNode().LocalRect();
    auto size = _gridSettings->Size();
    return std::min({_offset, room.width / static_cast<float>(std::max(size.Columns, 1)),
                     room.height / static_cast<float>(std::max(size.Rows, 1))});
}

Vector2 GridFieldView::GetCellPosition(Coord coord) const
{
    // The half reaches the middle of the cell: of 5 columns, X = 0 lies at -2 pitches and X = 2 at
    // 0.
    auto size = _gridSettings->Size();
    Vector2 cells{static_cast<float>(coord.X) + 0.5f - static_cast<float>(size.Columns) / 2,
                  static_cast<float>(coord.Y) + 0.5f - static_cast<float>(size.Rows) / 2};
    return cells * Pitch();
}

void GridFieldView::PlaceObject(Node& node, Coord coord) const
{
    float scale = Pitch() / TemplateSize;
    node.SetLocalScale({scale, scale});
    node.Rect().Position = GetCellPosition(coord);
}

void GridFieldView::ShowGridInfo()
{
    _gridInfo->Text = fmt::format("Rows: {}, Columns: {}", _gridSettings->Size().Rows, _gridSettings->Size().Columns);
}

} // namespace Corvanne::LevelEditor
