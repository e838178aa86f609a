/*
 * Offers the level's unused skins plus the entry's own, so that its current choice stays in the
 * list. A new choice is stored in DropData before it is published, because RandomSkinPanel saves
 * from there.
 */
#include "LevelEditor/Pictures/RandomSkinElement.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RandomSkinElement);

std::vector<SkinType> RandomSkinElement::Candidates() const
{
    auto skins = LevelPanelUtils::GetUnusedSkins(Level());
    skins.push_back(DropData.SkinType);
    return skins;
}

void RandomSkinElement::ChangeTypeDropValue(int)
{
    DropData.SkinType = Chosen();
    ShowIcon(DropData.SkinType);
    _skinChange.Publish(*this);
}

} // namespace Corvanne::LevelEditor
