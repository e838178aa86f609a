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
    // The idle copies stand under the group.
    ViewPool(std::string templatePath, Node& group, int initialSize, int maxIdle, Container& container);
    ViewPool(const ViewPool&) = delete;

    // An active copy at the place; old handles to it are empty. Its Return brings it back.
    BoardItem& Take(Node& parent, Vector3 worldPosition);
    void Return(BoardItem& item);
    int IdleCount() const { return static_cast<int>(_idle.size()); }

private:
    BoardItem& Make();

    std::string _templatePath;
    Handle<Node> _group;
    std::size_t _maxIdle;
    Container& _container;
    std::vector<BoardItem*> _idle;
};

} // namespace Corvanne::Pimbrel
