#pragma once

#include "Engine/Math/Vector.hpp"
#include "Utilities/EnumTable.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// Styles that can be joined with |.
enum class RichTextProps { None = 0, Bold = 2, Italic = 4, Underline = 8, Strikethrough = 16 };
constexpr auto EnumTable(RichTextProps) { return Utilities::OwnNames<RichTextProps>(); }
constexpr RichTextProps operator|(RichTextProps a, RichTextProps b)
{
    return static_cast<RichTextProps>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool HasFlagFast(RichTextProps value, RichTextProps flag)
{
    return (static_cast<int>(value) & static_cast<int>(flag)) != 0;
}

enum class RichTextCase { Normal, LowerCase, UpperCase, SmallCaps };
constexpr auto EnumTable(RichTextCase) { return Utilities::OwnNames<RichTextCase>(); }

// Wraps texts in the tags that labels understand.
class RichTextBuilder {
public:
    // From the outside in: material, link, colour, styles, case, text. An empty link or material adds no tag.
    static std::string Build(std::string_view text, RichTextProps props = RichTextProps::None,
                             RichTextCase neededCase = RichTextCase::Normal, std::optional<Color> color = {},
                             std::string_view link = {}, std::string_view material = {});
};

} // namespace Corvanne::Utilities
