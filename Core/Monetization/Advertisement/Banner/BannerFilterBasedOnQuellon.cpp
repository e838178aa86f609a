#include "Core/Monetization/Advertisement/Banner/BannerFilterBasedOnQuellon.hpp"

#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/QuellonInitializer.hpp"

namespace Corvanne::Core {

BannerFilterBasedOnQuellon::BannerFilterBasedOnQuellon() = default;
BannerFilterBasedOnQuellon::~BannerFilterBasedOnQuellon() = default;

bool BannerFilterBasedOnQuellon::IsBannerAllowed()
{
    return State() == ServiceState::Ready && _campaigns->CampaignFor(_config->BannerDefaultEvent);
}

} // namespace Corvanne::Core
