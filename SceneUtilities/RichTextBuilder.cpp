/*
 * Builds the marked-up string from the inside out. Each step puts the text so far between an
 * opening and a closing tag, so whatever runs last ends up outermost, and moving a step changes
 * the nesting.
 */
#include "SceneUtilities/RichTextBuilder.hpp"

#include <fmt/format.h>

namespace Corvanne::Utilities {

std::string RichTextBuilder::Build(std::string_view text, RichTextProps props, RichTextCase neededCase,
                                   std::optional<Color> color, std::string_view link, std::string_view material)
{
    std::string built(text);
    // The value goes right behind the name, in the opening tag alone, so callers bring the equals
    // sign with it.
    auto wrap = [&](std::string_view tag, const std::string& value = {}) {
        built = fmt::format("<{}{}>{}</{}>", tag, value, built, tag);
    };
    // Indexed by the number of the case, so the order must follow RichTextCase: UpperCase is 2 and
    // picks "uppercase".
    constexpr std::string_view cases[] = {"", "lowercase", "uppercase", "smallcaps"};
    if (neededCase != RichTextCase::Normal)
        wrap(cases[static_cast<int>(neededCase)]);
    // Bold | Italic is 6, which holds the bits 2 and 4: b goes around the text first, then i
    // around b.
    constexpr std::pair<RichTextProps, std::string_view> styles[] = {{RichTextProps::Bold, "b"},
                                                                     {RichTextProps::Italic, "i"},
                                                                     {RichTextProps::Underline, "u"},
                                                                     {RichTextProps::Strikethrough, "strikethrough"}};
    for (auto& [style, tag] : styles)
        if (HasFlagFast(props, style))
            wrap(tag);
    if (color)
        wrap("color", "=#" + color->ToHex(true));
    if (!link.empty())
        wrap("link", fmt::format("=\"{}\"", link));
    if (!material.empty())
        wrap("material", fmt::format("=\"{}\"", material));
    return built;
}

} // namespace Corvanne::Utilities
