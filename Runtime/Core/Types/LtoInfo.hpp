#pragma once

#include "Utilities/DateTime.hpp"

#include <string>

namespace Corvanne::Orbisk {

// An offer that stands for a limited time.
struct LtoInfo {
    std::string Spot; // where in the game it is offered
    std::string CampaignName;
    Utilities::DateTime StartTime;
};

} // namespace Corvanne::Orbisk
