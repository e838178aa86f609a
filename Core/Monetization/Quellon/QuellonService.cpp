#include "Core/Monetization/Quellon/QuellonService.hpp"

#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"

namespace Corvanne::Core {

std::vector<RequireService> QuellonService::Requirements() const { return {Requires<ProfileService>()}; }

Engine::Task<CampaignResult> QuellonService::RequestCampaign(std::string, Parameters)
{
    return Engine::FinishedTask(CampaignResult::None);
}

Engine::Task<CampaignResult> QuellonService::RequestSessionStartCampaign()
{
    if (std::exchange(_sessionStarted, true))
        return Engine::FinishedTask(CampaignResult::None);
    if (_profile->ConsentGivenEventSent)
        _profile->PauseTime.reset(); // this session has heard how long the player was away
    else
        _profile->ConsentGivenEventSent = true;
    return RequestCampaign("session_started");
}

} // namespace Corvanne::Core
