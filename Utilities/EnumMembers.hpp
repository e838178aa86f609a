// Asks the compiler for the members of an enumeration. Included by EnumTable.hpp.
#pragma once

#include <array>
#include <string_view>

namespace Corvanne::Utilities::Detail {

// How the compiler writes these values: a member by its name, any other as "(Fruit)7".
template <auto... value>
consteval std::string_view Spelling()
{
    return __PRETTY_FUNCTION__; // "… [value = <Fruit::Apple, (Fruit)7>]"
}

template <auto member>
consteval std::string_view NameOf()
{
    auto text = Spelling<member>();
    auto start = text.rfind(':') + 1;
    return text.substr(start, text.size() - start - 2);
}

// Tells of each value whether it is a member.
template <auto... value>
consteval std::array<bool, sizeof...(value)> AreMembers()
{
    constexpr auto text = Spelling<value...>();
    auto find = [&](const char* from, char mark) {
        return __builtin_char_memchr(from, mark, static_cast<std::size_t>(text.data() + text.size() - from));
    };
    std::array<bool, sizeof...(value)> answers{};
    auto word = find(text.data(), '<') + 1;
    for (auto& isMember : answers) {
        isMember = *word != '(';
        if (auto comma = find(word, ','))
            word = comma + 2;
    }
    return answers;
}

} // namespace Corvanne::Utilities::Detail
