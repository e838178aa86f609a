#pragma once

#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"

namespace Corvanne::Core {

// Whoever comes back to the game finds the campaigns of today, and the time by the server's clock. A campaign that runs
// is not disturbed after a short look away.
class FocusSync final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void OnFocusGain();

    bool _hadCampaign = false; // when the player left; what the pause itself offers doesn't count
    Need<IAppEventRelay> _relay{this};
    Need<CommonProfile> _profile{this};
    Need<QuellonConfig> _config{this};
    Need<NetworkTimeService> _networkTime{this};
    Ready<QuellonService> _quellon{this};
};

} // namespace Corvanne::Core
