#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Quellon/CampaignResult.hpp"

#include <map>
#include <string>

namespace Corvanne::Core {

class CommonProfile;

// Asks for campaigns at the spots of the game, such as the end of a level. The game is offline: there is never one.
class QuellonService final : public Service {
public:
    using Parameters = std::map<std::string, std::string>;

    void Construct(CommonProfile& profile) { _profile = &profile; }

    Engine::Task<CampaignResult> RequestCampaign(std::string spot, Parameters parameters = {});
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
