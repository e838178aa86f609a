#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

// Keeps the game from going on with a nearly full disk.
struct IDiskSpaceAlert {
    // Finishes when there is enough room, at once if there is.
    virtual Task<> ShowMemoryAlertIfNeed(bool fromRetry = false) = 0;
    virtual ~IDiskSpaceAlert() = default;
};

} // namespace Corvanne::Core
