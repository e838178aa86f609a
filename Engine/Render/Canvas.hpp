#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

class Camera;

// How the canvas units follow from the reference resolution on a screen of other proportions.
enum class ScreenMatch { Expand, Shrink, WidthOrHeight };
constexpr auto EnumTable(ScreenMatch) { return Utilities::OwnNames<ScreenMatch>(); }

// A layer of screens and buttons. Its node always fills the camera that shows it, and everything below is laid out in
// canvas units. Below it pictures are drawn in tree order; their own sorting orders count only among them.
//
// A canvas within a canvas changes no sizes. It exists to lift its part out of the order of the tree: with
// OverrideSorting it is drawn at its own order among all canvases and sprites, and no mask above it cuts it off. So an
// open list may leave the window in which its button scrolls.
class Canvas final : public DrawModifier {
public:
    SortingLayer SortingLayer = SortingLayer::UI;
    int SortingOrder = 0;
    bool OverrideSorting = false;
    Vector2 ReferenceResolution{1080, 1920};
    ScreenMatch Match = ScreenMatch::Expand; // at least (at most) the reference resolution is seen
    float MatchHeight = 0;                   // for WidthOrHeight: 0 keeps the width, 1 the height
    bool FollowsCamera = true;               // else it stays where its node is put, one unit to one of the node's

    bool IsNested() const;
    // The outermost canvas that holds the node, or null.
    static Canvas* Root(const Node& node);
    // How many pixels one canvas unit takes.
    float ScaleFactor() const;
    // Fits node and rectangle to the camera; happens by itself before each frame's pictures and layouts.
    void Fit();
    static void FitAll();

    void Apply(DrawScope& scope, SceneDrawer& drawer) override;
    void Created() override { Fit(); }
    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
