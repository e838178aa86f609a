#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

// Draws everything below its node together, at one place among the other pictures: nothing comes between its parts.
class SortingGroup final : public DrawModifier {
public:
    SortingLayer SortingLayer = SortingLayer::Default;
    int SortingOrder = 0;

    void Apply(DrawScope& scope, SceneDrawer& drawer) override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
