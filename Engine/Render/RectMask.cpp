/*
 * Limits drawing to a node's padded rectangle and tells whether a point passes the masks above a
 * node. Both ask Visible, so they agree.
 */
#include "Engine/Render/RectMask.hpp"

#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/SceneDrawer.hpp"

namespace Corvanne {

SCENE_COMPONENT(RectMask);

void RectMask::Describe(MemberTable& table) { table.Member("Padding", &RectMask::Padding); }

Rect RectMask::Visible() const
{
    auto area = GetNode().LocalRect();
    // A width of 100 with a padding of 60 gives 0, not -20.
    return {area.x + Padding.x, area.y + Padding.y, std::max(area.width - 2 * Padding.x, 0.f),
            std::max(area.height - 2 * Padding.y, 0.f)};
}

bool RectMask::Shows(const Node& node, Vector2 world)
{
    for (auto at = &node; at; at = at->Parent()) {
        // The point is brought into each mask's own coordinates, so turned or scaled masks work.
        if (auto mask = at->Get<RectMask>(); mask && mask->IsEnabled())
            if (!mask->Visible().Contains(at->WorldMatrix().Inverse().Apply(world)))
                return false;
        // Ends the climb only after this node's own mask was asked.
        if (auto canvas = at->Get<Canvas>(); canvas && canvas->IsEnabled() && canvas->OverrideSorting)
            break;
    }
    return true;
}

void RectMask::Apply(DrawScope& scope, SceneDrawer& drawer) { scope.Clip = drawer.OpenClip(scope, Visible()); }

} // namespace Corvanne
