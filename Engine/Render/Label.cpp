/*
 * Lays text out, shrinks it to its area if asked, and draws it glyph by glyph with pictures from
 * the glyph cache. Layout compares the current members with those of the last layout and redoes
 * its work when they differ, so members may be set freely. Draw brings the layout up to date
 * first; DrawGlyphs then reads the stored one, once for a visible shadow and once for the text
 * above it.
 */
#include "Engine/Render/Label.hpp"

#include "Engine/Render/GlyphCache.hpp"

namespace Corvanne {

SCENE_COMPONENT(Label);

namespace {

constexpr int SmallestPixelSize = 6, LargestPixelSize = 400;
constexpr float LineThickness = 0.06f; // of the font size, for underlines
// Fractions of the font size from the baseline: at size 50 an underline starts 6 units below it
// and is 3 units thick.
constexpr float UnderlineDrop = 0.12f, StrikeHeight = 0.28f;

} // namespace

void Label::Describe(MemberTable& table)
{
    Graphic::Describe(table);
    table.Member("Text", &Label::Text);
    table.Member("Font", &Label::Font);
    table.Member("FontSize", &Label::FontSize);
    table.Member("AutoSize", &Label::AutoSize);
    table.Member("MinSize", &Label::MinSize);
    table.Member("MaxSize", &Label::MaxSize);
    table.Member("Align", &Label::Align);
    table.Member("Vertical", &Label::Vertical);
    table.Member("Wrap", &Label::Wrap);
    table.Member("LineSpacing", &Label::LineSpacing);
    table.Member("Markup", &Label::Markup);
    table.Member("UpperCase", &Label::UpperCase);
    table.Member("VisibleCharacters", &Label::VisibleCharacters);
    table.Member("ShadowColor", &Label::ShadowColor);
    table.Member("ShadowOffset", &Label::ShadowOffset);
}

TextSettings Label::Settings(float size) const { return {Font, size, Align, Vertical, Wrap, LineSpacing}; }

const TextLayout& Label::Layout() const
{
    float largest = AutoSize && MaxSize > 0 ? MaxSize : FontSize;
    Made wanted{Text, Settings(largest), GetNode().LocalRect(), MinSize, Markup, UpperCase, AutoSize};
    if (wanted == _made && _shownSize > 0)
        return _layout;
    // Parsing depends on these three members alone; a new size or area only needs the lines set
    // again.
    if (wanted.text != _made.text || wanted.markup != _made.markup || wanted.upperCase != _made.upperCase ||
        _shownSize == 0)
        _rich = RichText::Parse(UpperCase ? "<uppercase>" + Text : Text, Markup || UpperCase);
    _made = std::move(wanted);
    _shownSize = largest;
    _layout.Set(_rich, Settings(largest), _made.area);
    if (!AutoSize || _layout.Fits())
        return _layout;
    // Whole sizes only: a text that is edited should not tremble.
    int fits = static_cast<int>(std::min(MinSize, largest)), tooLarge = static_cast<int>(std::ceil(largest));
    // Halves the range until its ends are neighbours: from 10 and 40 it tries 25, then 32 if that
    // fits or 17 if not. The smallest size itself is never tried, so a text too long even for it
    // is still shown at that size.
    while (tooLarge - fits > 1) {
        int middle = (fits + tooLarge) / 2;
        _layout.Set(_rich, Settings(static_cast<float>(middle)), _made.area);
        (_layout.Fits() ? fits : tooLarge) = middle;
    }
    _shownSize = static_cast<float>(fits);
    // The last size tried may have been too large, so the layout is made once more.
    _layout.Set(_rich, Settings(_shownSize), _made.area);
    return _layout;
}

float Label::ShownSize() const
{
    Layout();
    return _shownSize;
}

int Label::CharacterCount() const
{
    Layout();
    return static_cast<int>(_rich.characters.size());
}

Vector2 Label::PreferredSize(float width) const
{
    Layout();
    // A layout of its own leaves the cached one as it is shown. It uses FontSize, not the size
    // that Layout may have shrunk to.
    TextLayout free;
    free.Set(_rich, Settings(FontSize), {0, 0, width, 1e9f});
    return free.Size();
}

RoomWish Label::WishedRoom(Axis axis) const
{
    // The height depends on where lines break, so a wrapping text is measured at the width it has
    // now.
    float width = axis == Axis::Vertical && Wrap ? GetNode().LocalRect().width : 1e9f;
    return {-1, Along(PreferredSize(width), axis), -1};
}

std::string Label::LinkAt(Vector2 point) const
{
    for (auto& glyph : Layout().Glyphs()) {
        Rect area{glyph.pen.x, glyph.pen.y - glyph.font->Descent() * glyph.size, glyph.advance,
                  (glyph.font->Ascent() + glyph.font->Descent()) * glyph.size};
        if (glyph.style->link >= 0 && area.Contains(point))
            return _rich.links[static_cast<std::size_t>(glyph.style->link)];
    }
    return {};
}

void Label::Draw(DrawList& list, const DrawState& state)
{
    if (Text.empty())
        return;
    Layout();
    // The scale for pictures changes when two draws in a row agree: from 1 to 1.2, the first draw
    // at 1.2 still uses pictures for 1 and the second asks for new ones. A steady zoom thus
    // doesn't fill the cache with sizes seen once.
    if (_pixelsPerUnit == 0 || state.PixelsPerUnit == _lastPixelsPerUnit)
        _pixelsPerUnit = state.PixelsPerUnit;
    _lastPixelsPerUnit = state.PixelsPerUnit;
    if (ShadowColor.a > 0) {
        auto shadow = ShadowColor;
        shadow.a *= ShownColor().a;
        DrawGlyphs(list, state, ShadowOffset, &shadow);
    }
    DrawGlyphs(list, state, {}, nullptr);
}

void Label::DrawGlyphs(DrawList& list, const DrawState& state, Vector2 offset, const Corvanne::Color* only)
{
    float unit = 1 / _pixelsPerUnit; // of a glyph's pixel, in the label's coordinates
    // Upright letters at their own size stand on whole pixels, so that they are as sharp as they can be.
    bool sharp =
        !Place && state.Stands && state.Pixels.b == 0 && state.Pixels.c == 0 && _pixelsPerUnit == state.PixelsPerUnit;
    auto snap = [&](Vector2 corner) {
        if (!sharp)
            return corner;
        // A corner at pixel 10.3 must go 0.3 back, which is 0.15 units at two pixels a unit.
        auto pixel = state.Pixels.Apply(corner);
        return corner + Vector2{(std::round(pixel.x) - pixel.x) / state.Pixels.a,
                                (std::round(pixel.y) - pixel.y) / state.Pixels.d};
    };
    for (auto& glyph : _layout.Glyphs()) {
        // Relies on the glyphs being in the order of their characters.
        if (VisibleCharacters >= 0 && glyph.character >= VisibleCharacters)
            break;
        auto& style = *glyph.style;
        auto color = only ? *only : ShownColor();
        if (!only && style.color) // markup replaces the colour and keeps the fading
            color = style.color->WithAlpha(style.color->a * color.a);
        int pixels =
            std::clamp(static_cast<int>(std::lround(glyph.size * _pixelsPerUnit)), SmallestPixelSize, LargestPixelSize);
        auto& picture = GlyphCache::Find(*glyph.font, glyph.code, pixels, style.bold, style.italic);
        auto pen = glyph.pen + offset;
        if (picture.part) {
            Vector2 size = picture.part.Size * unit;
            // This is the upper left corner, while a rectangle starts at its lower edge, hence the
            // height taken off below.
            auto corner = snap(pen + Vector2{picture.left, picture.ascent} * unit);
            Rect place{corner.x, corner.y - size.y, size.x, size.y};
            if (Place) {
                auto turned = state;
                auto move = Place(glyph);
                turned.World = state.World * move;
                turned.Pixels = state.Pixels * move;
                list.Quad(turned, picture.part, place, color);
            } else {
                list.Quad(state, picture.part, place, color);
            }
        }
        auto line = [&](float height) {
            list.Quad(state, {}, {pen.x, pen.y + height * glyph.size, glyph.advance, LineThickness * glyph.size},
                      color);
        };
        if (style.underline)
            line(-UnderlineDrop);
        if (style.strikethrough)
            line(StrikeHeight);
    }
}

} // namespace Corvanne
