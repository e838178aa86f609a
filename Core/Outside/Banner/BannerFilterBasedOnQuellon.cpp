/*
 * Allows a banner only when this service is ready and there is a campaign for the banner's default
 * event.
 */
#include "Core/Outside/Banner/BannerFilterBasedOnQuellon.hpp"

#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"

namespace Corvanne::Core {

bool BannerFilterBasedOnQuellon::IsBannerAllowed()
{
    return State() == ServiceState::Ready && _campaigns->CampaignFor(_config->BannerDefaultEvent);
}

} // namespace Corvanne::Core
