#pragma once

namespace Corvanne::Core {

enum class BattlePassItemState {
    NotOpened, // the stage is still ahead
    Opened
};

enum class BattlePassProductItemState {
    Unavailable,    // its stage is still ahead
    Available,      // can be taken
    Claimed,        // was taken
    Locked,         // wants premium, and its stage is still ahead
    LockedAvailable // wants only premium
};

} // namespace Corvanne::Core
