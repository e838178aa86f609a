/*
 * Marks the SDK's messages and passes them to the engine's log. Infos and warnings exist only in
 * builds with ORBISK_VERBOSE_LOGGING and also obey _isLoggingEnabled; errors and exceptions depend
 * on neither.
 */
#include "CampaignSdk/Utils/OrbiskLogger.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

namespace {

// The frame is known on the main thread only.
void Write(LogKind kind, char letter, std::string_view message)
{
    // A message "x" in frame 12 reads "[Orbisk][L][12]: x" on the main thread and "[Orbisk][L]: x"
    // on another.
    Corvanne::Log::Write(kind, MainThread::IsCurrent()
                                   ? fmt::format("[Orbisk][{}][{}]: {}", letter, Time::FrameCount(), message)
                                   : fmt::format("[Orbisk][{}]: {}", letter, message));
}

} // namespace

// Every tag gets the same logger, made at the first call, so a change to it reaches all callers.
OrbiskLogger& OrbiskLogger::Get(std::string_view)
{
    static OrbiskLogger logger;
    return logger;
}

void OrbiskLogger::DisableTag(std::string_view tag)
{
    if (auto found = _enabledTags.find(tag); found != _enabledTags.end())
        _enabledTags.erase(found);
}

// Without the macro the body is empty, and maybe_unused keeps the compiler quiet about the
// parameters. Callers still build the message either way.
void OrbiskLogger::LogIf([[maybe_unused]] bool condition, [[maybe_unused]] std::string_view message) const
{
#ifdef ORBISK_VERBOSE_LOGGING
    if (condition && _isLoggingEnabled)
        Write(LogKind::Info, 'L', message);
#endif
}

void OrbiskLogger::LogWarning([[maybe_unused]] std::string_view message) const
{
#ifdef ORBISK_VERBOSE_LOGGING
    if (_isLoggingEnabled)
        Write(LogKind::Warning, 'W', message);
#endif
}

void OrbiskLogger::LogError(std::string_view message) const { Write(LogKind::Error, 'E', message); }

void OrbiskLogger::LogException(std::exception_ptr failure) const { Corvanne::Log::Exception(failure, "[Orbisk]"); }

} // namespace Corvanne::Orbisk
