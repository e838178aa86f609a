/*
 * Makes a sample of every component type and keeps the types whose sample passes the test, in
 * their listed order.
 */
#include "SceneUtilities/TypeExtensions.hpp"

namespace Corvanne::Utilities {

std::vector<const ComponentType*> Detail::ComponentTypesWhere(bool (*fits)(const Component& sample))
{
    std::vector<const ComponentType*> found;
    for (auto type : ComponentType::All())
        if (fits(*type->make()))
            found.push_back(type);
    return found;
}

} // namespace Corvanne::Utilities
