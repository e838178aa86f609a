// How a failed comparison writes the values of this house. The compiler includes it in every test.
#pragma once

#include "Utilities/EnumTable.hpp"

#include <gtest/gtest.h>

namespace testing::internal {

// An enumeration, by its member's name. A PrintTo() would have to stand in every namespace that has enumerations.
template <class E>
    requires std::is_scoped_enum_v<E>
class UniversalPrinter<E> {
public:
    static void Print(E value, std::ostream* out)
    {
        static constexpr auto members = [] {
            if constexpr (Corvanne::Utilities::ListedEnum<E>)
                return Corvanne::Utilities::EnumMembers<E>();
            else
                return Corvanne::Utilities::Detail::Entries(Corvanne::Utilities::OwnNames<E>());
        }();
        for (auto& member : members)
            if (member.value == value)
                *out << member.name << ' ';
        *out << '(' << +std::to_underlying(value) << ')';
    }
};

// A Property, by its value.
template <class T>
concept IsProperty = requires(const T& property) {
    { property.Value() } -> std::same_as<const typename T::ValueType&>;
};
template <IsProperty P>
class UniversalPrinter<P> {
public:
    static void Print(const P& property, std::ostream* out) { UniversalPrint(property.Value(), out); }
};

// Dates, versions and the like, by their text.
template <class T>
    requires requires(const T& value) {
        { value.ToText() } -> std::same_as<std::string>;
    }
class UniversalPrinter<T> {
public:
    static void Print(const T& value, std::ostream* out) { *out << value.ToText(); }
};

} // namespace testing::internal
