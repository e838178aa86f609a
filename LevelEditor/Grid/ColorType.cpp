/*
 * Looks up the paint for a box colour; the order of the texts must follow the enumerators.
 */
#include "LevelEditor/Grid/ColorType.hpp"

#include <array>
#include <string_view>

namespace Corvanne::LevelEditor {

Color ColorExtension::ToColor(ColorType color)
{
    constexpr std::array<std::string_view, BoxColorCount + 1> texts{
        "#FFFFFF", "#800000", "#FFA500", "#FFEA00", "#4F7942", "#00FFFF", "#0000FF",
        "#A020F0", "#FFC0CB", "#CDCDCD", "#90EE90", "#5F9EA0", "#4169E1", "#DDA0DD",
        "#FFE4C4", "#FFE4B5", "#FAF0E6", "#E6E6FA", "#F0FFF0", "#F0FFFF", "#CD853F"};
    // A negative value turns into a huge index and, like one past 20, falls back to the first
    // text.
    auto place = static_cast<std::size_t>(color);
    return *Color::Parse(texts[place < texts.size() ? place : 0]);
}

} // namespace Corvanne::LevelEditor
