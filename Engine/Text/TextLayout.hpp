#pragma once

#include "Engine/Text/Font.hpp"
#include "Engine/Text/RichText.hpp"

#include <string>
#include <vector>

namespace Corvanne {

enum class TextAlign { Left, Center, Right };
enum class TextVertical { Top, Middle, Bottom };
constexpr auto EnumTable(TextAlign) { return Utilities::OwnNames<TextAlign>(); }
constexpr auto EnumTable(TextVertical) { return Utilities::OwnNames<TextVertical>(); }

struct TextSettings {
    std::string font = "Dosis-Bold";
    float size = 48;
    TextAlign align = TextAlign::Center;
    TextVertical vertical = TextVertical::Middle;
    bool wrap = true;
    float lineSpacing = 1;
    bool operator==(const TextSettings&) const = default;
};

// A text set into lines: where each glyph stands, in the units of the font size, inside a rectangle.
class TextLayout {
public:
    struct Glyph {
        char32_t code;
        Font* font;
        const TextStyle* style;
        Vector2 pen; // on the baseline
        float size;
        float advance;
        int line;
        int character; // place in the text without its markup
    };

    void Set(const RichText& text, const TextSettings& settings, Rect area);

    const std::vector<Glyph>& Glyphs() const { return _glyphs; } // spaces included, line breaks not
    Vector2 Size() const { return _size; }                       // of the text, not of the area
    Rect Bounds() const { return _bounds; }
    int LineCount() const { return static_cast<int>(_lines.size()); }
    // Every line is within the area, and no word was broken to get there.
    bool Fits() const { return _fits; }

private:
    struct Line {
        std::size_t first, end;
        float width, ascent, descent;
    };
    void Break(const RichText& text, const TextSettings& settings, float width);
    void Place(const TextSettings& settings, Rect area);

    std::vector<Glyph> _glyphs;
    std::vector<Line> _lines;
    Vector2 _size;
    Rect _bounds;
    bool _fits = true;
};

} // namespace Corvanne
