/*
 * Allows a banner only while the service is ready and a campaign is found for the banner's default
 * event.
 */
#include "Core/Monetization/Advertisement/Banner/BannerFilterBasedOnQuellon.hpp"

#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/QuellonConfig.hpp"

namespace Corvanne::Core {

bool BannerFilterBasedOnQuellon::IsBannerAllowed()
{
    return State() == ServiceState::Ready && _campaigns->CampaignFor(_config->BannerDefaultEvent);
}

} // namespace Corvanne::Core
