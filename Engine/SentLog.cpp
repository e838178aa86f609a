#include "Engine/SentLog.hpp"

#include "Engine/LogFile.hpp"
#include "Engine/Time.hpp"
#include "Utilities/DateTime.hpp"

#include <memory>

namespace Corvanne {

namespace {

// To the hundredth of a second, which is enough to follow what a player did.
std::string TimeText()
{
    constexpr auto hundredth = Utilities::TimeSpan::TicksPerSecond / 100;
    auto ticks = Utilities::DateTime(Time::UtcNow()).Ticks();
    return Utilities::DateTime(ticks / hundredth * hundredth).ToText();
}

LogFile& File()
{
    // Tests change the data folder, which begins a new run.
    static std::unique_ptr<LogFile> file;
    static std::filesystem::path path;
    if (auto present = LogFile("Analytics.jsonl").Path(); !file || path != present) {
        file = std::make_unique<LogFile>("Analytics.jsonl");
        path = present;
    }
    return *file;
}

} // namespace

std::string SentLog::Lines() { return File().Lines(); }

void SentLog::Write(std::string_view service, const Utilities::Json& details)
{
    Utilities::Json line{{"at", TimeText()}, {"to", service}};
    line.update(details);
    File().WriteLine(Utilities::JsonText(line));
}

void SentLog::WriteEvent(std::string_view service, const std::string& name, const Utilities::NamedValues& params)
{
    Utilities::Json line{{"event", name}};
    if (!params.IsEmpty())
        line["params"] = Utilities::JsonWriter().Write(params);
    Write(service, line);
}

} // namespace Corvanne
