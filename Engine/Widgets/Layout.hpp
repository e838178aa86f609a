// Places and sizes of canvas nodes that follow from their content or their neighbours. A layout component on a node
// arranges the node's children, or the node itself, before every frame is drawn; Layout::Rebuild does it at once.
//
// How large a child is: what its LayoutElement says; else its content, if it has a ContentFitter; else its own Rect.
// A flexible child without a preferred size starts from nothing and takes its share of the room that is left.
#pragma once

#include "Engine/Scene/Node.hpp"
#include "Utilities/EnumTable.hpp"

#include <vector>

namespace Corvanne {

// Across the screen, and down or up it.
enum class Axis { Horizontal, Vertical };
constexpr float& Along(Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }
constexpr float Along(const Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }

// How much room something wants on one axis. A negative value was left open.
struct RoomWish {
    float Min = -1, Preferred = -1, Flexible = -1;
};

// A component whose content has a size of its own, such as a text. Where several on a node say something, the larger
// value holds; a LayoutElement overrules them all.
struct IRoomWisher {
    virtual ~IRoomWisher() = default;
    virtual RoomWish WishedRoom(Axis axis) const = 0;
};

// The base of components that arrange nodes. Rebuilding calls them from the top of the tree down, first for all widths
// and then for all heights.
class LayoutComponent : public Component {
public:
    virtual void Arrange(Axis axis) = 0;
};

class Layout {
public:
    // Arranges the node and everything below it now.
    static void Rebuild(Node& node);
    // Arranges the whole world; the application does it before drawing.
    static void RebuildAll();

    // What a node wants as a child of a layout, all members set. Expanding makes it flexible if it is not.
    static RoomWish WishOf(const Node& node, Axis axis, bool expand = false);
    // Whether layouts pass the node over.
    static bool StandsAside(const Node& node);
    // The size that the node's content needs: its text, its picture or its laid-out children.
    static float ContentSize(const Node& node, Axis axis);
    // Gives the node a size whatever its anchors are. The pivot stays where it is.
    static void SetSize(Node& node, Axis axis, float size);
};

} // namespace Corvanne
