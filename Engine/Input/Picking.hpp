#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne::Engine {

// Finds what a finger touches: canvas graphics from the last drawn to the first, then colliders of the world.
class Picking {
public:
    static Node* First(Vector2 screen);
    static std::vector<Node*> All(Vector2 screen);
    // A place of the screen as the camera that shows the node sees it; without a node, the main camera.
    static Vector3 ToWorld(Vector2 screen, const Node* shown);
};

} // namespace Corvanne::Engine
