// Questions about the classes that data can name. Members and enumerations answer through their tables
// (MemberTable.hpp, EnumTable.hpp).
#pragma once

#include "Engine/Scene/Component.hpp"

#include <string>
#include <typeinfo>
#include <vector>

namespace Corvanne::Utilities {

// The class's name without its namespaces, arguments of templates included.
template <class T>
std::string GetFormattedName()
{
    return TypeName(typeid(T));
}

namespace Detail {

std::vector<const ComponentType*> ComponentTypesWhere(bool (*fits)(const Component& sample));

} // namespace Detail

// Every component class that can be had as a T, in the order of their names, T itself included if it is one.
template <class T>
std::vector<const ComponentType*> GetAllImplementations()
{
    return Detail::ComponentTypesWhere(
        [](const Component& sample) { return dynamic_cast<const T*>(&sample) != nullptr; });
}

// The same without T itself.
template <class T>
std::vector<const ComponentType*> GetAllInheritedTypes()
{
    auto types = GetAllImplementations<T>();
    std::erase_if(types, [](auto type) { return *type->type == typeid(T); });
    return types;
}

} // namespace Corvanne::Utilities
