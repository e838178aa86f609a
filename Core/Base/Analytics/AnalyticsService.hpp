#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"
#include "Core/Base/Analytics/AnalyticsEvent.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Utilities/EnumExtensions.hpp"

#include <map>
#include <typeindex>

namespace Corvanne::Core {

class ConfigService;
class AnalyticsProfile;
class CommonProfile;
class UserInfo;

// Knows something of the player that back ends may know, too.
class AnalyticsProperties {
public:
    virtual Utilities::NamedValues GetUserProperties() const { return {}; }
    virtual ~AnalyticsProperties() = default;
};

// Where every part of the game reports what happens. It hands events on to all back ends, except those that were sent
// before and must not be repeated, and those that the configuration excludes.
class AnalyticsService final : public Service {
public:
    void LogEvent(AnalyticsEvent&& event);
    // Each back end gets those of its own list, once it is up.
    void LogUserProperties(const Utilities::NamedValues& properties);
    void LogUserProperties(const AnalyticsProperties& source) { LogUserProperties(source.GetUserProperties()); }

    // From now on every event of exactly this class carries the value, instead of its own where it has one.
    template <class TEvent>
    void UpdateParams(std::string_view name, std::string value)
    {
        _customParams[typeid(TEvent)].Set(name, std::move(value));
    }
    template <class TEvent>
    void UpdateParams(std::string_view name, int value)
    {
        UpdateParams<TEvent>(name, std::to_string(value));
    }
    template <class TEvent, Utilities::ListedEnum E>
    void UpdateParams(std::string_view name, E value)
    {
        UpdateParams<TEvent>(name, Utilities::EnumExtensions::ToMemberNameSlow(value));
    }
    template <class TEvent>
    void RemoveParams(std::string_view name)
    {
        if (auto params = _customParams.find(typeid(TEvent)); params != _customParams.end())
            params->second.Remove(name);
    }

    std::string LogTag() const override { return "Analytics"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    bool IsRepeated(const AnalyticsEvent& event);
    Task<> SetUserProperties(std::shared_ptr<AnalyticsDriver> driver, Utilities::NamedValues properties);

    std::map<std::type_index, AnalyticsParams> _customParams;
    Ready<UserInfo> _userInfo{this};
    Need<All<AnalyticsDriver>> _drivers{this};
    Need<AnalyticsConfig> _config{this};
    Ready<AnalyticsProfile> _analyticsProfile{this};
    Ready<CommonProfile> _commonProfile{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
