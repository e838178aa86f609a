/*
 * Joins the log text, the failure and the custom keys into one entry for the crash file; the
 * engine log gets it before the keys are added.
 */
#include "Core/Analytics/FileCrashHandler.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Core {

void FileCrashHandler::HandleException(std::exception_ptr failure, std::string_view log)
{
    std::string text(log);
    text += (log.empty() ? "" : ": ") + Describe(failure);
    Log::Write(LogKind::Exception, text);
    for (auto& [key, value] : _keys)
        text += "\n    " + key + ": " + value;
    HandleLog(text);
}

void FileCrashHandler::SetCustomKey(std::string_view key, std::string_view value)
{
    _keys.insert_or_assign(std::string(key), value);
}

void FileCrashHandler::HandleLog(std::string_view log)
{
    // A failed write ends as a warning, so reporting one failure does not throw another.
    try {
        _file.WriteLine(log);
    } catch (const std::exception& failure) {
        Log::Warning(failure.what());
    }
}

} // namespace Corvanne::Core
