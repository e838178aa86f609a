/*
 * Reads dotted versions and writes them back with as many numbers as they had. Numbers not given
 * stay at -1, which ToText leaves out.
 */
#include "Utilities/Version.hpp"

#include "Utilities/TextScanner.hpp"

#include <fmt/format.h>
#include <stdexcept>

namespace Corvanne::Utilities {

Version::Version(std::string_view text)
{
    auto parsed = Parse(text);
    if (!parsed)
        throw std::invalid_argument(
            fmt::format("\"{}\" is not a version: expected two to four numbers with dots", text));
    *this = *parsed;
}

std::optional<Version> Version::Parse(std::string_view text)
{
    TextScanner scanner(text);
    Version version;
    for (std::size_t i = 0; i < 4; ++i) {
        // Nine digits always fit an int.
        auto number = scanner.Digits(1, 9);
        if (!number)
            return std::nullopt;
        version._numbers[i] = static_cast<int>(*number);
        // A single number is refused, while "1.6" ends here with the last two still -1.
        if (scanner.AtEnd())
            return i == 0 ? std::nullopt : std::optional(version);
        if (!scanner.Take('.'))
            return std::nullopt;
    }
    // Reached only when a dot follows the fourth number.
    return std::nullopt;
}

std::string Version::ToText() const
{
    auto text = fmt::format("{}.{}", _numbers[0], _numbers[1]);
    for (auto number : {_numbers[2], _numbers[3]})
        if (number >= 0)
            text += fmt::format(".{}", number);
    return text;
}

} // namespace Corvanne::Utilities
