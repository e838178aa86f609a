/*
 * Places the glyphs of a text in a rectangle. Break measures them and divides them into lines,
 * with pens counted from the start of each line; Place then stacks the lines and moves the pens to
 * their final position. Place must therefore run once after each Break. Glyphs keep the addresses
 * of their font and style, so the RichText has to outlive their use. Whether the text fits is
 * gathered from both steps.
 */
#include "Engine/Text/TextLayout.hpp"

namespace Corvanne {

namespace {

// Rounding must not push a text that just fits out of its rectangle.
constexpr float Slack = 0.5f;

bool IsWide(char32_t c) { return c >= 0x2E80 && c <= 0xFFEF; } // may be broken anywhere

} // namespace

void TextLayout::Set(const RichText& text, const TextSettings& settings, Rect area)
{
    // Without wrapping the width is so large that only line breaks in the text end a line.
    Break(text, settings, settings.wrap ? area.width : 1e9f);
    Place(settings, area);
    _fits = _fits && _size.x <= area.width + Slack && _size.y <= area.height + Slack;
}

void TextLayout::Break(const RichText& text, const TextSettings& settings, float width)
{
    _glyphs.clear();
    _lines.clear();
    _fits = true;
    auto& main = Font::Get(settings.font);
    float x = 0;
    std::size_t lineStart = 0, wordStart = 0; // in _glyphs
    // Closes the line before the glyph at end. Spaces at its end don't count towards the width,
    // and an empty line still gets the height of the main font.
    auto endLine = [&](std::size_t end) {
        float right = 0, ascent = main.Ascent() * settings.size, descent = main.Descent() * settings.size;
        for (auto i = lineStart; i < end; ++i) {
            auto& glyph = _glyphs[i];
            glyph.line = static_cast<int>(_lines.size());
            if (glyph.code != ' ')
                right = glyph.pen.x + glyph.advance;
            ascent = std::max(ascent, glyph.font->Ascent() * glyph.size);
            descent = std::max(descent, glyph.font->Descent() * glyph.size);
        }
        _lines.push_back({lineStart, end, right, ascent, descent});
        lineStart = end;
    };
    char32_t before = 0;
    for (std::size_t i = 0; i < text.characters.size(); ++i) {
        auto [code, styleIndex] = text.characters[i];
        if (code == '\n') {
            endLine(_glyphs.size());
            // The word start is set after endLine has moved lineStart, so no later break can reach
            // back into the finished line.
            x = 0, before = 0, wordStart = lineStart;
            continue;
        }
        auto& style = text.styles[static_cast<std::size_t>(styleIndex)];
        auto& font = main.For(code);
        float size = settings.size * style.size;
        // Kerning is looked up only between two neighbours from the main font; before is 0 after a
        // glyph from the fallback.
        if (before && &font == &main)
            x += font.Kerning(before, code) * size;
        float advance = font.Advance(code) * size;
        // A new word begins after a space, but at a wide character itself.
        if (code == ' ' || IsWide(code))
            wordStart = _glyphs.size() + (code == ' ' ? 1 : 0);
        // A space may hang over the edge. A line takes at least one glyph, however narrow the area
        // is, so no empty lines arise here.
        if (x + advance > width + Slack && code != ' ' && _glyphs.size() > lineStart) {
            // The whole word goes to the next line; a word longer than a line is broken where it ends.
            auto from = wordStart > lineStart ? wordStart : _glyphs.size();
            _fits = _fits && wordStart > lineStart;
            if (_glyphs[from - 1].code == ' ')
                _glyphs[from - 1].advance = 0; // an underline ends with the word
            endLine(from);
            // With glyphs 20 wide and a width of 90, the last b of "aa bb" doesn't fit. The first
            // b moves from 60 to 0, and x goes from 80 to 20, where the last one follows.
            float shift = from < _glyphs.size() ? _glyphs[from].pen.x : x;
            for (auto g = from; g < _glyphs.size(); ++g)
                _glyphs[g].pen.x -= shift;
            x -= shift;
        }
        _glyphs.push_back({code, &font, &style, {x, 0}, size, advance, 0, static_cast<int>(i)});
        x += advance;
        before = &font == &main ? code : 0;
    }
    // Runs for an empty text too, so there is always a last line for Place to read.
    endLine(_glyphs.size());
}

void TextLayout::Place(const TextSettings& settings, Rect area)
{
    float pitch = Font::Get(settings.font).LineHeight() * settings.size * settings.lineSpacing;
    float height = 0;
    _size = {};
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        _size.x = std::max(_size.x, _lines[i].width);
        // Lines stand a pitch apart unless large glyphs need more: with a pitch of 24, an ascent
        // of 36 below a descent of 5 makes the step 41. The second loop has to use the same rule,
        // or the height would not match the lines.
        height += i == 0 ? _lines[i].ascent : std::max(pitch, _lines[i].ascent + _lines[i - 1].descent);
    }
    _size.y = height + _lines.back().descent;

    // Heights grow upwards, so the text starts at the upper edge and each baseline lies lower. In
    // the middle of an area from 0 to 100, a text 40 high starts at 70 and ends at 30.
    float top = area.y + area.height;
    if (settings.vertical == TextVertical::Middle)
        top = area.y + (area.height + _size.y) / 2;
    else if (settings.vertical == TextVertical::Bottom)
        top = area.y + _size.y;
    float baseline = top;
    // Starts with the edges swapped, so that the first line sets both.
    float left = area.x + area.width, right = area.x;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        auto& line = _lines[i];
        baseline -= i == 0 ? line.ascent : std::max(pitch, line.ascent + _lines[i - 1].descent);
        float start = area.x;
        if (settings.align == TextAlign::Center)
            start += (area.width - line.width) / 2;
        else if (settings.align == TextAlign::Right)
            start += area.width - line.width;
        for (auto g = line.first; g < line.end; ++g)
            _glyphs[g].pen = {_glyphs[g].pen.x + start, baseline};
        left = std::min(left, start);
        right = std::max(right, start + line.width);
    }
    _bounds = {left, top - _size.y, std::max(right - left, 0.f), _size.y};
}

} // namespace Corvanne
