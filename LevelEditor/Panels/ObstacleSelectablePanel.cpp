/*
 * Makes one button for each listed CellType that CellData::IsObstacle accepts, with the other
 * fields of CellData at their defaults.
 */
#include "LevelEditor/Panels/ObstacleSelectablePanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ObstacleSelectablePanel);

void ObstacleSelectablePanel::InitializeButtons()
{
    for (auto& cell : Utilities::EnumMembers<CellType>())
        if (CellData{.CellType = cell.value}.IsObstacle())
            AddButton(_config->ObstacleSelectableButton).Initialize(cell.value);
}

} // namespace Corvanne::LevelEditor
