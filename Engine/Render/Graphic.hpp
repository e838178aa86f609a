#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

// The base of what a canvas shows: it fills its node's rectangle in one colour or another, and can be touched there.
class Graphic : public Drawable {
public:
    Color Color;
    Corvanne::Color Tint;      // what a button's state adds; not part of scene data
    bool RaycastTarget = true; // a touch meets it; switched off, it goes through to what lies behind

    Corvanne::Color ShownColor() const { return Color * Tint; }

    static void Describe(MemberTable& table);
};

} // namespace Corvanne
