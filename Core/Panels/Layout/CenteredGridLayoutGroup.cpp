/*
 * Lets the base grid place its children, then moves those of a last line that is not full, so that
 * the line is aligned by its own length.
 */
#include "Core/Panels/Layout/CenteredGridLayoutGroup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CenteredGridLayoutGroup);

void CenteredGridLayoutGroup::Arrange(Axis axis)
{
    GridLayout::Arrange(axis);
    auto& children = LaidOut();
    auto count = static_cast<int>(children.size());
    if (axis == Axis::Horizontal || children.empty())
        return;
    auto lineAxis = StartAxis;
    auto cells = CellCount(count);
    auto perLine = lineAxis == Axis::Horizontal ? cells.X : cells.Y;
    // With 7 children and 3 per line, 1 is left over. Zero means that the last line is full.
    auto last = count % perLine;
    if (last == 0)
        return;
    // The grid has placed the line as if it were full: it moves as a whole.
    auto used = std::min(perLine, count);
    // If the only line has 2 children and room for 5, both spans are the same and the shift is 0.
    auto shift = StartOf(lineAxis, Span(lineAxis, last)) - StartOf(lineAxis, Span(lineAxis, used));
    for (int i = count - last; i < count; ++i) {
        auto& position = children[static_cast<std::size_t>(i)]->Rect().Position;
        Along(position, lineAxis) += lineAxis == Axis::Horizontal ? shift : -shift;
    }
}

} // namespace Corvanne::Core
