#pragma once

#include "Engine/Render/Graphic.hpp"
#include "Engine/Text/TextLayout.hpp"
#include "Engine/Widgets/Layout.hpp"

#include <functional>

namespace Corvanne {

// A text on a canvas, set into its node's rectangle. It may carry markup (RichText.hpp). With AutoSize it takes the
// largest size between MinSize and MaxSize at which it fits.
class Label final : public Graphic, public IRoomWisher {
public:
    std::string Text;
    std::string Font = "Dosis-Bold";
    float FontSize = 48;
    bool AutoSize = false;
    float MinSize = 24, MaxSize = 0; // a MaxSize of 0 stands for FontSize
    TextAlign Align = TextAlign::Center;
    TextVertical Vertical = TextVertical::Middle;
    bool Wrap = true;
    float LineSpacing = 1;
    bool Markup = true;
    bool UpperCase = false;
    int VisibleCharacters = -1; // how many are drawn, from the first on; -1 for all
    Corvanne::Color ShadowColor{0, 0, 0, 0};
    Vector2 ShadowOffset{0, -4};
    // Moves and turns single characters, as for a text on a curve; in the label's own coordinates.
    std::function<Affine(const TextLayout::Glyph& glyph)> Place;

    // The text as it is set now: sizes, lines, bounds, characters.
    const TextLayout& Layout() const;
    // The font size in use, which AutoSize may have made smaller.
    float ShownSize() const;
    int CharacterCount() const;
    // How large the text is in a rectangle of this width, at FontSize.
    Vector2 PreferredSize(float width = 1e9f) const;
    // The id of the link at a point of the label's own coordinates; empty if there is none.
    std::string LinkAt(Vector2 point) const;

    RoomWish WishedRoom(Axis axis) const override;
    void Draw(DrawList& list, const DrawState& state) override;
    static void Describe(MemberTable& table);

private:
    TextSettings Settings(float size) const;
    void DrawGlyphs(DrawList& list, const DrawState& state, Vector2 offset, const Corvanne::Color* only);

    // What the present layout was made from.
    struct Made {
        std::string text;
        TextSettings settings;
        Rect area;
        float minSize = 0;
        bool markup = true, upperCase = false, autoSize = false;
        bool operator==(const Made&) const = default;
    };
    mutable Made _made;
    mutable RichText _rich;
    mutable TextLayout _layout;
    mutable float _shownSize = 0;

    // While the label's scale changes, glyphs keep the pixel size they had.
    float _pixelsPerUnit = 0, _lastPixelsPerUnit = 0;
};

} // namespace Corvanne
