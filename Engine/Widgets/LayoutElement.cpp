/*
 * Picks the three numbers for the asked axis and passes them on as they stand, so a negative one
 * reaches Layout as left open; Layout reads them while the element is enabled and lets a stated
 * preferred size overrule the content.
 */
#include "Engine/Widgets/LayoutElement.hpp"

namespace Corvanne {

SCENE_COMPONENT(LayoutElement);

RoomWish LayoutElement::WishedRoom(Axis axis) const
{
    return axis == Axis::Horizontal ? RoomWish{MinWidth, PreferredWidth, FlexibleWidth}
                                    : RoomWish{MinHeight, PreferredHeight, FlexibleHeight};
}

void LayoutElement::Describe(MemberTable& table)
{
    table.Member("IgnoreLayout", &LayoutElement::IgnoreLayout);
    table.Member("MinWidth", &LayoutElement::MinWidth);
    table.Member("MinHeight", &LayoutElement::MinHeight);
    table.Member("PreferredWidth", &LayoutElement::PreferredWidth);
    table.Member("PreferredHeight", &LayoutElement::PreferredHeight);
    table.Member("FlexibleWidth", &LayoutElement::FlexibleWidth);
    table.Member("FlexibleHeight", &LayoutElement::FlexibleHeight);
}

} // namespace Corvanne
