/*
 * Shows the skins of one category as buttons and rebuilds them when the dropdown changes. The
 * option's text is parsed back into a category, UpdatePanel replaces the buttons, and the first
 * new one is clicked, which also tells the listeners of the panel.
 */
#include "LevelEditor/Panels/SkinsSelectablePanel.hpp"

#include "LevelEditor/Panels/UiHelper.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SkinsSelectablePanel);

void SkinsSelectablePanel::Describe(MemberTable& table)
{
    SelectablePanel::Describe(table);
    table.Member("SkinsCategoryTypeDropdown", &SkinsSelectablePanel::_skinsCategoryTypeDropdown).Required();
}

void SkinsSelectablePanel::InitializeButtons()
{
    std::vector<SkinCategoryType> categories;
    for (auto& category : Utilities::EnumMembers<SkinCategoryType>())
        if (category.value != SkinCategoryType::None)
            categories.push_back(category.value);
    UiHelper::InitDropDown(*_skinsCategoryTypeDropdown, categories);
    _categoryChange = _skinsCategoryTypeDropdown->Value.SubscribeChanges(
        [this](int option) { OnSkinsCategoryTypeDropdownChange(option); });
    // This fills the palette and selects its first button. The click below hits the same button
    // again and so lets it go; Initialize then selects it once more if SelectButtonOnStart is set.
    OnSkinsCategoryTypeDropdownChange(0);
    // Whether a picture is chosen at the start is the scene's to say.
    OnSelectableEditorButtonClick(*PanelSelectableButtons().front());
}

void SkinsSelectablePanel::OnSkinsCategoryTypeDropdownChange(int option)
{
    auto& options = _skinsCategoryTypeDropdown->Options();
    // The text decides, not the index, because None was left out of the options and positions need
    // not match the enumeration's values.
    auto category = Utilities::ParseEnum<SkinCategoryType>(options.at(static_cast<std::size_t>(option)).Text);
    _currentSkinCategory = category.value_or(SkinCategoryType::None);
    UpdatePanel();
    // The category must have at least one skin, as front() needs a button.
    OnSelectableEditorButtonClick(*PanelSelectableButtons().front());
}

void SkinsSelectablePanel::UpdatePanel()
{
    ClearPanelButtons();
    for (auto skin : SkinUtilities::GetSkinTypesByCategory(_currentSkinCategory))
        AddButton(_config->SkinSelectableButton).Initialize(skin);
}

void SkinsSelectablePanel::Dispose()
{
    SelectablePanel::Dispose();
    _categoryChange.Dispose();
}

} // namespace Corvanne::LevelEditor
