/*
 * Gives layout groups their shared steps: choosing the children to arrange, finding where content
 * begins inside the padding, and placing a child at a distance from the left or top edge.
 */
#include "Engine/Widgets/LayoutGroup.hpp"

namespace Corvanne {

void LayoutGroup::Describe(MemberTable& table)
{
    table.Member("Padding", &LayoutGroup::Padding);
    table.Member("Alignment", &LayoutGroup::Alignment);
}

const std::vector<Node*>& LayoutGroup::LaidOut() const
{
    _laidOut.clear();
    for (auto& child : GetNode().Children())
        if (!Layout::StandsAside(*child))
            _laidOut.push_back(child.get());
    return _laidOut;
}

float LayoutGroup::Room(Axis axis) const { return Along(GetNode().LocalRect().Size(), axis); }

float LayoutGroup::StartOf(Axis axis, float needed) const
{
    // The alignments run row by row, three to a row: MiddleRight is 5, so across it takes 5 % 3 =
    // 2 halves of the spare room and downwards 5 / 3 = 1.
    auto place = static_cast<int>(Alignment);
    auto share = static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
    return Padding.Before(axis) + (Room(axis) - Padding.Sum(axis) - needed) * share;
}

void LayoutGroup::Place(Node& child, Axis axis, float distance, float size)
{
    auto& rect = child.Rect();
    bool across = axis == Axis::Horizontal;
    // Positions count upwards but distances count from the top, hence the minus: distance 10, size
    // 40 and pivot 0.5 give 30 across and -30 down.
    Along(rect.AnchorMin, axis) = Along(rect.AnchorMax, axis) = across ? 0 : 1;
    Along(rect.Size, axis) = size;
    auto pivot = Along(rect.Pivot, axis);
    Along(rect.Position, axis) = across ? distance + size * pivot : -distance - size * (1 - pivot);
}

} // namespace Corvanne

namespace Corvanne::Utilities {

void JsonValue<Padding>::Read(const Json& json, Padding& value, JsonReader& reader)
{
    if (json.is_number()) {
        value.Left = value.Bottom = value.Right = value.Top = json.get<float>();
        return;
    }
    std::array<float, 4> sides{};
    reader.Read(json, sides);
    value = {sides[0], sides[1], sides[2], sides[3]};
}

} // namespace Corvanne::Utilities
