/*
 * Derives one side from the other, or both from the parent, in the vertical pass alone; the mode
 * None changes nothing.
 */
#include "Engine/Widgets/AspectFitter.hpp"

namespace Corvanne {

SCENE_COMPONENT(AspectFitter);

void AspectFitter::Describe(MemberTable& table)
{
    table.Member("Mode", &AspectFitter::Mode);
    table.Member("Ratio", &AspectFitter::Ratio);
}

void AspectFitter::Arrange(Axis axis)
{
    // The parent's height is known only in the second pass.
    if (axis == Axis::Horizontal || Ratio <= 0)
        return;
    auto& node = GetNode();
    auto own = node.LocalRect().Size();
    if (Mode == AspectMode::WidthControlsHeight)
        Layout::SetSize(node, Axis::Vertical, own.x / Ratio);
    else if (Mode == AspectMode::HeightControlsWidth)
        Layout::SetSize(node, Axis::Horizontal, own.y * Ratio);
    if ((Mode != AspectMode::FitInParent && Mode != AspectMode::CoverParent) || !node.Parent())
        return;
    auto parent = node.Parent()->LocalRect().Size();
    // In a parent of 400 by 100 with a Ratio of 2, the full height asks for a width of 200, which
    // fits: fitting gives 200 by 100, covering gives 400 by 200.
    bool byHeight = (parent.y * Ratio < parent.x) == (Mode == AspectMode::FitInParent);
    auto size = byHeight ? Vector2{parent.y * Ratio, parent.y} : Vector2{parent.x, parent.x / Ratio};
    // The offset by the pivot keeps the node centred wherever its pivot lies.
    node.Rect() = {
        {0.5f, 0.5f}, {0.5f, 0.5f}, node.Rect().Pivot, size * (node.Rect().Pivot - Vector2{0.5f, 0.5f}), size};
}

} // namespace Corvanne
