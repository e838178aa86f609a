#pragma once

#include "Rules/GameplayTypes.hpp"

namespace Corvanne {
class Node;
}

namespace Corvanne::Pimbrel {

// What the views of a board have to know of the session that plays it and of the screen around it. The session binds
// one in the gameplay scene's container.
struct IBoardSession {
    virtual ~IBoardSession() = default;
    virtual Gameplay::ModesType CurrentMode() const = 0;
    // Which board of the order is played; the first is 1.
    virtual int CurrentSubLevel() const = 0;
    // The part of the HUD that the board may fill, and the counter to which bought plates fly. None while the HUD is
    // not on the screen.
    virtual Node* BoardRect() const = 0;
    virtual Node* FlexBoxTarget() const = 0;
};

} // namespace Corvanne::Pimbrel
