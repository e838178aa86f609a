#pragma once

#include "Core/Base/Analytics/AnalyticsConfig.hpp"
#include "Core/Base/Analytics/AnalyticsEvent.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Utilities/NamedValues.hpp"

namespace Corvanne::Core {

struct ILoadingView;

// The base of every analytics back end. It drops what the configuration keeps from the back end, and holds events back
// while that starts, so that they arrive in the order in which they happened.
class AnalyticsDriver : public Service {
public:
    void LogEvent(const AnalyticsEvent& event);
    virtual const AnalyticsDriverConfig& Config() const = 0;
    // Gets only the properties that the configuration names.
    virtual void SetUserProperties(const Utilities::NamedValues& properties) = 0;
    bool EnableVerboseLogging() const override { return Config().VerboseLogging; }

protected:
    // Finishes when the back end takes events; throws when it can't start.
    virtual Task<> InternalLoad() = 0;
    virtual void SendEvent(const std::string& name, const AnalyticsParams& params) = 0;

    // A driver adds its own needs to these.
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Send(const std::string& name, const AnalyticsParams& params);

    struct HeldBack {
        std::string name;
        AnalyticsParams params;
    };
    std::vector<HeldBack> _eventsQueue;
    After<ILoadingView> _after{this};
};

} // namespace Corvanne::Core
