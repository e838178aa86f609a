/*
 * Declares the analytics driver for AppMetrica, whose settings come from the analytics config and
 * whose reports go through IAppMetrica.
 */
#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"

namespace Corvanne::Core {

class AppMetricaController;
class CommonProfile;
class ConfigService;
class UserInfo;
struct IAppMetrica;

class AppMetricaDriver final : public AnalyticsDriver {
public:
    const AnalyticsDriverConfig& Config() const override { return _config->AppMetricaDriverData; }
    void SetUserProperties(const Utilities::NamedValues& properties) override;
    std::string LogTag() const override { return "AppMetrica"; }

protected:
    Task<> InternalLoad() override;
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    Need<IAppMetrica> _appMetrica{this};
    Need<AnalyticsConfig> _config{this};
    Need<CommonProfile> _profile{this};
    // InternalLoad already reads the id from here.
    Ready<UserInfo> _userInfo{this};
    // The controller calls Activate, so the driver waits for it before it reports anything.
    After<AppMetricaController, ConfigService> _after{this};
};

} // namespace Corvanne::Core
