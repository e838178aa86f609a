#pragma once

#include "Engine/Render/DrawList.hpp"
#include "Engine/Scene/Node.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne {

// From the farthest to the nearest. What lies on a nearer one covers the others whatever their orders are.
enum class SortingLayer { Background = -1, Default = 0, Item = 1, Tutorial = 2, UI = 3, Popup = 4, System = 5 };
constexpr auto EnumTable(SortingLayer) { return Utilities::OwnNames<SortingLayer>(); }

// The place of a picture among the others of its group: layer first, then order; among equals the one with the larger z
// is farther away, and what comes later in the tree covers what comes earlier.
struct DrawOrder {
    SortingLayer Layer = SortingLayer::Default;
    int Order = 0;
};

// The base of everything that can be seen. The renderer calls Draw once a frame for every camera that shows the node's
// layer. A new kind of picture derives from this (or, on a canvas, from Graphic) and draws itself in its own
// coordinates.
class Drawable : public Component {
public:
    bool Masked = false; // has holes where sprite masks are

    virtual void Draw(DrawList& list, const DrawState& state) = 0;
    virtual DrawOrder Order() const { return {}; }

    static void Describe(MemberTable& table);
};

// How everything below a node is drawn. Components that change it derive from DrawModifier.
struct DrawScope {
    Color Tint;
    int Group = 0;     // place in the renderer's list of groups; 0 is the screen
    int Clip = -1;     // place in the renderer's list of clipping rectangles
    bool Flat = false; // on a canvas z does not count
};

// The base of what changes the look of a whole subtree, its own node included: groups, canvases, masks.
class DrawModifier : public Component {
public:
    // Groups and clips are opened through the renderer's scene.
    virtual void Apply(DrawScope& scope, class SceneDrawer& drawer) = 0;
};

} // namespace Corvanne
