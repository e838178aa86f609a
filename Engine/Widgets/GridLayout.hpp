#pragma once

#include "Engine/Widgets/LayoutGroup.hpp"

namespace Corvanne {

enum class GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight };
constexpr auto EnumTable(GridCorner)
{
    using enum GridCorner;
    return std::to_array<Utilities::EnumEntry<GridCorner>>({{UpperLeft, "UpperLeft", "top-left"},
                                                            {UpperRight, "UpperRight", "top-right"},
                                                            {LowerLeft, "LowerLeft", "bottom-left"},
                                                            {LowerRight, "LowerRight", "bottom-right"}});
}
constexpr auto EnumTable(Axis) { return Utilities::OwnNames<Axis>(); }

enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };
constexpr auto EnumTable(GridConstraint) { return Utilities::OwnNames<GridConstraint>(); }

// Children in cells of one size, line by line.
class GridLayout : public LayoutGroup {
public:
    Vector2 CellSize{100, 100};
    Vector2 Spacing;
    GridCorner StartCorner = GridCorner::UpperLeft;
    Axis StartAxis = Axis::Horizontal; // along the lines that are filled first
    GridConstraint Constraint = GridConstraint::Flexible;
    int ConstraintCount = 2;

    RoomWish Measure(Axis axis) const override;
    void Arrange(Axis axis) override;
    static void Describe(MemberTable& table);

protected:
    struct Cells {
        int X, Y;
    };
    // How many columns and rows there is room for.
    Cells CellCount(int children) const;
    // The room that so many cells take, padding left out.
    float Span(Axis axis, int cells) const;

private:
    int FittingCells(Axis axis) const;
};

} // namespace Corvanne
