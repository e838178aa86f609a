/*
 * Lines children up along one axis and sizes each by itself on the other. Measure adds the
 * children's wishes along the line and takes the largest across it; ArrangeAlong compares that sum
 * with the room at hand to shrink or grow them. Both get the wishes from ChildWish, so the expand
 * settings count in measuring and placing alike.
 */
#include "Engine/Widgets/LineLayout.hpp"

namespace Corvanne {

SCENE_COMPONENT(HorizontalLayout);
SCENE_COMPONENT(VerticalLayout);

void LineLayout::Describe(MemberTable& table)
{
    LayoutGroup::Describe(table);
    table.Member("Spacing", &LineLayout::Spacing);
    table.Member("ExpandWidth", &LineLayout::ExpandWidth);
    table.Member("ExpandHeight", &LineLayout::ExpandHeight);
}

RoomWish LineLayout::ChildWish(Node& child, Axis axis) const
{
    return Layout::WishOf(child, axis, axis == Axis::Horizontal ? ExpandWidth : ExpandHeight);
}

RoomWish LineLayout::Measure(Axis axis) const
{
    RoomWish sum{0, 0, 0};
    auto& children = LaidOut();
    for (auto child : children) {
        auto wish = ChildWish(*child, axis);
        if (axis == _direction)
            sum = {sum.Min + wish.Min, sum.Preferred + wish.Preferred, sum.Flexible + wish.Flexible};
        else
            sum = {std::max(sum.Min, wish.Min), std::max(sum.Preferred, wish.Preferred),
                   std::max(sum.Flexible, wish.Flexible)};
    }
    auto extra = Padding.Sum(axis);
    // Without the check, size() - 1 would wrap around for an empty line.
    if (axis == _direction && !children.empty())
        extra += Spacing * static_cast<float>(children.size() - 1);
    return {sum.Min + extra, sum.Preferred + extra, sum.Flexible};
}

void LineLayout::Arrange(Axis axis)
{
    auto& children = LaidOut();
    if (axis == _direction)
        return ArrangeAlong(children);
    auto room = Room(axis) - Padding.Sum(axis);
    for (auto child : children) {
        auto wish = ChildWish(*child, axis);
        // The minimum goes before the room: where 100 is free, a child with a minimum of 120 still
        // gets 120.
        auto size = std::max(wish.Min, wish.Flexible > 0 ? room : std::min(wish.Preferred, room));
        Place(*child, axis, StartOf(axis, size), size);
    }
}

void LineLayout::ArrangeAlong(const std::vector<Node*>& children)
{
    auto total = Measure(_direction);
    auto room = Room(_direction);
    // Between the least and the preferred size all shrink alike; beyond that the flexible ones grow by their shares.
    float shrink = 1, grow = 0;
    // With a minimum of 100 and a preferred size of 200, a room of 150 gives shrink 0.5, and a
    // child of 20 to 60 gets 40. With less than the minimum, children keep their least size and
    // run over the end.
    if (room < total.Preferred)
        shrink = total.Preferred > total.Min ? std::max(0.f, (room - total.Min) / (total.Preferred - total.Min)) : 0;
    else if (total.Flexible > 0)
        grow = (room - total.Preferred) / total.Flexible;
    auto place = Padding.Before(_direction);
    // The total includes the padding, which StartOf takes off by itself.
    if (room > total.Preferred && total.Flexible <= 0)
        place = StartOf(_direction, total.Preferred - Padding.Sum(_direction));
    for (auto child : children) {
        auto wish = ChildWish(*child, _direction);
        auto size = Lerp(wish.Min, wish.Preferred, shrink) + wish.Flexible * grow;
        Place(*child, _direction, place, size);
        place += size + Spacing;
    }
}

} // namespace Corvanne
