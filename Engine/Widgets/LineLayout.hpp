#pragma once

#include "Engine/Widgets/LayoutGroup.hpp"

namespace Corvanne {

// Children in one line, one after another. The room that is left over goes to flexible children, and if there are none,
// the line is aligned in it.
class LineLayout : public LayoutGroup {
public:
    float Spacing = 0;
    bool ExpandWidth = false, ExpandHeight = false; // every child is flexible on that axis

    RoomWish Measure(Axis axis) const override;
    void Arrange(Axis axis) override;
    static void Describe(MemberTable& table);

protected:
    explicit LineLayout(Axis direction) : _direction(direction) {}

private:
    RoomWish ChildWish(Node& child, Axis axis) const;
    void ArrangeAlong(const std::vector<Node*>& children);

    Axis _direction;
};

// From left to right.
class HorizontalLayout final : public LineLayout {
public:
    HorizontalLayout() : LineLayout(Axis::Horizontal) {}
};

// From the top down.
class VerticalLayout final : public LineLayout {
public:
    VerticalLayout() : LineLayout(Axis::Vertical) {}
};

} // namespace Corvanne
