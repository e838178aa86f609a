#include "Rules/Levels/LevelOfBoard.hpp"

namespace Corvanne::Gameplay {

LevelData LevelOfBoard(const MergesState& board)
{
    LevelData level;
    level.Version = LevelData::CurrentVersion;
    level.Columns = board.Columns();
    level.Rows = board.Rows();
    level.ColumnsOffset = 2.2f; // with these every board can be shown
    level.RowsOffset = 2;
    level.LocalDropParams = board.LocalTilesPool;
    auto& columns = level.InitialValues.emplace().Cells;
    columns.resize(static_cast<std::size_t>(board.Columns()));
    for (auto at : board.Cells.GetCoords()) // row by row from the bottom
        columns[static_cast<std::size_t>(at.X)].push_back(board[at]);
    return level;
}

} // namespace Corvanne::Gameplay
