/*
 * Reads colours from hexadecimal text; ToColor builds on TryParseHtmlString and replaces its
 * magenta with grey on failure.
 */
#include "CampaignSdk/Utils/ExtensionMethods.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Orbisk {

bool ExtensionMethods::TryParseHtmlString(std::string text, Color& color)
{
    color = {1, 0, 1, 1};
    std::erase(text, '#');
    // A wrong length fails without a word in the log; only digits that Color::Parse refuses are
    // logged.
    if (text.size() != 6 && text.size() != 8)
        return false;
    auto parsed = Color::Parse(text);
    if (parsed)
        color = *parsed;
    else
        Log::Error("[Orbisk]: Can't parse color from html: " + text + ". Error: expected hexadecimal digits");
    return parsed.has_value();
}

Color ExtensionMethods::ToColor(std::string_view text)
{
    Color color;
    return TryParseHtmlString(std::string(text), color) ? color : Color{0.5f, 0.5f, 0.5f, 1};
}

} // namespace Corvanne::Orbisk
