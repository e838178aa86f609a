#pragma once

#include "Engine/Math/Vector.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne {

// How one character of a marked-up text looks.
struct TextStyle {
    bool bold = false, italic = false, underline = false, strikethrough = false;
    std::optional<Color> color;
    float size = 1; // times the label's font size
    int link = -1;  // place in RichText::links
    bool operator==(const TextStyle&) const = default;
};

struct StyledCharacter {
    char32_t code;
    int style; // place in RichText::styles
};

// A text with its markup taken out: <b> <i> <u> <s> <strikethrough>, <color=#RRGGBB> or <#RRGGBB>, <size=120%>,
// <link=id>, <uppercase> <allcaps>, <lowercase>, <smallcaps>, <br>. <material=...> has no effect. Whatever isn't a
// known tag is shown as it stands.
struct RichText {
    std::vector<StyledCharacter> characters;
    std::vector<TextStyle> styles;
    std::vector<std::string> links;

    static RichText Parse(std::string_view text, bool markup = true);
};

// Reads one character of UTF-8 and moves on; a broken one gives U+FFFD.
char32_t NextCharacter(std::string_view& text);
// The first letter large, all others small.
std::string Capitalized(std::string_view text);

} // namespace Corvanne
