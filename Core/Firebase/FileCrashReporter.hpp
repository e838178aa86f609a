#pragma once

#include "Core/Firebase/ICrashReporter.hpp"
#include "Engine/Object.hpp"
#include "Engine/SessionFile.hpp"

#include <map>

namespace Corvanne::Core {

// Writes failures to the file Logs/Crashes.log of the data folder, each with what the game was doing.
class FileCrashReporter final : public Object, public ICrashReporter {
public:
    void SetUserId(const std::string& id) override { SetCustomKey("user", id); }
    void SetCustomKey(const std::string& key, const std::string& value) override { _keys[key] = value; }
    void LogLine(const std::string& line) override { _file.WriteLine(line); }
    void ReportException(std::exception_ptr failure) override;

private:
    SessionFile _file{"Crashes.log"};
    std::map<std::string, std::string> _keys;
};

} // namespace Corvanne::Core
