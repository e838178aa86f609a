#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Quellon/CampaignResult.hpp"
#include "Runtime/Core/Products/ProductDef.hpp"
#include "Runtime/Core/Types/CampaignType.hpp"

#include <functional>
#include <map>
#include <memory>
#include <stop_token>
#include <string>

namespace Corvanne::Core {

class ProfileService;
class CommonProfile;

// A campaign that waits at a spot of the game.
struct CampaignHandle {
    std::string Placement;
    std::map<std::string, std::string> Parameters;
    Orbisk::CampaignType Type = Orbisk::CampaignType::InApp;
    Orbisk::ProductList Products;
    bool HasScreen = true; // without one it begins to sell, or to play its video, at once
    std::string ScreenId;  // under which its panel is bound, if it has one of its own
};

// Asks for campaigns at the spots of the game, such as the end of a level. The game is offline: there is none but those
// that it holds itself.
class QuellonService final : public Service {
public:
    using Parameters = std::map<std::string, std::string>;

    // A request whose token is cancelled ends as Aborted.
    Task<CampaignResult> RequestCampaign(std::string spot, std::stop_token token, Parameters parameters = {});
    Task<CampaignResult> RequestCampaign(std::string spot, Parameters parameters = {})
    {
        return RequestCampaign(std::move(spot), std::stop_token(), std::move(parameters));
    }
    // From now on every request at the spot carries these, unless it says otherwise itself.
    void SetParams(const std::string& spot, const Parameters& parameters);
    // What waits at the spot, without running it; null for nothing.
    std::shared_ptr<CampaignHandle> CampaignFor(const std::string& spot, const Parameters& parameters = {},
                                                bool silent = false) const;

    // Shows the campaign and gives the player what it pays out.
    using RunCampaign = std::function<Task<CampaignResult>(CampaignHandle campaign)>;
    // Puts a campaign of this machine at its spot, in place of an earlier one, to try offers without a server.
    void AddCampaign(CampaignHandle campaign, RunCampaign run);

    // The first request of every run. The game's menu takes no input before it.
    Task<CampaignResult> RequestSessionStartCampaign();
    bool SessionStarted() const { return _sessionStarted; }
    bool AnyCampaignInProgress() const { return _running > 0; }

protected:
private:
    struct LocalCampaign {
        CampaignHandle Handle;
        RunCampaign Run;
    };
    Parameters WithGlobalParams(const std::string& spot, Parameters parameters) const;

    std::map<std::string, LocalCampaign> _campaigns; // by spot
    std::map<std::string, Parameters> _globalParams; // by spot
    int _running = 0;
    Need<CommonProfile> _profile{this};
    bool _sessionStarted = false;
    After<ProfileService> _after{this};
};

} // namespace Corvanne::Core
