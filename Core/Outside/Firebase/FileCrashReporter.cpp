/*
 * Writes log lines with the UTC time in front, and failures as one such entry.
 */
#include "Core/Outside/Firebase/FileCrashReporter.hpp"

#include "Engine/Log.hpp"
#include "Engine/Time.hpp"
#include "Utilities/DateTime.hpp"

namespace Corvanne::Core {

void FileCrashReporter::LogLine(const std::string& line)
{
    _file.WriteLine(Utilities::DateTime(Time::UtcNow()).ToText() + " " + line);
}

void FileCrashReporter::ReportException(std::exception_ptr failure)
{
    auto text = Describe(failure);
    // The keys are added as they stand now, one indented line each.
    for (auto& [key, value] : _keys)
        text += "\n    " + key + ": " + value;
    LogLine(text);
}

} // namespace Corvanne::Core
