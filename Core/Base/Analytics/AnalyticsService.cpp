/*
 * Takes an event through custom parameters, the check for repeats and the exclusion list, and then
 * hands it to the drivers. User properties take another path: those that a driver lists are picked
 * out at once, and a detached task delivers them after that driver has left its initializing
 * state.
 */
#include "Core/Base/Analytics/AnalyticsService.hpp"

#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

// Without the profile, events that were sent before would be sent again.
Task<> AnalyticsService::InitializeAsync(std::stop_token)
{
    auto session = _userInfo->Session();
    if (session && *session == 1) {
        _commonProfile->AdjustSupportNewEvents = true;
        LogEvent(FirstOpenEvent());
    }
    return FinishedTask();
}

void AnalyticsService::LogEvent(AnalyticsEvent&& event)
{
    // typeid looks at the object itself, so the key is the event's most derived class.
    if (auto custom = _customParams.find(typeid(event)); custom != _customParams.end())
        for (auto& [name, value] : custom->second)
            event.AddParam(name, value);
    if (IsRepeated(event) || _config->ExclusionEvents.contains(event.Name()))
        return;
    LogIf(_config->EnableLogging, event.ToText());
    for (auto driver : _drivers)
        driver->LogEvent(event);
}

bool AnalyticsService::IsRepeated(const AnalyticsEvent& event)
{
    if (!event.IsUnique())
        return false;
    // The insertion finds out and records in one step whether the name is new, so the profile is
    // saved only the first time.
    if (!_analyticsProfile->CompletedUniqueEvents.insert(event.Name()).second)
        return true;
    _analyticsProfile->Save();
    return false;
}

void AnalyticsService::LogUserProperties(const Utilities::NamedValues& properties)
{
    for (auto driver : _drivers) {
        Utilities::NamedValues wanted;
        for (auto& [name, value] : properties)
            if (auto& names = driver->Config().Properties; std::ranges::find(names, name) != names.end())
                wanted.Set(name, value);
        // The task outlives this call, so it gets a shared pointer and its own values.
        if (!wanted.IsEmpty())
            Detach(SetUserProperties(Share(*driver), std::move(wanted)));
    }
}

Task<> AnalyticsService::SetUserProperties(std::shared_ptr<AnalyticsDriver> driver, Utilities::NamedValues properties)
{
    if (IsDisabled(State()))
        co_return;
    while (IsInitializing(driver->State()))
        co_await NextFrame();
    driver->SetUserProperties(properties);
}

} // namespace Corvanne::Core
