#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsConfig;
class CommonProfile;
class NetworkService;
class UserConsent;
class UserInfo;
struct IAppMetrica;

// Starts the outside service with the game's settings, once the player lets it have data.
class AppMetricaController final : public Service {
public:
    std::string LogTag() const override { return "AppMetrica"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    bool _isActivated = false;
    Need<IAppMetrica> _appMetrica{this};
    Need<AnalyticsConfig> _config{this};
    Need<CommonProfile> _profile{this};
    After<ConfigService, UserInfo, NetworkService, UserConsent> _after{this};
};

} // namespace Corvanne::Core
