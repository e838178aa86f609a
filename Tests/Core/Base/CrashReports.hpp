/*
 * Stands in for a crash reporter in tests: failures and custom keys are kept in public members to
 * be compared afterwards, while plain log lines are dropped.
 */
#pragma once

#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Log.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

// Remembers what a crash reporter would hear.
struct CrashReports final : Object, ICrashHandler {
    std::vector<std::string> texts; // "what was added/the failure"
    std::map<std::string, std::string, std::less<>> keys;

    void HandleException(std::exception_ptr failure, std::string_view log) override
    {
        // The slash follows even an empty log, giving "/the failure".
        texts.push_back(std::string(log) + "/" + Describe(failure));
    }
    // A key set again keeps its last value.
    void SetCustomKey(std::string_view key, std::string_view value) override { keys[std::string(key)] = value; }
    void HandleLog(std::string_view) override {}
};

} // namespace Corvanne::Core
