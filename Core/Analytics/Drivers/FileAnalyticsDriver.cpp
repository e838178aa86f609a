#include "Core/Analytics/Drivers/FileAnalyticsDriver.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

using Utilities::Json;

Task<> FileAnalyticsDriver::InternalLoad()
{
    SendEvent("session", {});
    return FinishedTask();
}

void FileAnalyticsDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    Json line{{"event", name}};
    for (auto& [key, value] : params)
        line["params"][key] = value;
    try {
        SentLog::Write("Analytics", line);
    } catch (const std::exception& failure) {
        if (State() != ServiceState::Ready)
            throw; // the start fails, and nothing is tried again
        LogWarning(failure.what());
    }
}

} // namespace Corvanne::Core
