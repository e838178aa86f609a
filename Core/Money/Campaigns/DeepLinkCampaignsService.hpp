#pragma once

#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Engine/Observables/Property.hpp"

namespace Corvanne::Core {

// Knows the link that brought the player into the game. Campaigns hear of it when a session starts.
class DeepLinkCampaignsService final : public Service {
public:
    const Property<std::string>& DeepLink() const { return _deepLink; } // empty for none
    // For messages that carry a link.
    void OnDeepLinkActivated(std::string_view link);

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Property<std::string> _deepLink;
    Need<QuellonConfig> _config{this};
    After<ConfigService, RemoteConfigService> _after{this};
};

} // namespace Corvanne::Core
