#include "Engine/SentLog.hpp"

#include "Engine/SessionFile.hpp"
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

} // namespace

void SentLog::Write(std::string_view service, const Utilities::Json& details)
{
    // Tests change the data folder, which begins a new run.
    static std::unique_ptr<SessionFile> file;
    static std::filesystem::path path;
    if (auto present = SessionFile("Analytics.jsonl").Path(); !file || path != present) {
        file = std::make_unique<SessionFile>("Analytics.jsonl");
        path = present;
    }
    Utilities::Json line{{"at", TimeText()}, {"to", service}};
    line.update(details);
    file->WriteLine(Utilities::JsonText(line));
}

void SentLog::WriteEvent(std::string_view service, const std::string& name, const Utilities::NamedValues& params)
{
    Utilities::Json line{{"event", name}};
    if (!params.IsEmpty())
        line["params"] = Utilities::JsonWriter().Write(params);
    Write(service, line);
}

} // namespace Corvanne
