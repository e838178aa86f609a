#include "Core/Monetization/Quellon/QuellonService.hpp"

#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

Task<CampaignResult> QuellonService::RequestCampaign(std::string spot, std::stop_token token, Parameters parameters)
{
    auto found = _campaigns.find(spot);
    if (found == _campaigns.end())
        co_return CampaignResult::None;
    auto campaign = found->second;
    campaign.Handle.Parameters = WithGlobalParams(spot, std::move(parameters));
    ++_running;
    Subscription running([this] { --_running; });
    auto run = campaign.Run(std::move(campaign.Handle));
    if (!co_await TryWaitFor(Ignore(run), std::move(token)))
        co_return CampaignResult::Aborted;
    co_return run.Get();
}

std::shared_ptr<CampaignHandle> QuellonService::CampaignFor(const std::string& spot, const Parameters& parameters,
                                                            bool) const
{
    auto found = _campaigns.find(spot);
    if (found == _campaigns.end())
        return nullptr;
    auto handle = std::make_shared<CampaignHandle>(found->second.Handle);
    handle->Parameters = WithGlobalParams(spot, parameters);
    return handle;
}

void QuellonService::SetParams(const std::string& spot, const Parameters& parameters)
{
    for (auto& [name, value] : parameters)
        _globalParams[spot][name] = value;
}

QuellonService::Parameters QuellonService::WithGlobalParams(const std::string& spot, Parameters parameters) const
{
    if (auto found = _globalParams.find(spot); found != _globalParams.end())
        parameters.insert(found->second.begin(), found->second.end());
    return parameters;
}

void QuellonService::AddCampaign(CampaignHandle campaign, RunCampaign run)
{
    auto spot = campaign.Placement;
    _campaigns[spot] = {std::move(campaign), std::move(run)};
}

Task<CampaignResult> QuellonService::RequestSessionStartCampaign()
{
    if (std::exchange(_sessionStarted, true))
        return FinishedTask(CampaignResult::None);
    if (_profile->ConsentGivenEventSent)
        _profile->PauseTime.reset(); // this session has heard how long the player was away
    else
        _profile->ConsentGivenEventSent = true;
    return RequestCampaign("session_started");
}

} // namespace Corvanne::Core
