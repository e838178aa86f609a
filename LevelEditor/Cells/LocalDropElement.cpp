/*
 * Lets the user pick the picture of one baked tile. The choice is stored before it is published,
 * so that a subscriber who reads CurrentSkin gets the new one.
 */
#include "LevelEditor/Cells/LocalDropElement.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LocalDropElement);

void LocalDropElement::Initialize(const LocalDropData& dropData)
{
    // Set first, so that Shown() already gives this skin while the base class initializes.
    CurrentSkin = dropData.SkinType;
    SkinElement::Initialize(dropData);
}

// The level's own pictures first.
std::vector<SkinType> LocalDropElement::Candidates() const
{
    std::vector<SkinType> skins;
    for (auto& slot : Level().SkinsParams)
        skins.push_back(slot.SkinType);
    for (auto& skin : Utilities::EnumMembers<SkinType>())
        if (skin.value != SkinType::None && std::ranges::find(skins, skin.value) == skins.end())
            skins.push_back(skin.value);
    return skins;
}

void LocalDropElement::ChangeTypeDropValue(int)
{
    CurrentSkin = Chosen();
    ShowIcon(CurrentSkin);
    _skinChange.Publish(*this);
}

} // namespace Corvanne::LevelEditor
