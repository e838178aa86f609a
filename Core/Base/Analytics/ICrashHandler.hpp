#pragma once

#include <exception>
#include <string_view>

namespace Corvanne::Core {

// Where failures go that somebody should look at after the player's session. It is optional: ask for a pointer.
struct ICrashHandler {
    // A failure that the game lived through; the text may be empty.
    virtual void HandleException(std::exception_ptr failure, std::string_view log) = 0;
    // A text that later reports carry along, such as the module that was played.
    virtual void SetCustomKey(std::string_view key, std::string_view value) = 0;
    virtual void HandleLog(std::string_view log) = 0;
    virtual ~ICrashHandler() = default;
};

} // namespace Corvanne::Core
