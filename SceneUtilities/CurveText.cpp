/*
 * Hooks into the label's glyph placing, so that the layout stays as it was and each glyph is
 * shifted and turned on its own.
 */
#include "SceneUtilities/CurveText.hpp"

#include "Engine/Math/Angle.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(CurveText);

void CurveText::Describe(MemberTable& table)
{
    table.Member("VertexCurve", &CurveText::_vertexCurve);
    table.Member("CurveScale", &CurveText::_curveScale);
}

void CurveText::Awake()
{
    auto& text = Require<Label>();
    text.Place = [this](const TextLayout::Glyph& glyph) { return Place(glyph); };
    // The hook holds this component, so it must go when the component does. The label may be gone
    // first, hence the handle.
    UntilDestroyed() += Subscription([text = Handle<Label>(text)] {
        if (text)
            text->Place = nullptr;
    });
}

Affine CurveText::Place(const TextLayout::Glyph& glyph) const
{
    constexpr float step = 0.0001f; // along the curve, to find its slope
    auto bounds = Require<Label>().Layout().Bounds();
    if (bounds.width <= 0)
        return {};
    // Turning about the glyph's middle on the baseline keeps it centred on the curve.
    Vector2 middle{glyph.pen.x + glyph.advance / 2, glyph.pen.y};
    auto along = (middle.x - bounds.x) / bounds.width;
    auto height = _vertexCurve.Evaluate(along) * _curveScale;
    auto rise = _vertexCurve.Evaluate(along + step) * _curveScale - height;
    // Both legs are in the text's units: the step is a share of the width, so it is scaled by it.
    auto degrees = Degrees(std::atan2(rise, step * bounds.width));
    return Affine::Make(middle + Vector2{0, height}, degrees, {1, 1}) * Affine::Make(-middle, 0, {1, 1});
}

} // namespace Corvanne::Utilities
