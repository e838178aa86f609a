/*
 * Gives the fields of an offer's record the names they have in the saved profile, for reading as
 * well as writing. PaidStep and BundleDataModel each fill a table of their own.
 */
#include "Core/Base/Profile/BundleDataModel.hpp"

namespace Corvanne::Core {

void PaidStep::Describe(Utilities::MemberTable& table)
{
    table.Member("ProductId", &PaidStep::ProductId);
    table.Member("Items", &PaidStep::Items);
}

void BundleDataModel::Describe(Utilities::MemberTable& table)
{
    table.Member("Spot", &BundleDataModel::Spot);
    table.Member("ScreenId", &BundleDataModel::ScreenId);
    table.Member("OfferStarts", &BundleDataModel::OfferStarts);
    table.Member("OfferEnd", &BundleDataModel::OfferEnd);
    table.Member("ConsumablesCounter", &BundleDataModel::ConsumablesCounter);
    // Only the ids are listed here; the counts themselves are in RewardCounters, so both have to
    // be saved for the counters to be put back.
    table.Member("RewardCounterIds", &BundleDataModel::RewardCounterIds);
    table.Member("RewardCounters", &BundleDataModel::RewardCounters);
    table.Member("Progress", &BundleDataModel::Progress);
    table.Member("CurrentStep", &BundleDataModel::CurrentStep);
    table.Member("PaidSteps", &BundleDataModel::PaidSteps);
    table.Member("Campaign", &BundleDataModel::Campaign);
}

} // namespace Corvanne::Core
