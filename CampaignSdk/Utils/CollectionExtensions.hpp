// Small helpers for lists, flags, optional values and texts that the engine's own lack.
#pragma once

#include "Utilities/EnumTable.hpp"

#include <algorithm>
#include <bit>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Orbisk {

// Whether both hold the same elements, each as often.
template <class T>
bool EqualsInAnyOrder(const std::vector<T>& a, const std::vector<T>& b)
{
    return std::ranges::is_permutation(a, b);
}

// Hands over the parts between the separators without copying them. An empty part at the very end doesn't count.
template <class Action>
void Split(std::string_view text, char separator, bool removeEmpty, Action action)
{
    while (!text.empty()) {
        auto end = std::min(text.find(separator), text.size());
        if (end > 0 || !removeEmpty)
            action(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

// The members of one bit that are set in the value.
template <Utilities::ListedEnum E>
std::vector<E> GetUniqueFlags(E value)
{
    std::vector<E> flags;
    for (auto& member : Utilities::EnumMembers<E>()) {
        auto bit = static_cast<std::uint64_t>(member.value);
        if (std::has_single_bit(bit) && (static_cast<std::uint64_t>(value) & bit) &&
            std::ranges::find(flags, member.value) == flags.end())
            flags.push_back(member.value);
    }
    return flags;
}

// The larger or smaller of those that are there.
template <class T>
std::optional<T> MaxOf(const std::optional<T>& a, const std::optional<T>& b)
{
    return std::max(a, b);
}
template <class T>
std::optional<T> MinOf(const std::optional<T>& a, const std::optional<T>& b)
{
    return a && b ? std::min(a, b) : std::max(a, b);
}

inline void AppendIf(std::string& text, bool condition, std::string_view addition)
{
    if (condition)
        text += addition;
}

} // namespace Corvanne::Orbisk
