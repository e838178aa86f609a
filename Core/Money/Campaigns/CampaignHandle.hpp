#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "Utilities/NamedValues.hpp"

namespace Corvanne::Core {

// A campaign that waits at a spot of the game, and what was told of the moment when it was found.
struct CampaignHandle {
    std::string Placement;
    Orbisk::CampaignPtr Campaign;
    Utilities::NamedValues Parameters;
};

} // namespace Corvanne::Core
