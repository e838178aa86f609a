#pragma once

#include "Core/Base/Profile/KeptCampaign.hpp"
#include "Engine/Observables/PropertyJson.hpp"
#include "Utilities/DateTime.hpp"

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Corvanne::Core {

// A product of an offer that was paid for, and what it gave.
struct PaidStep {
    std::string ProductId;
    std::map<std::string, float> Items; // quantities by name in the wallet

    static void Describe(Utilities::MemberTable& table);
};

// How far the player has come in one offer of several steps. What the numbers mean is up to the kind of offer.
struct BundleDataModel {
    std::string Spot; // links the record to its limited-time offer
    std::string ScreenId;
    std::vector<Utilities::DateTime> OfferStarts;            // of the offers that it belongs to
    std::optional<Utilities::DateTime> OfferEnd;             // as it was known when the offer was last opened
    std::map<std::string, Property<int>> ConsumablesCounter; // purchases by product
    std::set<std::string> RewardCounterIds;                  // rewarded products whose counters go with the offer
    std::map<std::string, Property<int>> RewardCounters;     // those, while the record is put aside
    Property<int> Progress;
    int CurrentStep = 0;
    std::vector<PaidStep> PaidSteps; // not yet counted as steps
    KeptCampaign Campaign;           // as it was when the offer was last opened

    bool IsOf(const Utilities::DateTime& offerStart) const { return std::ranges::count(OfferStarts, offerStart) > 0; }
    // Whether another offer of the same name goes on with it.
    bool GoesOnFrom(const Utilities::DateTime& offerStart) const { return !OfferEnd || offerStart < *OfferEnd; }

    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
