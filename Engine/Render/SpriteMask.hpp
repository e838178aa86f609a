#pragma once

#include "Engine/Render/Drawable.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne {

// Cuts the shape of its picture out of everything that is Masked, such as the darkening behind a tutorial. Works in the
// world and, filling the node's rectangle, on a canvas.
class SpriteMask final : public Component {
public:
    Sprite Sprite;
    Vector2 Size; // in the node's units; zero is the rectangle's or the picture's own

    void Draw(DrawList& list, const DrawState& state) const;
    // All that cut now.
    static const std::vector<SpriteMask*>& Active();

    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
