#pragma once

#include "Engine/Widgets/Layout.hpp"

namespace Corvanne {

enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, CoverParent };
constexpr auto EnumTable(AspectMode) { return Utilities::OwnNames<AspectMode>(); }

// Keeps its node's proportions: as large as fits into the parent, just large enough to cover it, or one side after the
// other.
class AspectFitter final : public LayoutComponent {
public:
    AspectMode Mode = AspectMode::FitInParent;
    float Ratio = 1; // width to height

    void Arrange(Axis axis) override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
