/*
 * Enters the fields of CreativeControls in a member table. The strings are what data refers to, so
 * they must stay when a field is renamed.
 */
#include "CampaignSdk/Creatives/CreativeControls.hpp"

namespace Corvanne::Orbisk {

SCENE_COMPONENT(CreativeControls);

void CreativeControls::Describe(MemberTable& table)
{
    table.Member("CloseButton", &CreativeControls::CloseButton);
    table.Member("ColoredParts", &CreativeControls::ColoredParts);
    table.Member("OpacityParts", &CreativeControls::OpacityParts);
    table.Member("ItemsButtons", &CreativeControls::ItemsButtons);
}

} // namespace Corvanne::Orbisk
