#pragma once

#include "Core/Money/Campaigns/CampaignResult.hpp"

#include <string>

namespace Corvanne::Core {

// How the purchase of one product in the store ended.
struct PurchaseOutcome {
    std::string ProductId;
    CampaignResult Result = CampaignResult::Failed; // or Applied, Delayed, Declined, NoInternet
    std::string Reason;                             // of a failure, for the reports
};

} // namespace Corvanne::Core
