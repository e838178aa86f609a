/*
 * Measures and places children in equal cells, over the two layout passes. The horizontal pass
 * gives children their width only; the vertical one counts columns and rows, and then sets both
 * coordinates of each child. Measure and Arrange share CellCount and Span, so that the room asked
 * for matches the room used.
 */
#include "Engine/Widgets/GridLayout.hpp"

namespace Corvanne {

SCENE_COMPONENT(GridLayout);

namespace {

// Rounds up, so that a line begun counts as a whole one: 7 children by 3 give 3 lines. The divisor
// must not be 0.
int DivideUp(int count, int by) { return (count + by - 1) / by; }

} // namespace

void GridLayout::Describe(MemberTable& table)
{
    LayoutGroup::Describe(table);
    table.Member("CellSize", &GridLayout::CellSize);
    table.Member("Spacing", &GridLayout::Spacing);
    table.Member("StartCorner", &GridLayout::StartCorner);
    table.Member("StartAxis", &GridLayout::StartAxis);
    table.Member("Constraint", &GridLayout::Constraint);
    table.Member("ConstraintCount", &GridLayout::ConstraintCount);
}

// Gaps lie only between cells: three cells of 100 with gaps of 10 take 320. No cells would give
// minus one gap, which is raised to 0.
float GridLayout::Span(Axis axis, int cells) const
{
    auto gap = Along(Spacing, axis);
    return std::max(0.f, (Along(CellSize, axis) + gap) * static_cast<float>(cells) - gap);
}

int GridLayout::FittingCells(Axis axis) const
{
    auto gap = Along(Spacing, axis), step = Along(CellSize, axis) + gap;
    if (step <= 0)
        return std::numeric_limits<int>::max();
    // A hair more than there is, so that rounding drops no cell.
    auto fitting = (Room(axis) - Padding.Sum(axis) + gap + 0.001f) / step;
    // Clamped before the cast, as a float too large for an int has no defined result. At least one
    // cell remains even in too little room, so that later divisions have a divisor.
    return static_cast<int>(std::clamp(fitting, 1.f, 1e6f));
}

GridLayout::Cells GridLayout::CellCount(int children) const
{
    auto count = std::max(ConstraintCount, 1);
    switch (Constraint) {
    case GridConstraint::FixedColumnCount:
        return {count, std::max(1, DivideUp(children, count))};
    case GridConstraint::FixedRowCount:
        return {std::max(1, DivideUp(children, count)), count};
    case GridConstraint::Flexible:
        break;
    }
    return {FittingCells(Axis::Horizontal), FittingCells(Axis::Vertical)};
}

RoomWish GridLayout::Measure(Axis axis) const
{
    auto children = static_cast<int>(LaidOut().size());
    auto cells = CellCount(children);
    int least = axis == Axis::Horizontal ? cells.X : cells.Y, preferred = least;
    if (Constraint == GridConstraint::Flexible && axis == Axis::Horizontal) {
        least = 1;
        // Prefers a grid about as wide as it is high in cells: 10 children ask for 4 columns,
        // though one would do.
        preferred = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))));
    } else if (Constraint == GridConstraint::Flexible) {
        // The height follows from the columns that fit the present width, so the width must be set
        // before this is asked.
        least = preferred = DivideUp(children, cells.X);
    } else {
        // A fixed count larger than the number of children asks for no empty cells.
        least = preferred = std::min(preferred, children);
    }
    return {Span(axis, least) + Padding.Sum(axis), Span(axis, preferred) + Padding.Sum(axis), 0};
}

void GridLayout::Arrange(Axis axis)
{
    auto& children = LaidOut();
    auto count = static_cast<int>(children.size());
    if (axis == Axis::Horizontal) {
        // Places depend on the number of rows, which the second pass knows; what lies in the cells needs their width.
        for (auto child : children)
            Place(*child, axis, 0, CellSize.x);
        return;
    }
    // Without children a line would have length 0, and DivideUp would divide by it.
    if (children.empty())
        return;
    auto cells = CellCount(count);
    bool inRows = StartAxis == Axis::Horizontal;
    auto line = std::min(inRows ? cells.X : cells.Y, count);
    auto lines = DivideUp(count, line);
    Cells used = inRows ? Cells{line, lines} : Cells{lines, line};
    auto left = StartOf(Axis::Horizontal, Span(Axis::Horizontal, used.X));
    auto top = StartOf(Axis::Vertical, Span(Axis::Vertical, used.Y));
    bool fromRight = StartCorner == GridCorner::UpperRight || StartCorner == GridCorner::LowerRight;
    bool fromBelow = StartCorner == GridCorner::LowerLeft || StartCorner == GridCorner::LowerRight;
    for (int i = 0; i < count; ++i) {
        // With 7 children in rows of 3, child 3 gets column 0 of row 1; starting from the right
        // turns the column into 2.
        int x = inRows ? i % line : i / line, y = inRows ? i / line : i % line;
        if (fromRight)
            x = used.X - 1 - x;
        if (fromBelow)
            y = used.Y - 1 - y;
        Place(*children[i], Axis::Horizontal, left + (CellSize.x + Spacing.x) * static_cast<float>(x), CellSize.x);
        Place(*children[i], Axis::Vertical, top + (CellSize.y + Spacing.y) * static_cast<float>(y), CellSize.y);
    }
}

} // namespace Corvanne
