#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

// Shows what is below its node only within the node's rectangle.
class RectMask final : public DrawModifier {
public:
    Vector2 Padding; // makes the visible part smaller on both sides (or larger, if negative)

    // Whether the masks above a node leave this point of the world visible.
    static bool Shows(const Node& node, Vector2 world);

    void Apply(DrawScope& scope, SceneDrawer& drawer) override;
    static void Describe(MemberTable& table);

private:
    Rect Visible() const; // in the node's own coordinates
};

} // namespace Corvanne
