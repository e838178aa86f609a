/*
 * Lends out copies of a template and takes them back. Take uses the copy returned last and builds
 * one only when none is idle, while Return keeps a copy until the limit is reached.
 */
#include "Game/Board/ViewPool.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Game/Board/BoardItem.hpp"

namespace Corvanne::Pimbrel {

ViewPool::ViewPool(std::string templatePath, Node& group, Container& container, std::size_t maxIdle)
    : _templatePath(std::move(templatePath)), _group(group), _container(container), _maxIdle(maxIdle)
{
}

void ViewPool::Reserve(std::size_t size)
{
    // The limit rises with the reserve; with a limit of 20 and a reserve of 30, ten copies would
    // otherwise be destroyed on their return.
    _maxIdle = std::max(_maxIdle, size);
    while (_idle.size() < size)
        _idle.push_back(&Make());
}

Node& ViewPool::Make()
{
    auto& node = Templates::Spawn(_templatePath, &_group, &_container);
    // The item learns its pool here, once for all its later trips.
    if (auto item = node.Get<BoardItem>())
        item->_pool = this;
    return node;
}

Node& ViewPool::Take(Node& parent, Vector3 position)
{
    if (_idle.empty())
        _idle.push_back(&Make());
    auto& node = *_idle.back();
    _idle.pop_back();
    node.SetLocalScale({1, 1});
    node.SetLocalRotation(0);
    node.SetActive(true); // a package may have swallowed it
    node.SetParent(&parent, false);
    node.SetWorldPosition(position);
    return node;
}

void ViewPool::Return(Node& node)
{
    if (_idle.size() >= _maxIdle)
        return node.Destroy();
    node.SetParent(&_group, false);
    node.Recycle();
    _idle.push_back(&node);
}

} // namespace Corvanne::Pimbrel
