#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Utilities {

// Bends its node's text, which has one line, along a curve.
class CurveText final : public Component {
public:
    void Awake() override;
    static void Describe(MemberTable& table);

private:
    Affine Place(const TextLayout::Glyph& glyph) const;

    Curve _vertexCurve{{{0, 0}, {0.25f, 2}, {0.5f, 0}, {0.75f, 2}, {1, 0}}}; // height over the text's width
    float _curveScale = 1;
};

} // namespace Corvanne::Utilities
