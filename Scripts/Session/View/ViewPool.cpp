/*
 * Lends out copies of one template and takes them back. Take builds a copy only when none is idle,
 * and Return destroys one only when enough are.
 */
#include "Scripts/Session/View/ViewPool.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Scripts/Session/View/BoardItem.hpp"

namespace Corvanne::Pimbrel {

ViewPool::ViewPool(std::string templatePath, Node& group, Container& container)
    : _templatePath(std::move(templatePath)), _group(group), _container(container)
{
}

void ViewPool::Reserve(std::size_t size)
{
    // The limit never falls: Reserve(30) lifts it from 20 to 30, and a later Reserve(5) leaves it
    // there.
    _maxIdle = std::max(_maxIdle, size);
    while (_idle.size() < size)
        _idle.push_back(&Make());
}

BoardItem& ViewPool::Make()
{
    auto& item = Templates::Spawn(_templatePath, &_group, &_container).Require<BoardItem>();
    // The item keeps this address, so the pool has to outlive its items.
    item._pool = this;
    return item;
}

BoardItem& ViewPool::Take(Node& parent, Vector3 position)
{
    if (_idle.empty())
        _idle.push_back(&Make());
    auto& item = *_idle.back();
    _idle.pop_back();
    auto& node = item.GetNode();
    // The last use may have left the copy scaled or turned.
    node.SetLocalScale({1, 1});
    node.SetLocalRotation(0);
    node.SetActive(true); // a package may have swallowed it
    node.SetParent(&parent, false);
    node.SetWorldPosition(position);
    return item;
}

void ViewPool::Return(BoardItem& item)
{
    auto& node = item.GetNode();
    if (_idle.size() >= _maxIdle)
        return node.Destroy();
    node.SetParent(&_group, false);
    node.Recycle();
    _idle.push_back(&item);
}

} // namespace Corvanne::Pimbrel
