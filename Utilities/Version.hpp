#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// A dotted version of two to four numbers. A missing number ranks below any present one: 1.6 < 1.6.0.
class Version {
public:
    constexpr Version() = default; // 0.0
    // Throws std::invalid_argument when the text is not a version.
    Version(std::string_view text);
    Version(const char* text) : Version(std::string_view(text)) {}

    static std::optional<Version> Parse(std::string_view text);
    std::string ToText() const;
    auto operator<=>(const Version&) const = default;

private:
    std::array<int, 4> _numbers = {0, 0, -1, -1};
};

} // namespace Corvanne::Utilities
