#pragma once

#include "Engine/Render/Drawable.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne {

// A picture in the world, around its node's place.
class SpriteRenderer final : public Drawable {
public:
    Sprite Sprite;
    Color Color;
    SortingLayer SortingLayer = SortingLayer::Default;
    int SortingOrder = 0;
    Vector2 Size; // in the node's units; zero is the picture's own. A picture with borders keeps their size.
    Vector2 Pivot{0.5f, 0.5f};
    bool FlipX = false, FlipY = false;
    bool IsJoined = false; // one of several that lie side by side as one picture

    // What it covers, in the node's own coordinates.
    Rect LocalBounds() const;

    void Draw(DrawList& list, const DrawState& state) override;
    DrawOrder Order() const override { return {SortingLayer, SortingOrder}; }
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
