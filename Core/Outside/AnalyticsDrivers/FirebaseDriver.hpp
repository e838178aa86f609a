/*
 * Declares the analytics driver for Firebase, with two public methods that send an event at once
 * besides those it overrides.
 */
#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"

namespace Corvanne::Core {

class ConfigService;
class FirebaseInitializer;
class UserConsent;
class UserInfo;
struct IFirebase;

class FirebaseDriver final : public AnalyticsDriver {
public:
    // These two are for revenue: nothing filters them or holds them back.
    using AnalyticsDriver::LogEvent;
    // Without the using line above, this overload would hide the base class's LogEvent from
    // callers of this class.
    void LogEvent(const std::string& name, const Utilities::NamedValues& params);
    void SendEventInternal(const std::string& name, const AnalyticsParams& params = {}) { SendEvent(name, params); }

    const AnalyticsDriverConfig& Config() const override { return _config->FirebaseDriverData; }
    void SetUserProperties(const Utilities::NamedValues& properties) override;
    std::string LogTag() const override { return "Firebase"; }

protected:
    Task<> InternalLoad() override;
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    Need<IFirebase> _firebase{this};
    Need<AnalyticsConfig> _config{this};
    // InternalLoad asks this for its state and logs an error unless it is Ready.
    Ready<FirebaseInitializer> _initializer{this};
    After<ConfigService, UserInfo, UserConsent*> _after{this}; // nothing leaves before the player's answer
};

} // namespace Corvanne::Core
