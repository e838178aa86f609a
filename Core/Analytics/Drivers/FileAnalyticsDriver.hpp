#pragma once

#include "Core/Analytics/AnalyticsDriver.hpp"
#include "Core/Analytics/SessionFile.hpp"

namespace Corvanne::Core {

// Writes events to a file of this device, one JSON object a line.
class FileAnalyticsDriver final : public AnalyticsDriver {
public:
    void Construct(AnalyticsConfig& config) { _config = &config; }
    const AnalyticsDriverConfig& Config() const override { return _config->QuellonDriverData; }
    void SetUserProperties(const AnalyticsParams& properties) override { SendEvent("user_properties", properties); }

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InternalLoad() override;
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    AnalyticsConfig* _config = nullptr;
    SessionFile _file{"Analytics.jsonl"};
};

} // namespace Corvanne::Core
