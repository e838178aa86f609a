/*
 * Lists the fields of a CreativeResource under the names by which a MemberTable knows them.
 */
#include "CampaignSdk/Types/CreativeResource.hpp"

#include "Utilities/Json.hpp"

namespace Corvanne::Orbisk {

void CreativeResource::Describe(Utilities::MemberTable& table)
{
    table.Member("Type", &CreativeResource::Type);
    table.Member("Url", &CreativeResource::Url);
}

} // namespace Corvanne::Orbisk
