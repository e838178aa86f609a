// Enumerations with names. An enumeration that is saved, configured or shown lists its members once, next to itself:
//
//     enum class Fruit { Apple = 1, Pear = 2 };
//     constexpr auto EnumTable(Fruit) {
//         return std::to_array<EnumEntry<Fruit>>({{Fruit::Apple, "Apple", "apple"}, {Fruit::Pear, "Pear", "pear"}});
//     }
//
// The table is found through the enumeration's own namespace and serves JSON, logs, sound keys and debug windows alike.
#pragma once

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
};

template <class E>
concept ListedEnum = std::is_enum_v<E> && requires(E e) { EnumTable(e); };

// All members in declaration order.
template <ListedEnum E>
constexpr auto EnumMembers()
{
    return EnumTable(E{});
}

template <ListedEnum E>
constexpr const EnumEntry<E>* FindEnumEntry(E value)
{
    static constexpr auto table = EnumTable(E{});
    for (auto& entry : table)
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
        for (auto& entry : EnumTable(E{}))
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
