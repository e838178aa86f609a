/*
 * Shortens large counts by whole division, so the rest is cut off and not rounded, then groups the
 * digits from the right.
 */
#include "Utilities/NumberExtensions.hpp"

namespace Corvanne::Utilities {

std::string NumberExtensions::ToBigNumberString(std::uint64_t number, std::string_view separator)
{
    constexpr std::uint64_t thousand = 1000, billion = 1'000'000'000;
    std::string_view suffix;
    // 1234567890123 is over 10^12, so it becomes 1234567 with M; from 10^18 on the number stays at
    // 999999999 with B.
    if (number >= billion * billion)
        number = billion - 1, suffix = "B";
    else if (number > billion * thousand * thousand)
        number /= billion, suffix = "B";
    else if (number > billion * thousand)
        number /= thousand * thousand, suffix = "M";
    else if (number > billion)
        number /= thousand, suffix = "K";

    auto digits = std::to_string(number);
    std::string text;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        if (i > 0 && (digits.size() - i) % 3 == 0)
            text += separator;
        text += digits[i];
    }
    return text.append(suffix);
}

} // namespace Corvanne::Utilities
