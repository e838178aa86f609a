#pragma once

#include "Core/Outside/Firebase/ICrashReporter.hpp"
#include "Engine/LogFile.hpp"
#include "Engine/Object.hpp"

#include <map>

namespace Corvanne::Core {

// Writes failures to the file Logs/Crashes.log of the data folder, each with its time and what the game was doing.
class FileCrashReporter final : public Object, public ICrashReporter {
public:
    void SetUserId(const std::string& id) override { SetCustomKey("user", id); }
    void SetCustomKey(const std::string& key, const std::string& value) override { _keys[key] = value; }
    void LogLine(const std::string& line) override;
    void ReportException(std::exception_ptr failure) override;

private:
    LogFile _file{"Crashes.log"};
    std::map<std::string, std::string> _keys;
};

} // namespace Corvanne::Core
