// Tells which member a class's table has forgotten. Included by Json.hpp.
#pragma once

#include "Utilities/JsonValues.hpp"

namespace Corvanne::Utilities {

namespace Detail {

// Whether somebody could want to keep it: a value, unlike what only links or signals. A plain struct without a table is
// one: its table has yet to be written.
template <class T>
consteval bool IsValue()
{
    if constexpr (HasJsonValue<T> || Described<T> || std::is_arithmetic_v<T> || std::is_enum_v<T> ||
                  std::is_same_v<T, std::string> || std::is_same_v<T, Json>)
        return true;
    else if constexpr (IsVector<T> || IsArray<T> || IsSet<T> || IsOptional<T>)
        return IsValue<typename T::value_type>();
    else if constexpr (IsMap<T>)
        return IsValue<typename T::mapped_type>();
    else if constexpr (IsPair<T>)
        return IsValue<typename T::first_type>() && IsValue<typename T::second_type>();
    else if constexpr (std::is_array_v<T>)
        return IsValue<std::remove_extent_t<T>>();
    else if constexpr (IsPointer<T>)
        return !std::is_const_v<typename T::element_type> && Described<typename T::element_type>;
    else
        return std::is_class_v<T> && std::is_aggregate_v<T>;
}

// Hears of every member of an object, those of its bases included, as the compiler would print them.
class MemberCheck {
public:
    MemberCheck(const MemberTable& table, const void* object) : _table(table), _object(object) {}

    void operator()(const char*, const char* type)
    {
        if (_class.empty())
            _class = type;
    }
    // A plain struct begins; its own members follow, further indented.
    void operator()(const char*, const char* indent, const char*, const char* name)
    {
        if (!IsInside(indent))
            _outer = name, _outerIndent = indent;
    }
    template <class T>
    void operator()(const char*, const char* indent, const char*, const char* name, T&& member)
    {
        // A member that is a class comes as its address.
        if constexpr (std::is_lvalue_reference_v<T>)
            Check(&member, indent, name, IsValue<std::remove_cvref_t<T>>());
        else if constexpr (std::is_pointer_v<T>)
            Check(member, indent, name, IsValue<std::remove_cv_t<std::remove_pointer_t<T>>>());
    }
    template <class... Rest>
    void operator()(const char*, Rest&&...)
    {
    }

private:
    bool IsInside(std::string_view indent) const { return !_outer.empty() && indent.size() > _outerIndent.size(); }
    void Check(const void* member, std::string_view indent, std::string_view name, bool isValue);

    const MemberTable& _table;
    const void* _object;
    std::string_view _class, _outer, _outerIndent;
};

} // namespace Detail

template <class T>
__attribute__((no_sanitize("undefined"))) void RequireEveryMember(const MemberTable& table)
{
    alignas(T) static char place[sizeof(T)]; // nothing is read there
    Detail::MemberCheck check(table, place);
    __builtin_dump_struct(reinterpret_cast<T*>(place), check);
}

} // namespace Corvanne::Utilities
