/*
 * Shows the icon of the last entry among the skin rewards not applied; without entries the icon is
 * left alone.
 */
#include "Scripts/Utils/SkinsRefillObject.hpp"

#include "Scripts/Configs/IconsConfig.hpp"
#include "Scripts/Services/SkinsCollectionsService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(SkinsRefillObject);

void SkinsRefillObject::Started()
{
    if (auto& rewards = _skins->NonApplySkinsRewardsType(); !rewards.empty())
        ShowIcon(_icons->GetSkinIcon(rewards.back().second));
}

} // namespace Corvanne::Pimbrel
