#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne {

// Finds what a finger touches: graphics of canvases and colliders of the world, in the order in which they are seen. So
// the screens and buttons of a canvas come before the board, unless the canvas lies behind it.
class Picking {
public:
    static Node* First(Vector2 screen);
    // Front to back.
    static std::vector<Node*> All(Vector2 screen);
    // A place of the screen as the camera that shows the node sees it; without a node, the main camera.
    static Vector3 ToWorld(Vector2 screen, const Node* shown);
};

} // namespace Corvanne
