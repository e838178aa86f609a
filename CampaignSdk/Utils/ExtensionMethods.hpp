#pragma once

#include "Engine/Math/Vector.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// Small services for what comes from back ends.
class ExtensionMethods {
public:
    // Reads six or eight hexadecimal digits, passing over any "#" among them. If it can't, the colour is magenta, so
    // that the mistake is seen.
    static bool TryParseHtmlString(std::string text, Color& color);
    // The same; grey for what isn't a colour.
    static Color ToColor(std::string_view text);
};

} // namespace Corvanne::Orbisk
