// Enumerations with names. An enumeration that is configured, shown or logged says so once, next to itself:
//
//     enum class Fruit { Apple, Pear };
//     constexpr auto EnumTable(Fruit) { return Utilities::OwnNames<Fruit>(); }
//
// Names that stand in players' files or are told to others are written down, so that a member can be renamed:
//
//     constexpr auto EnumTable(Fruit)
//     {
//         return std::to_array<Utilities::EnumEntry<Fruit>>({{Fruit::Apple, "Apple", "apple"}, {Fruit::Pear, "Pear"}});
//     }
//
// The table is found through the enumeration's own namespace and serves JSON, logs, sound keys and debug windows alike.
#pragma once

#include "Utilities/EnumMembers.hpp"

#include <algorithm>
#include <array>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace Corvanne::Utilities {

template <class E>
struct EnumEntry {
    E value;
    std::string_view name;    // the member's identifier
    std::string_view text;    // how files and messages write it; the identifier where it is left out
    std::optional<int> order; // its place in lists that are sorted by hand

    constexpr EnumEntry(E value, std::string_view name, std::string_view text = {}, std::optional<int> order = {})
        : value(value), name(name), text(text.empty() ? name : text), order(order)
    {
    }
    // A member that is never written anywhere.
    constexpr EnumEntry(E value, std::string_view name, std::nullptr_t) : value(value), name(name) {}
};

template <class E>
concept ListedEnum = std::is_enum_v<E> && requires(E e) { EnumTable(e); };

// Stands for the table of an enumeration whose members have no other names than their identifiers, and values from -1
// to 62. Whoever includes the enumeration pays for its names only where they are used.
template <class E>
struct OwnNames {};

namespace Detail {

template <class E, std::size_t size>
consteval auto Entries(const std::array<EnumEntry<E>, size>& table)
{
    return table;
}
template <class E>
consteval auto Entries(OwnNames<E>)
{
    return []<int... i>(std::integer_sequence<int, i...>) {
        constexpr auto areMembers = AreMembers<static_cast<E>(i - 1)...>();
        constexpr auto members = [&] {
            std::array<E, (0 + ... + areMembers[i])> members{};
            auto next = members.begin();
            for (int number = -1; auto isMember : areMembers) {
                if (isMember)
                    *next++ = static_cast<E>(number);
                ++number;
            }
            return members;
        }();
        return [&]<std::size_t... row>(std::index_sequence<row...>) {
            return std::array{EnumEntry<E>(members[row], NameOf<members[row]>())...};
        }(std::make_index_sequence<members.size()>());
    }(std::make_integer_sequence<int, 64>());
}

template <ListedEnum E>
inline constexpr auto EnumEntries = Entries(EnumTable(E{}));

template <ListedEnum E>
constexpr bool IsInEnumTable(E member)
{
    for (auto& entry : EnumEntries<E>)
        if (entry.value == member)
            return true;
    return false;
}
template <auto member>
consteval void RequireInEnumTable()
{
    static_assert(IsInEnumTable(member), "An enumeration's member is missing in its EnumTable.");
}

// A member that the table has forgotten: one of the first values, or one that follows another. If there is none, any.
template <ListedEnum E>
inline constexpr E ForgottenMember = []<int... row>(std::integer_sequence<int, row...>) {
    constexpr auto next = [](std::size_t i) { return static_cast<E>(std::to_underlying(EnumEntries<E>[i].value) + 1); };
    constexpr auto areFirst = AreMembers<static_cast<E>(row)...>(), areNext = AreMembers<next(row)...>();
    for (int i = 0; i < int{sizeof...(row)}; ++i) {
        if (areFirst[i] && !IsInEnumTable(static_cast<E>(i)))
            return static_cast<E>(i);
        if (areNext[i] && !IsInEnumTable(next(i)))
            return next(i);
    }
    return EnumEntries<E>[0].value;
}(std::make_integer_sequence<int, int{EnumEntries<E>.size()}>());

} // namespace Detail

// All members in the order of the table.
template <ListedEnum E>
constexpr auto& EnumMembers()
{
    if constexpr (!std::is_same_v<decltype(EnumTable(E{})), OwnNames<E>>)
        Detail::RequireInEnumTable<Detail::ForgottenMember<E>>();
    return Detail::EnumEntries<E>;
}

template <ListedEnum E>
constexpr const EnumEntry<E>* FindEnumEntry(E value)
{
    for (auto& entry : EnumMembers<E>())
        if (entry.value == value)
            return &entry;
    return nullptr;
}

// The member's identifier; a value without a member gives its number.
template <ListedEnum E>
std::string EnumName(E value)
{
    auto entry = FindEnumEntry(value);
    return entry ? std::string(entry->name) : std::to_string(std::to_underlying(value));
}

// The member's text form; a value without a member gives its number.
template <ListedEnum E>
std::string EnumText(E value)
{
    auto entry = FindEnumEntry(value);
    return entry ? std::string(entry->text) : std::to_string(std::to_underlying(value));
}

// Finds a member by text form or, failing that, by identifier.
template <ListedEnum E>
constexpr std::optional<E> ParseEnum(std::string_view text)
{
    for (auto part : {&EnumEntry<E>::text, &EnumEntry<E>::name})
        for (auto& entry : EnumMembers<E>())
            if (entry.*part == text)
                return entry.value;
    return std::nullopt;
}

// The same for flags: "Bold, Italic" is both together.
template <ListedEnum E>
constexpr std::optional<E> ParseFlags(std::string_view text)
{
    std::underlying_type_t<E> flags{};
    for (;;) {
        auto comma = text.find(',');
        auto name = text.substr(0, comma);
        name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
        name = name.substr(0, name.find_last_not_of(' ') + 1);
        auto member = ParseEnum<E>(name);
        if (!member)
            return std::nullopt;
        flags |= std::to_underlying(*member);
        if (comma == text.npos)
            return static_cast<E>(flags);
        text.remove_prefix(comma + 1);
    }
}

} // namespace Corvanne::Utilities
