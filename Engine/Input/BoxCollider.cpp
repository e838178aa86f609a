#include "Engine/Input/BoxCollider.hpp"

namespace Corvanne::Engine {

SCENE_COMPONENT(BoxCollider);

namespace {

std::vector<BoxCollider*>& Active()
{
    static std::vector<BoxCollider*> active;
    return active;
}

} // namespace

void BoxCollider::Describe(MemberTable& table)
{
    table.Member("Offset", &BoxCollider::Offset);
    table.Member("Size", &BoxCollider::Size);
}

const std::vector<BoxCollider*>& BoxCollider::All() { return Active(); }
void BoxCollider::Enabled() { Active().push_back(this); }
void BoxCollider::Disabled() { std::erase(Active(), this); }

bool BoxCollider::Contains(Vector2 point) const
{
    auto distance = point - Offset;
    return std::abs(distance.x) <= Size.x / 2 && std::abs(distance.y) <= Size.y / 2;
}

Rect BoxCollider::WorldBounds() const
{
    auto matrix = GetNode().WorldMatrix();
    auto center = matrix.Apply(Offset);
    Vector2 half{(std::abs(matrix.a) * Size.x + std::abs(matrix.c) * Size.y) / 2,
                 (std::abs(matrix.b) * Size.x + std::abs(matrix.d) * Size.y) / 2};
    return {center.x - half.x, center.y - half.y, half.x * 2, half.y * 2};
}

} // namespace Corvanne::Engine
