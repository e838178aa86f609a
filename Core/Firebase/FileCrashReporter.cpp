#include "Core/Firebase/FileCrashReporter.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Core {

void FileCrashReporter::ReportException(std::exception_ptr failure)
{
    auto text = Describe(failure);
    for (auto& [key, value] : _keys)
        text += "\n    " + key + ": " + value;
    LogLine(text);
}

void FileCrashReporter::LogLine(const std::string& line)
{
    try {
        _file.WriteLine(line);
    } catch (const std::exception& failure) {
        Log::Warning(failure.what());
    }
}

} // namespace Corvanne::Core
