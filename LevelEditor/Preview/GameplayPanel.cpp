/*
 * Passes a click on the hide button on through OnHide, and switches the masks on or off together.
 * The scene must supply the button, but not the masks.
 */
#include "LevelEditor/Preview/GameplayPanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(GameplayPanel);

void GameplayPanel::Describe(MemberTable& table)
{
    table.Member("Masks", &GameplayPanel::_masks);
    table.Member("HideButton", &GameplayPanel::_hideButton).Required();
}

void GameplayPanel::Created()
{
    UntilDestroyed() += _hideButton->Clicked().Subscribe([this] { OnHideClick(); });
}

void GameplayPanel::ShowMasks(bool isShow)
{
    for (auto& mask : _masks)
        mask->SetActive(isShow);
}

} // namespace Corvanne::LevelEditor
