#include "CampaignSdk/Creatives/ArcLayoutGroup.hpp"

#include <cmath>
#include <numbers>

namespace Corvanne::Orbisk {

SCENE_COMPONENT(ArcLayoutGroup);

void ArcLayoutGroup::Describe(MemberTable& table)
{
    LayoutGroup::Describe(table);
    table.Member("Align", &ArcLayoutGroup::_align);
    table.Member("ArcAngle", &ArcLayoutGroup::_arcAngle);
    table.Member("Offset", &ArcLayoutGroup::_offset);
}

// On an ellipse that isn't a circle, a child sits halfway between its angle and the point of the ellipse that is seen
// under that angle.
void ArcLayoutGroup::Arrange(Axis axis)
{
    if (axis == Axis::Horizontal)
        return; // both at once, when all sizes are known
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    auto& children = LaidOut();
    auto room = GetNode().LocalRect().Size();
    float angle = _offset;
    for (auto child : children) {
        auto radius = (room - child->LocalRect().Size()) / 2;
        float direction = angle / 360 * turn;
        float seen = std::atan2(std::sin(direction) * radius.x, std::cos(direction) * radius.y);
        float half = (std::fmod(direction, turn) + std::fmod(seen + turn, turn)) / 2;
        if (_align == Align::Clockwise)
            half = -half;
        auto& rect = child->Rect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = {0.5f, 0.5f};
        rect.Position = {radius.x * std::cos(half), radius.y * std::sin(half)};
        angle += _arcAngle / static_cast<float>(children.size() - 1);
    }
}

} // namespace Corvanne::Orbisk
