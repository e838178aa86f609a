/*
 * Gives the palette one button for each listed FeatType except None, which therefore can't be
 * chosen here.
 */
#include "LevelEditor/Panels/FeatSelectablePanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(FeatSelectablePanel);

void FeatSelectablePanel::InitializeButtons()
{
    for (auto& feat : Utilities::EnumMembers<FeatType>())
        if (feat.value != FeatType::None)
            AddButton(_config->FeatSelectableButton).Initialize(feat.value);
}

} // namespace Corvanne::LevelEditor
