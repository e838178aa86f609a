#pragma once

#include "Engine/Math/Vector.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// Small services for what comes from back ends.
class ExtensionMethods {
public:
    // Reads six or eight hexadecimal digits, whatever "#" stands among them. Without success the colour is magenta, so
    // that the mistake is seen.
    static bool TryParseHtmlString(std::string text, Color& color);
    // The same; grey for what is no colour.
    static Color ToColor(std::string_view text);
};

} // namespace Corvanne::Orbisk
