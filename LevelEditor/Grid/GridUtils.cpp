#include "LevelEditor/Grid/GridUtils.hpp"

namespace Corvanne::LevelEditor {

LevelData GridUtils::GetDefaultLevelData()
{
    constexpr GridSize size{5, 5};
    LevelData level;
    level.Version = LevelData::CurrentVersion;
    level.Rows = size.Rows;
    level.Columns = size.Columns;
    // As on all boards of the game; any closer, and tiles touch.
    level.ColumnsOffset = 2.2f;
    level.RowsOffset = 2;
    level.InitialValues = GetDefaultInitialGridData(size);
    return level;
}

InitialGridData GridUtils::GetDefaultInitialGridData(GridSize gridSize)
{
    std::vector column(static_cast<std::size_t>(gridSize.Rows), CellData{.CellType = CellType::Void});
    return {std::vector(static_cast<std::size_t>(gridSize.Columns), column)};
}

} // namespace Corvanne::LevelEditor
