#pragma once

#include "Utilities/EnumTable.hpp"

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Utilities {

// Strict look-ups of member names, the texts that stand for enumeration members in products, skins and remote data.
class EnumExtensions {
public:
    // Throws std::invalid_argument for a value that is not a member, or for a member without such a name.
    template <ListedEnum E>
    static std::string ToMemberNameSlow(E value)
    {
        if (auto entry = FindEnumEntry(value); entry && !entry->text.empty())
            return std::string(entry->text);
        throw std::invalid_argument(EnumName(value) + " has no member name");
    }

    // Knows no identifiers: only the member name counts. Without a match the value becomes zero.
    template <ListedEnum E>
    static bool TryGetFromEnumMember(std::string_view text, E& value)
    {
        value = E{};
        for (auto& entry : EnumMembers<E>())
            if (entry.text == text) {
                value = entry.value;
                return true;
            }
        return false;
    }

    // The members that have an order, sorted by it.
    template <ListedEnum E>
    static std::vector<E> EnumGetOrderedValues()
    {
        std::multimap<int, E> sorted;
        for (auto& entry : EnumMembers<E>())
            if (entry.order)
                sorted.emplace(*entry.order, entry.value);
        std::vector<E> values;
        for (auto& [order, value] : sorted)
            values.push_back(value);
        return values;
    }
};

} // namespace Corvanne::Utilities
