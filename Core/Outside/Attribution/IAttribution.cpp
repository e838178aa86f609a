/*
 * Binds the texts of an attribution report to names in a member table, so that code working from
 * such tables finds them by name.
 */
#include "Core/Outside/Attribution/IAttribution.hpp"

namespace Corvanne::Core {

void AttributionInfo::Describe(Utilities::MemberTable& table)
{
    table.Member("NetworkName", &AttributionInfo::NetworkName);
    table.Member("CampaignName", &AttributionInfo::CampaignName);
    table.Member("AdGroup", &AttributionInfo::AdGroup);
    table.Member("Creative", &AttributionInfo::Creative);
    table.Member("ClickLabel", &AttributionInfo::ClickLabel);
}

} // namespace Corvanne::Core
