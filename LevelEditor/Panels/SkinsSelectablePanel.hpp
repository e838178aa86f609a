#pragma once

#include "Engine/Widgets/Dropdown.hpp"
#include "LevelEditor/Panels/PaletteButtons.hpp"
#include "LevelEditor/Panels/SelectablePanel.hpp"

namespace Corvanne::LevelEditor {

// Chooses the picture of a painted tile, one family of pictures at a time.
class SkinsSelectablePanel final : public SelectablePanel<SkinSelectableButton, SkinType> {
public:
    void OnSkinsCategoryTypeDropdownChange(int option);
    void UpdatePanel();
    void Dispose() override;
    static void Describe(MemberTable& table);

private:
    void InitializeButtons() override;

    Handle<Dropdown> _skinsCategoryTypeDropdown;
    SkinCategoryType _currentSkinCategory = SkinCategoryType::None;
    Subscription _categoryChange;
};

} // namespace Corvanne::LevelEditor
