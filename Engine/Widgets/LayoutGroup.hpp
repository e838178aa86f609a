#pragma once

#include "Engine/Widgets/Layout.hpp"

namespace Corvanne {

enum class ChildAlignment {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
constexpr auto EnumTable(ChildAlignment)
{
    using enum ChildAlignment;
    return std::to_array<Utilities::EnumEntry<ChildAlignment>>({{UpperLeft, "UpperLeft", "top-left"},
                                                                {UpperCenter, "UpperCenter", "top"},
                                                                {UpperRight, "UpperRight", "top-right"},
                                                                {MiddleLeft, "MiddleLeft", "left"},
                                                                {MiddleCenter, "MiddleCenter", "center"},
                                                                {MiddleRight, "MiddleRight", "right"},
                                                                {LowerLeft, "LowerLeft", "bottom-left"},
                                                                {LowerCenter, "LowerCenter", "bottom"},
                                                                {LowerRight, "LowerRight", "bottom-right"}});
}

// Room that is left free inside a rectangle. In JSON [left, bottom, right, top] or one number for all.
struct Padding {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;

    float Before(Axis axis) const { return axis == Axis::Horizontal ? Left : Top; }
    float Sum(Axis axis) const { return axis == Axis::Horizontal ? Left + Right : Top + Bottom; }
    bool operator==(const Padding&) const = default;
};

// The base of components that place their node's children. Distances count from the left edge and from the top edge.
class LayoutGroup : public LayoutComponent {
public:
    Padding Padding;
    ChildAlignment Alignment = ChildAlignment::UpperLeft;

    // The room that the children need, padding included.
    virtual RoomWish Measure(Axis axis) const = 0;
    static void Describe(MemberTable& table);

protected:
    // The active children that do not stand aside. The list holds until it is asked for again.
    const std::vector<Node*>& LaidOut() const;
    // The room inside the node's rectangle, padding included.
    float Room(Axis axis) const;
    // Where content of this size begins on the axis.
    float StartOf(Axis axis, float needed) const;
    static void Place(Node& child, Axis axis, float distance, float size);

private:
    mutable std::vector<Node*> _laidOut; // keeps its memory, as layouts are arranged in every frame
};

} // namespace Corvanne

namespace Corvanne::Utilities {

template <>
struct JsonValue<Padding> {
    static void Read(const Json& json, Padding& value, JsonReader& reader);
    static Json Write(const Padding& value, JsonWriter&) { return {value.Left, value.Bottom, value.Right, value.Top}; }
};

} // namespace Corvanne::Utilities
