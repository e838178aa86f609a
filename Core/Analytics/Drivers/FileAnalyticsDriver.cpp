/*
 * Writes events and user properties to the "Analytics" log as JSON objects. Both go through Write,
 * which also decides what a failure means.
 */
#include "Core/Analytics/Drivers/FileAnalyticsDriver.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

using Utilities::Json;

Task<> FileAnalyticsDriver::InternalLoad() { return FinishedTask(); }

void FileAnalyticsDriver::SetUserProperties(const Utilities::NamedValues& properties)
{
    Write("user_properties", Utilities::JsonWriter().Write(properties));
}

void FileAnalyticsDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    // This stays null when there are no params, and Write then leaves "params" out of the line.
    Json texts;
    for (auto& [key, value] : params)
        texts[key] = value;
    Write(name, std::move(texts));
}

void FileAnalyticsDriver::Write(const std::string& event, Json params)
{
    Json line{{"event", event}};
    if (!params.empty())
        line["params"] = std::move(params);
    try {
        SentLog::Write("Analytics", line);
    } catch (const std::exception& failure) {
        // Once the driver is ready, a failed write costs that one line and a warning.
        if (State() != ServiceState::Ready)
            throw; // the start fails, and nothing is tried again
        LogWarning(failure.what());
    }
}

} // namespace Corvanne::Core
