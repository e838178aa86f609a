/*
 * Finds the campaign that waits at a spot and runs it, counting the runs under way. Campaigns
 * added on this machine lie in _local and take precedence over those of _campaigns. A request by
 * spot first builds a handle and then goes the same way as a request with a ready handle, which
 * runs just what _local holds for its placement.
 */
#include "Core/Monetization/Quellon/QuellonService.hpp"

#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

QuellonService::QuellonService() = default;
QuellonService::~QuellonService() = default;

Task<CampaignResult> QuellonService::RequestCampaign(std::string spot, std::stop_token token, Parameters parameters)
{
    auto campaign = CampaignFor(spot, parameters);
    if (!campaign)
        co_return CampaignResult::None;
    co_return co_await RequestCampaign(*campaign, std::move(token));
}

Task<CampaignResult> QuellonService::RequestCampaign(CampaignHandle campaign, std::stop_token token)
{
    auto found = _local.find(campaign.Placement);
    if (found == _local.end())
        co_return CampaignResult::None;
    ++_running;
    // Takes the count back however the coroutine ends, be it by a result, a cancelled token or an
    // exception.
    Subscription running([this] { --_running; });
    auto run = found->second.second(std::move(campaign));
    // The token ends the wait, not the task by itself. The result is read once the run has
    // finished.
    if (!co_await TryWaitFor(Ignore(run), std::move(token)))
        co_return CampaignResult::Aborted;
    co_return run.Get();
}

std::shared_ptr<CampaignHandle> QuellonService::CampaignFor(const std::string& spot, const Parameters& parameters,
                                                            bool silent) const
{
    if (spot.empty())
        return nullptr;
    auto local = _local.find(spot);
    // A local campaign is taken as it is; the parameters and the silent flag matter just to the
    // lookup in _campaigns.
    auto campaign = local == _local.end() ? _campaigns->CampaignFor(spot, parameters, silent) : local->second.first;
    if (!campaign)
        return nullptr;
    return std::make_shared<CampaignHandle>(spot, std::move(campaign), _campaigns->WithParamsOf(spot, parameters));
}

void QuellonService::AddCampaign(LocalCampaign campaign, RunCampaign run)
{
    auto sold = std::make_shared<Orbisk::MixedCampaign>();
    sold->Type = campaign.Type;
    sold->Products = std::move(campaign.Products);
    if (campaign.HasScreen) {
        auto screen = std::make_shared<Orbisk::CustomCreative>();
        screen->ScreenId = std::move(campaign.ScreenId);
        sold->Creative = screen;
    } else
        sold->Creative = std::make_shared<Orbisk::NoUiCreative>();
    // Assigning replaces an earlier campaign at the same spot together with its run.
    _local[campaign.Placement] = {sold, std::move(run)};
}

Task<CampaignResult> QuellonService::RequestSessionStartCampaign()
{
    // The exchange sets the flag and gives its old value, so the first call goes on and later ones
    // get None.
    if (std::exchange(_sessionStarted, true))
        return FinishedTask(CampaignResult::None);
    if (_profile->ConsentGivenEventSent)
        _profile->PauseTime.reset(); // this session has heard how long the player was away
    else
        _profile->ConsentGivenEventSent = true;
    return RequestCampaign("session_start");
}

} // namespace Corvanne::Core
