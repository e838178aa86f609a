#pragma once

#include <exception>
#include <string>

namespace Corvanne::Core {

// The outside service that collects failures of players' games.
struct ICrashReporter {
    virtual void SetUserId(const std::string& id) = 0;
    // Goes along with every later report.
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void LogLine(const std::string& line) = 0;
    // A failure that the game lived through.
    virtual void ReportException(std::exception_ptr failure) = 0;
    virtual ~ICrashReporter() = default;
};

} // namespace Corvanne::Core
