/*
 * Filters events and passes them to a concrete back end. LogEvent drops or trims an event, then
 * sends it at once when the service is ready and queues it otherwise. InitializeAsync waits for
 * the back end to load and then replays the queue, whose entries have already been through the
 * filter.
 */
#include "Core/Base/Analytics/AnalyticsDriver.hpp"

#include "Core/Base/Modules/ILoadingView.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

void AnalyticsDriver::LogEvent(const AnalyticsEvent& event)
{
    if (!Config().Enabled || State() == ServiceState::Failed)
        return;
    auto filter = Config().Filter(event.Name());
    if (filter && filter->FullyDisabled)
        return;
    auto params = event.Params();
    if (filter)
        for (auto& name : filter->DisabledParams)
            params.Remove(name);
    if (State() == ServiceState::Ready)
        Send(event.Name(), params);
    else
        _eventsQueue.push_back({event.Name(), std::move(params)});
}

void AnalyticsDriver::Send(const std::string& name, const AnalyticsParams& params)
{
    if (EnableVerboseLogging())
        VerboseLog(name + "\n" + params.ToText());
    SendEvent(name, params);
}

Task<> AnalyticsDriver::InitializeAsync(std::stop_token)
{
    if (!Config().Enabled)
        co_return;
    try {
        co_await InternalLoad();
        for (std::size_t i = 0; i < _eventsQueue.size(); ++i) { // sending may log another event
            // A copy rather than a reference: an event logged during Send can grow the vector and
            // move its elements.
            auto event = _eventsQueue[i];
            Send(event.name, event.params);
        }
    } catch (...) {
        LogError(
            fmt::format("Analytics failed to load. Skip all delayed events. Total count is: {}", _eventsQueue.size()));
        _eventsQueue.clear();
        throw;
    }
    _eventsQueue.clear();
}

} // namespace Corvanne::Core
