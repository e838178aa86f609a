#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne::Engine {

// The base of what a canvas shows: it fills its node's rectangle in one colour or another, and can be touched there.
class Graphic : public Drawable {
public:
    Engine::Color Color;
    Engine::Color Tint;        // what a button's state adds; not part of scene data
    bool RaycastTarget = true; // a touch meets it; switched off, it goes through to what lies behind

    Engine::Color ShownColor() const { return Color * Tint; }

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Engine
