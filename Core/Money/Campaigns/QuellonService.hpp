#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Campaigns/CampaignHandle.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Engine/Observables/Subject.hpp"

#include <set>
#include <stop_token>

namespace Corvanne::Core {

class CommonProfile;
class DeepLinkCampaignsService;
class QuellonCampaigns;
class QuellonConfig;
struct ICrashHandler;
struct IModuleHistory;

// Runs campaigns at the spots of the game, such as the end of a level: shows the offer, sells what it sells and answers
// how it ended for the player. No moment of the game fails because of a campaign: whatever goes wrong with one is an
// answer, too.
class QuellonService final : public Service {
public:
    using Parameters = Utilities::NamedValues;

    // None when there is no campaign, or when one of its type is running already. A request whose token is cancelled
    // takes its panel away and ends as Aborted.
    Task<CampaignResult> RequestCampaign(std::string spot, std::stop_token token, Parameters parameters = {});
    Task<CampaignResult> RequestCampaign(std::string spot, Parameters parameters = {})
    {
        return RequestCampaign(std::move(spot), std::stop_token(), std::move(parameters));
    }
    // Runs one that was looked up before.
    Task<CampaignResult> RequestCampaign(CampaignHandle campaign, std::stop_token token = {});
    // What waits at the spot, without running it; null for nothing. Silent leaves no trace.
    std::shared_ptr<CampaignHandle> CampaignFor(const std::string& spot, const Parameters& parameters = {},
                                                bool silent = false) const;

    // The first request of every run. The game's menu takes no input before it.
    Task<CampaignResult> RequestSessionStartCampaign();
    bool SessionStarted() const { return _sessionStarted; }
    bool AnyCampaignInProgress() const { return !_running.empty(); }

    // The makers have changed a campaign while its panel stands.
    const Subject<Orbisk::CampaignPtr>& OnCampaignUpdated() const { return _onCampaignUpdated; }
    // An offer for a limited time is over. What follows it is asked for afterwards.
    const Subject<const Orbisk::LtoInfo&>& OnWillLtoFinished() const { return _onWillLtoFinished; }

    // ---- For campaigns that run
    void TellUpdate(const Orbisk::CampaignPtr& campaign) { _onCampaignUpdated.Publish(campaign); }
    // Asks at the spot once this campaign is over. The offer's own follow-up comes before.
    void AskAfterwards(const std::string& spot, CampaignHandle campaign);

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Task<CampaignResult> Run(CampaignHandle campaign, std::stop_token token);
    Task<> AskWhenFree(std::string spot, Orbisk::CampaignType after, Parameters parameters);
    Task<> AskAboutFinished(Orbisk::LtoInfo offer);

    std::set<Orbisk::CampaignType> _running; // one of a type at a time
    bool _sessionStarted = false;
    Subject<Orbisk::CampaignPtr> _onCampaignUpdated;
    Subject<const Orbisk::LtoInfo&> _onWillLtoFinished;

    Need<Container> _root{this};
    Need<IModuleHistory*> _history{this};
    Need<ICrashHandler*> _crashHandler{this};
    Need<DeepLinkCampaignsService*> _links{this};
    Need<QuellonConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    Ready<QuellonCampaigns> _campaigns{this};
};

} // namespace Corvanne::Core
