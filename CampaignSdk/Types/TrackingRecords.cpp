/*
 * Turns reports of item changes and seen advertisements into JSON. Each Describe ties member names
 * to fields; the two ToJson methods pass their record with shared rules to JsonFacade, which
 * writes the described members and then drops the empty texts.
 */
#include "CampaignSdk/Types/TrackingRecords.hpp"

#include "CampaignSdk/Utils/JsonFacade.hpp"

namespace Corvanne::Orbisk {

namespace {

// Leaves enumsAsText at its default, where JsonFacade::DefaultSettings turns it on; of the members
// here this concerns Mediation.
constexpr Utilities::JsonRules NumbersForEnums{.leaveOutNulls = true};

} // namespace

void BonusInfo::Describe(Utilities::MemberTable& table)
{
    table.Member("BonusName", &BonusInfo::BonusName);
    table.Member("Quantity", &BonusInfo::Quantity);
    table.Member("FinalBalance", &BonusInfo::FinalBalance);
    table.Member("Group", &BonusInfo::Group);
}

void ApplovinAdsImpression::Describe(Utilities::MemberTable& table)
{
    using Self = ApplovinAdsImpression;
    table.Member("Mediation", &Self::Mediation);
    // The member's name differs from the field's, which is the Id of the base.
    table.Member("UnitId", &Self::Id);
    table.Member("Network", &Self::Network);
    table.Member("ImpressionId", &Self::ImpressionId);
    // An optional without a value is left out, while 0 is written, so an unknown revenue stays
    // distinct from none earned.
    table.Member("Revenue", &Self::Revenue);
    table.Member("Precision", &Self::Precision);
}

void IronSourceAdsImpression::Describe(Utilities::MemberTable& table)
{
    using Self = IronSourceAdsImpression;
    table.Member("Mediation", &Self::Mediation);
    table.Member("UnitId", &Self::Id);
    table.Member("Network", &Self::Network);
    table.Member("AdUnit", &Self::AdUnit);
    table.Member("InstanceName", &Self::InstanceName);
    table.Member("Revenue", &Self::Revenue);
    table.Member("Precision", &Self::Precision);
    table.Member("Ab", &Self::Ab);
    table.Member("AuctionId", &Self::AuctionId);
    table.Member("SegmentName", &Self::SegmentName);
    table.Member("LifetimeRevenue", &Self::LifetimeRevenue);
    table.Member("EncryptedCPM", &Self::EncryptedCpm);
}

// The template needs the concrete type to find its Describe, so each impression has its own
// override.
Utilities::Json ApplovinAdsImpression::ToJson() const { return JsonFacade::ToJson(*this, NumbersForEnums); }
Utilities::Json IronSourceAdsImpression::ToJson() const { return JsonFacade::ToJson(*this, NumbersForEnums); }

} // namespace Corvanne::Orbisk
