#pragma once

#include "Core/Analytics/AnalyticsDriver.hpp"

namespace Corvanne::Core {

class ConfigService;
class UserInfo;

// Writes events to a file of this device, one JSON object a line.
class FileAnalyticsDriver final : public AnalyticsDriver {
public:
    const AnalyticsDriverConfig& Config() const override { return _config->QuellonDriverData; }
    void SetUserProperties(const Utilities::NamedValues& properties) override;

protected:
    Task<> InternalLoad() override;
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    void Write(const std::string& event, Utilities::Json params);

    Need<AnalyticsConfig> _config{this};
    After<ConfigService, UserInfo> _after{this};
};

} // namespace Corvanne::Core
