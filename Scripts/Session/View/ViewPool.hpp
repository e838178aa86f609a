#pragma once

#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

using namespace Engine;

class BoardItem;

// Ready-made copies of one template, so that nothing has to be built while the player plays. An empty pool makes
// another copy; a full one destroys what comes back.
class ViewPool {
public:
    // Idle copies stand under the group, which has to be inactive.
    ViewPool(std::string templatePath, Node& group, Container& container);
    ViewPool(const ViewPool&) = delete;

    // Makes sure of so many idle copies.
    void Reserve(std::size_t size);
    std::size_t IdleCount() const { return _idle.size(); }

    // A copy at that place of the world, not yet initialized. BoardItem::Return brings it back.
    BoardItem& Take(Node& parent, Vector3 position);
    // For BoardItem.
    void Return(BoardItem& item);

private:
    BoardItem& Make();

    std::string _templatePath;
    Node& _group;
    Container& _container;
    std::size_t _maxIdle = 20;
    std::vector<BoardItem*> _idle;
};

} // namespace Corvanne::Pimbrel
