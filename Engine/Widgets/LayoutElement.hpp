#pragma once

#include "Engine/Widgets/Layout.hpp"

namespace Corvanne {

// Says how much room its node wants in a layout. Negative values are left open.
class LayoutElement : public Component, public IRoomWisher {
public:
    bool IgnoreLayout = false; // the node stays where it is
    float MinWidth = -1, MinHeight = -1;
    float PreferredWidth = -1, PreferredHeight = -1;
    float FlexibleWidth = -1, FlexibleHeight = -1; // its share of the room that is left

    RoomWish WishedRoom(Axis axis) const override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
