#include "Core/Base/Analytics/AnalyticsProfile.hpp"

namespace Corvanne::Core {

void AnalyticsProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("CompletedUniqueEvents", &AnalyticsProfile::CompletedUniqueEvents);
    table.Member("IsLTVTrackingSupported", &AnalyticsProfile::IsLTVTrackingSupported);
}

} // namespace Corvanne::Core
