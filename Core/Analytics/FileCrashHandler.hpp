#pragma once

#include "Core/Analytics/ICrashHandler.hpp"
#include "Engine/Object.hpp"
#include "Engine/SessionFile.hpp"

#include <map>
#include <string>

namespace Corvanne::Core {

// Writes failures to a file of this device, each with what the game was doing.
class FileCrashHandler final : public Object, public ICrashHandler {
public:
    void HandleException(std::exception_ptr failure, std::string_view log) override;
    void SetCustomKey(std::string_view key, std::string_view value) override;
    void HandleLog(std::string_view log) override;

private:
    SessionFile _file{"Crashes.log"};
    std::map<std::string, std::string, std::less<>> _keys;
};

} // namespace Corvanne::Core
