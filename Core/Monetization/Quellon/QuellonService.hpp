#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Quellon/CampaignResult.hpp"

#include <map>
#include <memory>
#include <stop_token>
#include <string>

namespace Corvanne::Core {

class CommonProfile;

// A campaign that waits at a spot of the game.
struct CampaignHandle {
    std::string Placement;
    std::map<std::string, std::string> Parameters;
};

// Asks for campaigns at the spots of the game, such as the end of a level. The game is offline: there is never one.
class QuellonService final : public Service {
public:
    using Parameters = std::map<std::string, std::string>;

    void Construct(CommonProfile& profile) { _profile = &profile; }

    Engine::Task<CampaignResult> RequestCampaign(std::string spot, Parameters parameters = {});
    Engine::Task<CampaignResult> RequestCampaign(std::string spot, std::stop_token, Parameters parameters = {})
    {
        return RequestCampaign(std::move(spot), std::move(parameters));
    }
    // What waits at the spot, without running it; null for nothing.
    std::shared_ptr<CampaignHandle> CampaignFor(const std::string& spot, const Parameters& parameters = {},
                                                bool silent = false) const
    {
        return nullptr;
    }
    // The first request of every run. The game's menu takes no input before it.
    Engine::Task<CampaignResult> RequestSessionStartCampaign();
    bool SessionStarted() const { return _sessionStarted; }
    bool AnyCampaignInProgress() const { return false; }

protected:
    std::vector<RequireService> Requirements() const override;

private:
    CommonProfile* _profile = nullptr;
    bool _sessionStarted = false;
};

} // namespace Corvanne::Core
