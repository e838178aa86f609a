#pragma once

#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"

namespace Corvanne::Core {

// Asks for a campaign when the player comes back to the running game.
class HotSessionStartTrigger final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void OnFocusGain();

    std::optional<Utilities::DateTime> _answeredPause; // each is worth one campaign
    bool _hadCampaign = false; // when the player left; what the pause itself offers doesn't count
    Need<IAppEventRelay> _relay{this};
    Need<CommonProfile> _profile{this};
    Need<QuellonConfig> _config{this};
    Need<DeepLinkCampaignsService> _links{this};
    Ready<QuellonService> _quellon{this};
};

} // namespace Corvanne::Core
