// The little that the game reads of the text of SVG files itself.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Drawing {

// Empty if the tag has no such attribute.
std::string_view AttributeOf(std::string_view tag, std::string_view name);

// One of several pictures that lie side by side in a drawing, as a drawing of its own. It is framed there by
// <view id="coin" viewBox="0 0 64 64"/>.
std::optional<std::string> PartOf(std::string_view drawing, std::string_view name);

} // namespace Corvanne::Drawing
