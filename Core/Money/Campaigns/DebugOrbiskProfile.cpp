/*
 * Keeps an on/off switch for each spot and answers through it whether a campaign may be requested
 * there. Construct fills in the general spots and hands the campaigns a callback into
 * IsSpotEnabled, which adds the remaining spots as they are asked for.
 */
#include "Core/Money/Campaigns/DebugOrbiskProfile.hpp"

#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"

namespace Corvanne::Core {

const Utilities::MemberTable& DebugOrbiskProfile::Members() const { return Utilities::TableOf<DebugOrbiskProfile>(); }
void DebugOrbiskProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("AllowRequestUnknownSpot", &DebugOrbiskProfile::AllowRequestUnknownSpot);
    table.Member("GeneralSpots", &DebugOrbiskProfile::GeneralSpots);
    table.Member("ProjectSpots", &DebugOrbiskProfile::ProjectSpots);
}

void DebugOrbiskProfile::Construct()
{
    using C = QuellonConfig;
    // emplace leaves an existing entry alone, so a spot already switched off stays off.
    for (auto spot :
         {&C::ConsentGivenEvent, &C::SessionStartedEvent, &C::HotSessionStartedEvent, &C::BannerDefaultEvent,
          &C::InterstitialFailedEvent, &C::InterstitialShowedEvent, &C::RewardedVideoFailedEvent,
          &C::RewardedVideoShowedEvent, &C::CampaignClosedEvent, &C::OfferFinishedEvent})
        GeneralSpots.emplace((*_config).*spot, true);
    for (auto spot : {C::BannerCloseButtonEvent, C::InterNotifierCloseButton})
        GeneralSpots.emplace(spot, true);
    _campaigns->IsSpotEnabled = [this](const std::string& spot) { return IsSpotEnabled(spot); };
}

bool DebugOrbiskProfile::IsSpotEnabled(const std::string& spot)
{
    if (auto general = GeneralSpots.find(spot); general != GeneralSpots.end())
        return general->second;
    // The default counts only at the first question: a spot first met while
    // AllowRequestUnknownSpot is false is stored as false, and stays so when the default later
    // becomes true.
    return ProjectSpots.try_emplace(spot, AllowRequestUnknownSpot).first->second;
}

} // namespace Corvanne::Core
