#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Utilities {

// Whether a value is a member of its enumeration: the compiler writes any other one as a number in brackets.
template <auto value>
consteval bool IsMember()
{
    return std::string_view(__PRETTY_FUNCTION__).find("value = (") == std::string_view::npos;
}

// Whether the table of an enumeration lists all of its members from 0 to 200, so that nobody can forget a new one.
template <ListedEnum E>
consteval bool ListsEveryMember()
{
    return []<int... number>(std::integer_sequence<int, number...>) {
        return ((!IsMember<static_cast<E>(number)>() || FindEnumEntry(static_cast<E>(number))) && ...);
    }(std::make_integer_sequence<int, 201>());
}

} // namespace Corvanne::Utilities
