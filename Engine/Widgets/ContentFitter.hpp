#pragma once

#include "Engine/Widgets/Layout.hpp"

namespace Corvanne {

// Makes its node as large as its content: a text, a picture, or the children of a layout on the same node.
class ContentFitter final : public LayoutComponent {
public:
    bool Width = false, Height = false; // which sides follow the content

    bool Fits(Axis axis) const { return axis == Axis::Horizontal ? Width : Height; }
    void Arrange(Axis axis) override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
