/*
 * Turns clicks and drags on cells into changes of the grid. Each new cell is hooked up when the
 * container announces it; a left click paints with the chosen tool, a finished drag swaps two
 * places, and a click on the arrow turns the cell. These ways meet in a Spawn followed by Finish,
 * which saves and tells the others. As Spawn may destroy the object that was clicked, the steps
 * after it work with the object it returns.
 */
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"

#include "LevelEditor/Grid/EditorCellData.hpp"
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Grid/SkinController.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Panels/ObstacleSelectablePanel.hpp"
#include "LevelEditor/Panels/SelectablePanelContainer.hpp"
#include "LevelEditor/Panels/SkinsSelectablePanel.hpp"
#include "LevelEditor/Panels/ToolsSelectablePanel.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

void GridCellObjectsInputController::Initialize()
{
    // Cells made before this subscription would have no listeners, so it has to come before the
    // grid is filled.
    _creation = _cells->OnItemCreated().Subscribe([this](GridCellObject& item) { Listen(item); });
}

const LevelData& GridCellObjectsInputController::Level() const { return _levelsPanel->CurrentLevelButton()->LevelData; }

void GridCellObjectsInputController::Listen(GridCellObject& item)
{
    // The handlers hold a reference to the item, so they are tied to its lifetime and end with it.
    auto& listeners = item.UntilDestroyed();
    listeners +=
        item.ClickObservable().Subscribe([this, &item](auto&, PointerButton button) { OnClick(item, button); });
    listeners += item.DragObservable().Subscribe([this, &item](auto&, DragInfo info) {
        if (info.State == DragState::End)
            Drop(item, info.ScreenPosition);
    });
    listeners +=
        item.RotateClick().Subscribe([this](GridCellObject& turned, const CellData& cell) { Turn(turned, cell); });
}

void GridCellObjectsInputController::OnClick(GridCellObject& item, PointerButton button)
{
    if (button == PointerButton::Left)
        return Paint(item);
    _buttonClick.Publish(button == PointerButton::Right ? ButtonClickType::Right : ButtonClickType::Middle, item);
    // Logged after the publish, when GenerateBoxes has set the box marks anew.
    if (button == PointerButton::Right)
        LogCell(item);
}

void GridCellObjectsInputController::Paint(GridCellObject& item)
{
    CellData cell;
    switch (_tools->SelectedButton()->Type) {
    case ToolsType::Empty:
        cell = EditorCellDataUtils::GetEmptyEditorCellData();
        break;
    case ToolsType::Void:
        cell = EditorCellDataUtils::GetVoidEditorCellData();
        break;
    case ToolsType::AdditionalCell:
        cell = EditorCellDataUtils::GetAdditionalCellEditorCellData();
        break;
    case ToolsType::Selection:
        // A skin needs room only if it will be used: a selected obstacle takes the place of the
        // cell anyway. If no room can be made, the cell stays as it was and Finish isn't reached.
        if (auto skins = _panels->GetSelectedPanel<SkinsSelectablePanel>();
            skins->IsSelected() && !_panels->GetSelectedPanel<ObstacleSelectablePanel>()->IsSelected() &&
            !_skinController->MakeRoomFor(skins->SelectedButton()->Type))
            return;
        cell = EditorCellDataExtension::GetCombineEditorCellDataFromPanels(item.EditorCellData, Level(),
                                                                           _panels->GetSelectedPanels());
    }
    // Obstacles point to the Bottom and others without a direction to the Top, so painting puts no
    // cell with None on the grid.
    if (cell.IsObstacle())
        cell.CellDirection = CellDirection::Bottom;
    else if (cell.CellDirection == CellDirection::None)
        cell.CellDirection = CellDirection::Top;
    Finish(_cells->Spawn(cell, Level(), item.Position));
}

void GridCellObjectsInputController::Drop(GridCellObject& item, Vector2 screen)
{
    auto from = item.Position;
    auto field = GridUtils::TryGetObjectUnder<GridCellObjectField>(screen);
    auto to = field ? field->Position : from;
    // Both ways must fit, since the other cell may be a two-cell tile that has no room at the old
    // place.
    bool hasRoom = _cells->HasRoom(item.EditorCellData, Level(), to) &&
                   _cells->HasRoom((*_cells)[to].EditorCellData, Level(), from);
    if (to != from && hasRoom)
        return Swap(from, to);
    Finish(_cells->Spawn(item.EditorCellData, Level(), from)); // back to its place
}

void GridCellObjectsInputController::Swap(Coord from, Coord to)
{
    _ovensController->TryChangePosition(from, to);
    // Copied before the first Spawn can destroy either object. ParentCell is cleared below because
    // Spawn would make an empty cell of a two-cell tile that still points to a parent.
    auto dragged = (*_cells)[from].EditorCellData, other = (*_cells)[to].EditorCellData;
    dragged.ParentCell = other.ParentCell = dragged.BoxCell = other.BoxCell = {};
    Handle<GridCellObject> placed = _cells->Spawn(other, Level(), from);
    _cells->Spawn(dragged, Level(), to);
    Finish(placed ? *placed : (*_cells)[from]); // a two-cell tile may have taken that place, too
}

void GridCellObjectsInputController::Turn(GridCellObject& item, CellData turned)
{
    turned.BoxCell = {};
    // Without room for the turned tile Spawn returns the old cell, and Finish still runs.
    Finish(_cells->Spawn(turned, Level(), item.Position));
}

void GridCellObjectsInputController::Finish(GridCellObject& item)
{
    // The click goes out after the save and makes BoxController mark the boxes again, so the new
    // cell must stand in the container by then.
    _save.Publish();
    _buttonClick.Publish(ButtonClickType::Left, item);
    _skinController->RecalculateSkins();
}

void GridCellObjectsInputController::LogCell(const GridCellObject& item) const
{
    auto& cell = item.EditorCellData;
    auto pair = [](auto at) { return fmt::format("({}, {})", at.X, at.Y); };
    // The skin is looked up for tiles alone; other cells are logged with "none".
    auto skin = cell.IsTile() ? Utilities::EnumText(LevelPanelUtils::SkinOf(cell.CellType, Level())) : "none";
    Log::Info(fmt::format("Coord: {}\r\n Type: {} \r\n Feat {} \r\nSkin: {} \r\n Durability {} \r\n FeatDurability {} "
                          "\r\n Direction {}\r\n ParentCell {} \r\n BoxCell {} \r\n IsDirty {}",
                          pair(item.Position), Utilities::EnumName(cell.CellType), Utilities::EnumName(cell.FeatType),
                          skin, cell.CellDurability, cell.FeatDurability, Utilities::EnumName(cell.CellDirection),
                          pair(cell.ParentCell), pair(cell.BoxCell), cell.IsDirty ? "True" : "False"));
}

} // namespace Corvanne::LevelEditor
