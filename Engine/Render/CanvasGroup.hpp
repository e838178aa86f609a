#pragma once

#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

// Fades everything below its node together, and can take it out of reach of touches.
class CanvasGroup final : public DrawModifier {
public:
    float Alpha = 1;
    bool Interactable = true;   // buttons and other controls below answer
    bool BlocksRaycasts = true; // touches meet what is below; else they go through to what lies behind
    bool IgnoreParentGroups = false;

    // What the groups above a node, its own included, say together.
    static bool AllowsInteraction(const Node& node);
    static bool AllowsRaycasts(const Node& node);
    static float AlphaOf(const Node& node);

    void Apply(DrawScope& scope, SceneDrawer& drawer) override;
    static void Describe(MemberTable& table);

private:
    static bool Ask(const Node& node, bool CanvasGroup::* flag);
};

} // namespace Corvanne
