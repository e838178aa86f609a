#pragma once

#include "Engine/Flows/Task.hpp"

#include <functional>
#include <stop_token>

namespace Corvanne::Core {

// How a call ended that may bring another program to the front.
enum class RestoreType {
    Unsupported, // not on a phone: nobody can tell
    Foreground,  // it took over
    Timer        // nothing has happened
};

struct ApplicationHelper {
    // Half a second is enough for a phone to bring up the other program. One that only takes the focus counts too.
    static Task<RestoreType> CallAndWaitForApplicationRestore(std::function<void()> action, std::stop_token token = {});
};

} // namespace Corvanne::Core
