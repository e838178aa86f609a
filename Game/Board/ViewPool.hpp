#pragma once

#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// Ready-made copies of one template, so that nothing has to be built while the player plays. An empty pool makes
// another copy; a full one destroys what comes back.
class ViewPool {
public:
    // Idle copies stand under the group, which has to be inactive.
    ViewPool(std::string templatePath, Node& group, Container& container, std::size_t maxIdle = 20);
    ViewPool(const ViewPool&) = delete;

    // Makes sure of so many idle copies.
    void Reserve(std::size_t size);
    std::size_t IdleCount() const { return _idle.size(); }

    // A copy at that place of the world, not yet initialized.
    Node& Take(Node& parent, Vector3 position);
    // Every handle to the copy becomes empty. A BoardItem does this in its own Return.
    void Return(Node& node);

private:
    Node& Make();

    std::string _templatePath;
    Node& _group;
    Container& _container;
    std::size_t _maxIdle;
    std::vector<Node*> _idle;
};

} // namespace Corvanne::Pimbrel
