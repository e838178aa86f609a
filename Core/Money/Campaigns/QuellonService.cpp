/*
 * Looks up the campaign for a spot, runs it by its kind and turns every outcome into a
 * CampaignResult. Requests by spot pass through CampaignFor and then share one path, where the set
 * of running types admits one campaign per type. Follow-up requests, after a campaign or a
 * finished offer, are detached tasks that wait for their turn and then enter by the same path.
 */
#include "Core/Money/Campaigns/QuellonService.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignAds.hpp"
#include "Core/Money/Campaigns/CampaignRun.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/SessionStartParams.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

namespace {

Task<CampaignResult> AskForRating(SocialService& social, std::stop_token token)
{
    auto answer = co_await social.OpenRateUsPopup(std::move(token));
    // Just an opened store counts as applied; any other answer is a refusal.
    co_return answer == RateReviewResult::StoreOpen ? CampaignResult::Applied : CampaignResult::Declined;
}

} // namespace

Task<> QuellonService::InitializeAsync(std::stop_token)
{
    AddDisposer(OrbiskManager::Lto::OnFinished().Subscribe([this](const Orbisk::LtoInfo& offer) {
        _onWillLtoFinished.Publish(offer);
        // Listeners are told first; the follow-up request waits for the next frame.
        Detach(AskAboutFinished(offer));
    }));
    return FinishedTask();
}

// ---- Campaigns

Task<CampaignResult> QuellonService::RequestCampaign(std::string spot, std::stop_token token, Parameters parameters)
{
    auto campaign = CampaignFor(spot, parameters);
    return campaign ? RequestCampaign(std::move(*campaign), std::move(token)) : FinishedTask(CampaignResult::None);
}

Task<CampaignResult> QuellonService::RequestCampaign(CampaignHandle campaign, std::stop_token token)
{
    auto type = campaign.Campaign->Type;
    // insert reports false when the type is already in the set. The second request is then
    // answered with None at once and is not queued, while a campaign of another type may begin.
    if (!_running.insert(type).second) {
        LogWarning("The campaign " + campaign.Campaign->Name + " has to wait for one of its type");
        co_return CampaignResult::None;
    }
    // It is taken off before the caller hears the answer.
    Subscription running([this, type] { _running.erase(type); });
    if (_crashHandler)
        _crashHandler->SetCustomKey("last_campaign_info", campaign.Placement + " " + campaign.Campaign->Name);
    // Copied because the handle is moved into Run, and the closing log line still needs the name.
    auto name = campaign.Campaign->Name;
    LogIf(_config->EnableServiceLogging, "The campaign " + name + " begins at " + campaign.Placement);
    try {
        auto result = co_await Run(std::move(campaign), std::move(token));
        LogIf(_config->EnableServiceLogging, "The campaign " + name + " ended: " + Utilities::EnumText(result));
        co_return result;
    } catch (const OperationCancelled&) {
        // Cancellation is an expected end and isn't logged. Any other exception is logged and
        // becomes Failed, so detached requests have nothing to throw.
        co_return CampaignResult::Aborted;
    } catch (...) {
        LogException(std::current_exception());
    }
    co_return CampaignResult::Failed;
}

Task<CampaignResult> QuellonService::Run(CampaignHandle campaign, std::stop_token token)
{
    // Panels and processors may belong to the module that is played.
    auto module = _history ? _history->Module() : nullptr;
    auto& scope = module ? *module : *_root;
    // The class of the campaign decides, not its Type. The creative is tested first, so a campaign
    // that has one is shown as a panel whatever else it is. The handle is moved only in the branch
    // that returns.
    if (dynamic_cast<const Orbisk::ICampaignWithCreative*>(campaign.Campaign.get()))
        return scope.Make<CampaignRun>(std::move(campaign))->ShowCampaign(std::move(token));
    if (dynamic_cast<const Orbisk::InterstitialCampaign*>(campaign.Campaign.get()))
        return scope.Resolve<CampaignAds>().PlayInterstitial(std::move(campaign), std::move(token));
    if (dynamic_cast<const Orbisk::RateReviewCampaign*>(campaign.Campaign.get()))
        return AskForRating(scope.Resolve<SocialService>(), std::move(token));
    // A banner asks for itself.
    return FinishedTask(CampaignResult::None);
}

std::shared_ptr<CampaignHandle> QuellonService::CampaignFor(const std::string& spot, const Parameters& parameters,
                                                            bool silent) const
{
    auto campaign = spot.empty() ? nullptr : _campaigns->CampaignFor(spot, parameters, silent);
    if (!campaign)
        return nullptr;
    // The handle keeps the spot as its Placement, which AskAfterwards later compares and reports.
    return std::make_shared<CampaignHandle>(spot, std::move(campaign), _campaigns->WithParamsOf(spot, parameters));
}

// ---- Spots that nobody else asks for

Task<CampaignResult> QuellonService::RequestSessionStartCampaign()
{
    // The flag is set before anything is looked up, so a second call gets None even if the first
    // found no campaign.
    if (std::exchange(_sessionStarted, true))
        return FinishedTask(CampaignResult::None);
    // Once per profile the consent event takes the place of the session start, and the pause time
    // stays untouched. It is saved before the request, so a run that breaks off doesn't send it
    // again.
    if (!_profile->ConsentGivenEventSent) {
        _profile->ConsentGivenEventSent = true;
        _profile->Save();
        return RequestCampaign(_config->ConsentGivenEvent);
    }
    // Has to be read before the pause time is reset below, or the time away would be lost.
    auto parameters = SessionStartParams(*_profile, *_config, _links ? _links->DeepLink().Value() : "");
    _profile->PauseTime.reset(); // this session has heard how long the player was away
    _profile->Save();
    return RequestCampaign(_config->SessionStartedEvent, std::move(parameters));
}

void QuellonService::AskAfterwards(const std::string& spot, CampaignHandle campaign)
{
    if (campaign.Placement == spot)
        return; // it would ask again and again
    Parameters parameters{{_config->SourceParam, campaign.Placement},
                          {_config->CampaignParam, campaign.Campaign->Name}};
    if (spot == _config->CampaignClosedEvent)
        parameters.Set(_config->CampaignTypeParam, Utilities::EnumText(campaign.Campaign->Type));
    // The campaign that asks is normally still in the running set, so its type is handed over to
    // wait for.
    Detach(AskWhenFree(spot, campaign.Campaign->Type, std::move(parameters)));
}

// Spot and parameters are taken by value, as the caller's own are gone while this waits.
Task<> QuellonService::AskWhenFree(std::string spot, Orbisk::CampaignType after, Parameters parameters)
{
    auto end = Disposers().Token();
    // The extra frame after the type is free lets the follow-up of a finished offer, which waits
    // one frame, go ahead. If either wait is broken off by the service's end, nothing is asked.
    if (co_await TryWaitWhile([=, this] { return _running.contains(after); }, end) && co_await TryNextFrame(end))
        co_await RequestCampaign(std::move(spot), std::move(parameters));
}

// The offer is copied, since the event lends it just for the call.
Task<> QuellonService::AskAboutFinished(Orbisk::LtoInfo offer)
{
    if (co_await TryNextFrame(Disposers().Token()))
        co_await RequestCampaign(_config->OfferFinishedEvent,
                                 {{_config->SourceParam, offer.Spot}, {_config->CampaignParam, offer.CampaignName}});
}

} // namespace Corvanne::Core
