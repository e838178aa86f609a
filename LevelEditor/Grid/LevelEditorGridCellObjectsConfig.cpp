/*
 * Picks the template of a cell object from the size that its skin has in the given direction.
 */
#include "LevelEditor/Grid/LevelEditorGridCellObjectsConfig.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"

namespace Corvanne::LevelEditor {

const std::string& LevelEditorGridCellObjectsConfig::GetGridCellObject(CellType cellType, CellDirection cellDirection,
                                                                       const LevelData& level) const
{
    auto size = SkinUtilities::GetSkinSize(LevelPanelUtils::SkinOf(cellType, level), cellDirection);
    if (size == CellSize{2, 1} && IsHorizontal(cellDirection))
        return _gridCellObject2X1;
    if (size == CellSize{1, 2} && !IsHorizontal(cellDirection))
        return _gridCellObject1X2;
    // Also for a long skin whose size and direction disagree, such as 2 by 1 when the direction
    // isn't horizontal.
    return _gridCellObject1X1;
}

} // namespace Corvanne::LevelEditor
