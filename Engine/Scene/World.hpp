#pragma once

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Scene/Node.hpp"

#include <memory>
#include <string_view>
#include <vector>

namespace Corvanne {

// Everything that stands at the top of the tree: the loaded scenes and what was put beside them. It calls the
// components' hooks at their points of the frame and frees what was destroyed.
class World {
public:
    static const std::vector<std::shared_ptr<Node>>& Roots();
    // Puts a node at the top of the world, where it comes alive.
    static Node& Add(std::shared_ptr<Node> root);
    // The first active node of that name anywhere, in tree order; a component's class name finds its node too.
    static Node* FindActive(std::string_view name);
    template <class T>
    static T* FindComponent(bool inactiveToo = false)
    {
        for (auto& root : Roots())
            if (auto found = root->GetInChildren<T>(inactiveToo))
                return found;
        return nullptr;
    }

    // Subscribes to the frame loop; the application does it once.
    static void Start();
    // Destroys everything at once.
    static void Clear();

private:
    friend class Node;
    static void Register(Component& component);
    static void DropLater(std::shared_ptr<Object> object);
    static void RunStarts();
    static void RunUpdates(bool late);
    static void FreeDestroyed();
};

} // namespace Corvanne
