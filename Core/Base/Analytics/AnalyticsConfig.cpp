/*
 * Looks up the filter that a back end has for an event, and lists the members of the analytics
 * settings by name for the member tables. The settings of single back ends build on a common part,
 * and AnalyticsConfig puts them together.
 */
#include "Core/Base/Analytics/AnalyticsConfig.hpp"

namespace Corvanne::Core {

using Utilities::MemberTable;

const AnalyticsDriverConfig::EventData* AnalyticsDriverConfig::Filter(const std::string& event) const
{
    // The set is ordered by Name alone, so a probe with nothing but the name finds the full entry.
    auto found = EventsData.find({.Name = event});
    // The pointer leads into the set and holds only while that entry stays there. Null means that
    // the event has no filter.
    return found == EventsData.end() ? nullptr : &*found;
}

void AnalyticsDriverConfig::EventData::Describe(MemberTable& table)
{
    table.Member("Name", &EventData::Name);
    table.Member("DisabledParams", &EventData::DisabledParams);
    table.Member("FullyDisabled", &EventData::FullyDisabled);
}

void AnalyticsDriverConfig::Describe(MemberTable& table)
{
    table.Member("Enabled", &AnalyticsDriverConfig::Enabled);
    table.Member("VerboseLogging", &AnalyticsDriverConfig::VerboseLogging);
    table.Member("EventsData", &AnalyticsDriverConfig::EventsData);
    table.Member("Properties", &AnalyticsDriverConfig::Properties);
}

void FirebaseConfig::Describe(MemberTable& table)
{
    // The common members are added by the base, so a member added there reaches this table too.
    AnalyticsDriverConfig::Describe(table);
    table.Member("EnableLTVTracking", &FirebaseConfig::EnableLTVTracking);
}

void AppMetricaConfig::Describe(MemberTable& table)
{
    AnalyticsDriverConfig::Describe(table);
    table.Member("ApiKey", &AppMetricaConfig::ApiKey);
    table.Member("ExceptionsReporting", &AppMetricaConfig::ExceptionsReporting);
    table.Member("SessionTimeoutSec", &AppMetricaConfig::SessionTimeoutSec);
    table.Member("LocationTracking", &AppMetricaConfig::LocationTracking);
    table.Member("HandleFirstActivationAsUpdate", &AppMetricaConfig::HandleFirstActivationAsUpdate);
    table.Member("StatisticsSending", &AppMetricaConfig::StatisticsSending);
}

const Utilities::MemberTable& AnalyticsConfig::Members() const { return Utilities::TableOf<AnalyticsConfig>(); }
void AnalyticsConfig::Describe(MemberTable& table)
{
    table.Member("EnableLogging", &AnalyticsConfig::EnableLogging);
    table.Member("FirebaseDriverData", &AnalyticsConfig::FirebaseDriverData);
    table.Member("QuellonDriverData", &AnalyticsConfig::QuellonDriverData);
    table.Member("AppMetricaDriverData", &AnalyticsConfig::AppMetricaDriverData);
    table.Member("FacebookDriverData", &AnalyticsConfig::FacebookDriverData);
    // The only member in this table with a remote name, which is a separate string from the
    // member's own.
    table.Member("ExclusionEvents", &AnalyticsConfig::ExclusionEvents).Remote("exclusion_events");
}

} // namespace Corvanne::Core
