#include "Core/Analytics/Drivers/FileAnalyticsDriver.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Utilities::Json;

std::vector<RequireService> FileAnalyticsDriver::Requirements() const
{
    auto needs = AnalyticsDriver::Requirements();
    needs.push_back(Requires<ConfigService>());
    return needs;
}

Engine::Task<> FileAnalyticsDriver::InternalLoad()
{
    SendEvent("session", {});
    return Engine::FinishedTask();
}

void FileAnalyticsDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    Json line{{"time", Engine::Time::SinceStart()}, {"event", name}};
    for (auto& [key, value] : params)
        line["params"][key] = value;
    try {
        _file.WriteLine(Utilities::JsonText(line));
    } catch (const std::exception& failure) {
        if (State() != ServiceState::Ready)
            throw; // the start fails, and nothing is tried again
        LogWarning(failure.what());
    }
}

} // namespace Corvanne::Core
