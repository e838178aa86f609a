/*
 * Ties a settings form to one grid cell, in two directions. Selecting a level or clicking a cell
 * makes that cell current and fills the form from it. An edit in the form goes the other way
 * through UpdateCell, which writes the controls into every half of the object and saves the grid.
 * The controls are filled silently, so that showing a cell doesn't count as editing it.
 */
#include "LevelEditor/Cells/CellObjectSettings.hpp"

#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(CellObjectSettings);

void CellObjectSettings::Describe(MemberTable& table)
{
    table.Member("Root", &CellObjectSettings::_root).Required();
    table.Member("FeatSection", &CellObjectSettings::_featSection).Required();
    table.Member("FeatDropDown", &CellObjectSettings::_featDropDown).Required();
    table.Member("FeatDurabilityInput", &CellObjectSettings::_featDurabilityInput).Required();
    table.Member("DirtySection", &CellObjectSettings::_dirtySection).Required();
    table.Member("DirtyToggle", &CellObjectSettings::_dirtyToggle).Required();
    table.Member("LocalDropParamsPanel", &CellObjectSettings::_localDropParamsPanel).Required();
}

void CellObjectSettings::Initialize()
{
    _localDropParamsPanel->Initialize();
    UiHelper::InitDropDown(*_featDropDown, FeatType{});
    // A newly selected level starts with cell {0, 0}, which takes the place of the cell chosen
    // before.
    _listeners +=
        _levelsPanel->LevelSelect().Subscribe([this](auto&) { InitializeCellObjectSettings((*_cells)[{0, 0}]); });
    _listeners += _input->OnButtonClick().Subscribe(
        [this](auto, GridCellObject& cellObject) { InitializeCellObjectSettings(cellObject); });
    _listeners += _featDropDown->Value.SubscribeChanges([this](int) { OnFeatTypeDropChange(); });
    _listeners += _dirtyToggle->IsOn.SubscribeChanges([this](bool) { SetDirtyState(); });
    _listeners += _featDurabilityInput->Text.SubscribeChanges([this](auto&) { OnFeatDurabilityChange(); });
    _root->SetActive(false);
    _localDropParamsPanel->GetNode().SetActive(false);
}

void CellObjectSettings::InitializeCellObjectSettings(GridCellObject& cellObject)
{
    // Stored before anything else, since the two methods that fill the form read the cell from
    // here.
    _currentCellObject = cellObject;
    auto& cell = cellObject.EditorCellData;
    _root->SetActive(cell.IsRegular());
    _featSection->SetActive(cell.IsTile());
    _dirtySection->SetActive(cell.IsTile());
    _localDropParamsPanel->GetNode().SetActive(cell.IsObstacle());
    if (cell.IsTile())
        InitializeRegularCellObjectSettings();
    else if (cell.IsObstacle())
        InitializeOvenCellObjectSettings();
}

void CellObjectSettings::InitializeRegularCellObjectSettings()
{
    auto& cell = _currentCellObject->EditorCellData;
    // A change that reached the listeners would run OnFeatTypeDropChange, and the cell's own
    // durability would be overwritten with the feat's default before it is read below.
    _featDropDown->Value.SetSilently(static_cast<int>(cell.FeatType));
    _dirtyToggle->IsOn.SetSilently(cell.IsDirty);
    _featDurabilityInput->Text.SetSilently(std::to_string(cell.FeatDurability));
}

void CellObjectSettings::InitializeOvenCellObjectSettings()
{
    _localDropParamsPanel->Initialize(_currentCellObject->Position);
}

void CellObjectSettings::OnFeatTypeDropChange()
{
    auto feat = UiHelper::Chosen<FeatType>(*_featDropDown);
    // Another feat starts with its full durability. The text is set silently so that the cell is
    // written and saved once, by the call below, and not twice.
    _featDurabilityInput->Text.SetSilently(std::to_string(FeatUtilities::FeatDurability(feat)));
    UpdateCell(true, false);
}

// Keeps the input between MinInputValue and what the feat allows. With a limit of 3, "5" gives 3,
// while "0" and text that is no number give 1.
std::uint16_t CellObjectSettings::GetCellFeatDurability(FeatType feat) const
{
    int value = 0;
    if (!UiHelper::TryParseValue(_featDurabilityInput->Text.Value(), value) || value < MinInputValue)
        return MinInputValue;
    return static_cast<std::uint16_t>(std::min(value, static_cast<int>(FeatUtilities::FeatDurability(feat))));
}

void CellObjectSettings::UpdateCell(bool updateFeat, bool updateDirty)
{
    if (!_currentCellObject)
        return;
    auto halves = _cells->HalvesOf(*_currentCellObject);
    auto feat = UiHelper::Chosen<FeatType>(*_featDropDown);
    // Refused before the loop, so that neither half has been touched yet. Filling the form again
    // then puts the drop-down back to the feat that the cell still has.
    if (updateFeat && halves.size() > 1 && feat == FeatType::Ice) {
        Log::Warning("Two-cell tiles can't be frozen: their inner half would never thaw");
        return InitializeRegularCellObjectSettings();
    }
    // All halves get the same values, so the parts of one object can't disagree. Only the part
    // that was edited is written: a click on the toggle leaves feat and durability alone.
    for (auto half : halves) {
        auto& cell = half->EditorCellData;
        if (updateFeat) {
            cell.FeatType = feat;
            cell.FeatDurability = GetCellFeatDurability(feat);
        }
        if (updateDirty)
            cell.IsDirty = _dirtyToggle->IsOn.Value();
        half->UpdateItem();
    }
    _grid->SaveGridData();
}

} // namespace Corvanne::LevelEditor
