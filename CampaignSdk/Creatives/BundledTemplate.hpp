#pragma once

#include "Engine/Render/SceneDrawer.hpp"

namespace Corvanne::Orbisk {

// Marks the top of a bundle that the game puts into a screen of its own, as a guest.
class BundledTemplate final : public DrawModifier {
public:
    void Apply(DrawScope&, SceneDrawer& drawer) override { drawer.TreatAsGuest(); }
};

} // namespace Corvanne::Orbisk
