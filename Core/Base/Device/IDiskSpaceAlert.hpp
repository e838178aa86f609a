#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

// Keeps the game from going on with a nearly full disk, and the player from playing for nothing.
struct IDiskSpaceAlert {
    // Finishes when there is enough room, at once if there is.
    virtual Task<> ShowMemoryAlertIfNeed(bool fromRetry = false) = 0;
    // Once a run, if the profile can't be written though there is room: the folder may be read-only, or the player's
    // share of the disk used up. The game goes on all the same.
    virtual Task<> TellIfNothingIsSaved() = 0;
    virtual ~IDiskSpaceAlert() = default;
};

} // namespace Corvanne::Core
