/*
 * On start, looks up the icon of the last entry in the rewards list and shows it; an empty list
 * changes nothing.
 */
#include "Game/Components/SkinsRefillObject.hpp"

#include "Game/Configs/IconsConfig.hpp"
#include "Game/Services/SkinsCollectionsService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(SkinsRefillObject);

void SkinsRefillObject::Started()
{
    if (auto& rewards = _skins->NonApplySkinsRewardsType(); !rewards.empty())
        ShowIcon(_icons->GetSkinIcon(rewards.back().second));
}

} // namespace Corvanne::Pimbrel
