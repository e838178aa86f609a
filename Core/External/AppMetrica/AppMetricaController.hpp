#pragma once

#include "Core/App/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsConfig;
class NetworkService;
class UserInfo;
struct IAppMetrica;

// Starts the outside service with the game's settings.
class AppMetricaController final : public Service {
public:
    std::string LogTag() const override { return "AppMetrica"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<IAppMetrica> _appMetrica{this};
    Need<AnalyticsConfig> _config{this};
    After<ConfigService, UserInfo, NetworkService> _after{this};
};

} // namespace Corvanne::Core
