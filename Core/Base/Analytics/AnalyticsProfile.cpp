/*
 * Lists the section's two saved fields by name in the member table, after those that the base
 * class describes.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"

namespace Corvanne::Core {

const Utilities::MemberTable& AnalyticsProfile::Members() const { return Utilities::TableOf<AnalyticsProfile>(); }
void AnalyticsProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("CompletedUniqueEvents", &AnalyticsProfile::CompletedUniqueEvents);
    table.Member("IsLTVTrackingSupported", &AnalyticsProfile::IsLTVTrackingSupported);
}

} // namespace Corvanne::Core
