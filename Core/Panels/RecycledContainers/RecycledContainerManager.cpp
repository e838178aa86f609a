/*
 * Maps names to pools that it owns, and passes row creation on to the pool of the given name.
 */
#include "Core/Panels/RecycledContainers/RecycledContainerManager.hpp"

namespace Corvanne::Core {

void RecycledContainerManager::Add(Node& container, const std::string& id)
{
    // The first node to claim a name keeps it; a later Add with the same name leaves the pool and
    // its rows as they are.
    if (!_containers.contains(id))
        _containers.emplace(id, std::make_unique<RecycledContainer>(container));
}

void RecycledContainerManager::Remove(const std::string& id)
{
    // The pool leaves the map before its rows are destroyed, so Get no longer finds it meanwhile.
    // It is deleted when this statement ends.
    if (auto known = _containers.extract(id))
        known.mapped()->Release();
}

void RecycledContainerManager::CreateCellViews(const std::string& id, const std::string& templatePath, int count,
                                               Container* injector)
{
    if (auto container = Get(id))
        container->CreateCellViews(templatePath, count, injector);
}

RecycledContainer* RecycledContainerManager::Get(const std::string& id) const
{
    auto known = _containers.find(id);
    return known == _containers.end() ? nullptr : known->second.get();
}

} // namespace Corvanne::Core
