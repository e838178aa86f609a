/*
 * Joins a failure's description and the latest value of each custom key, in key order, into one
 * log entry.
 */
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

} // namespace Corvanne::Core
