#pragma once

#include "Utilities/BoxedValue.hpp"

#include <string>

namespace Corvanne::Orbisk {

// How a campaign was last shown, and how often.
struct CampaignImpression {
    std::string CampaignName;
    bool IsDefaultConfig = false;
    int ImpressionNumber = 0; // of this campaign, in all and in the session
    int SessionImpressionNumber = 0;
    int CampaignTypeImpressionNumber = 0; // of all campaigns of its kind
    int CampaignTypeSessionImpressionNumber = 0;
    std::string EventName; // the spot, and how often it was asked
    int EventNumber = 0;
    int SessionEventNumber = 0;
    int SessionNumber = 0;
    std::string CreativeId;
    Utilities::BoxedMap Parameters; // of the request
};

} // namespace Corvanne::Orbisk
