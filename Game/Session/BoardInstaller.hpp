#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

// Binds everything that makes a board: the components of the gameplay scene, the views, the player's hand, and what
// shows the steps of the game. The session binds what these ask for: MergesGame, MergesConfig, IconsConfig,
// IBoardSession, IMergesSession, IPlates, and the camera "SystemCameraId" with the node "SafeAreaRoot" of its canvas.
class BoardInstaller {
public:
    static void Install(Container& container, Node& scene);
};

} // namespace Corvanne::Pimbrel
