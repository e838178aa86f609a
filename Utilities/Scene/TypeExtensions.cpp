/*
 * Makes a sample of each registered component type and returns the types whose sample passes the
 * test, in registry order.
 */
#include "Utilities/Scene/TypeExtensions.hpp"

namespace Corvanne::Utilities {

std::vector<const Engine::ComponentType*> Detail::ComponentTypesWhere(bool (*fits)(const Engine::Component& sample))
{
    std::vector<const Engine::ComponentType*> found;
    for (auto type : Engine::ComponentType::All())
        if (fits(*type->make()))
            found.push_back(type);
    return found;
}

} // namespace Corvanne::Utilities
