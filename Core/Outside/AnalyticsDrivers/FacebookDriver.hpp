#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"

namespace Corvanne::Core {

class CommonProfile;
class ConfigService;
class FacebookInstaller;
class UserConsent;
struct IFacebook;

// Gets events only; nothing is told of the player.
class FacebookDriver final : public AnalyticsDriver {
public:
    const AnalyticsDriverConfig& Config() const override { return _config->FacebookDriverData; }
    void SetUserProperties(const Utilities::NamedValues&) override {}
    std::string LogTag() const override { return "Facebook"; }

protected:
    // Throws std::runtime_error if the SDK didn't start.
    Task<> InternalLoad() override;
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    Need<IFacebook> _facebook{this};
    Need<AnalyticsConfig> _config{this};
    Need<CommonProfile> _profile{this};
    After<UserConsent, ConfigService, FacebookInstaller> _after{this};
};

} // namespace Corvanne::Core
