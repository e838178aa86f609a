/*
 * Builds the cell that a stroke leaves behind by passing it through the selected panels in their
 * order, each changing its own part.
 */
#include "LevelEditor/Grid/EditorCellData.hpp"

#include "LevelEditor/Panels/FeatSelectablePanel.hpp"
#include "LevelEditor/Panels/ObstacleSelectablePanel.hpp"
#include "LevelEditor/Panels/SkinsSelectablePanel.hpp"

namespace Corvanne::LevelEditor {

CellData
EditorCellDataExtension::GetCombineEditorCellDataFromPanels(CellData cell, const LevelData& level,
                                                            const std::vector<ISelectablePanel*>& selectablePanels)
{
    for (auto panel : selectablePanels) {
        // Tests the cell as the panels before have left it, so an obstacle gets no feat unless an
        // earlier panel has already replaced it.
        if (auto feats = dynamic_cast<FeatSelectablePanel*>(panel); feats && !cell.IsObstacle()) {
            cell.FeatType = feats->SelectedButton()->Type;
            cell.FeatDurability = FeatUtilities::FeatDurability(cell.FeatType);
        } else if (auto skins = dynamic_cast<SkinsSelectablePanel*>(panel)) {
            cell.CellDirection = CellDirection::Top;
            cell.CellType = CellUtilities::GetCellType(skins->SelectedButton()->Type, level);
        } else if (auto obstacles = dynamic_cast<ObstacleSelectablePanel*>(panel)) {
            // Starts from a fresh cell, so feat, parent and box marks are dropped, and later
            // panels no longer count.
            return {.CellType = obstacles->SelectedButton()->Type, .CellDirection = CellDirection::Bottom};
        }
    }
    return cell;
}

} // namespace Corvanne::LevelEditor
