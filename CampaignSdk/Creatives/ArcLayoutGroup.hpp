#pragma once

#include "Engine/Widgets/LayoutGroup.hpp"

namespace Corvanne::Orbisk {

enum class Align { Clockwise, Counterclockwise };

constexpr auto EnumTable(Align) { return Utilities::OwnNames<Align>(); }

// Spreads its node's children over a part of the ellipse that fits inside the node, counted from the right.
class ArcLayoutGroup final : public LayoutGroup {
public:
    RoomWish Measure(Axis) const override { return {}; }
    void Arrange(Axis axis) override;
    static void Describe(MemberTable& table);

private:
    Align _align = Align::Clockwise;
    float _arcAngle = 0, _offset = 0; // degrees
};

} // namespace Corvanne::Orbisk
