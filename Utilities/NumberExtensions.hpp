#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

class NumberExtensions {
public:
    // A count as a counter shows it: groups of three digits, and K, M or B once it has more than ten of them.
    static std::string ToBigNumberString(std::uint64_t number, std::string_view separator = "\u2009");

    // Both ends belong to the range.
    template <class T>
    static constexpr bool InRange(T value, T min, T max)
    {
        return min <= value && value <= max;
    }
};

} // namespace Corvanne::Utilities
