/*
 * Keeps a list of the enabled colliders, which each one joins in Enabled and leaves in Disabled,
 * and tests points against a collider's rectangle.
 */
#include "Engine/Input/BoxCollider.hpp"

namespace Corvanne {

SCENE_COMPONENT(BoxCollider);

namespace {

std::vector<BoxCollider*>& ActiveColliders()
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

const std::vector<BoxCollider*>& BoxCollider::All() { return ActiveColliders(); }
void BoxCollider::Enabled() { ActiveColliders().push_back(this); }
void BoxCollider::Disabled() { std::erase(ActiveColliders(), this); }

bool BoxCollider::Contains(Vector2 point) const
{
    // The edges belong to it: with Offset 0 and Size 1, x counts from -0.5 up to and including
    // 0.5.
    auto distance = point - Offset;
    return std::abs(distance.x) <= Size.x / 2 && std::abs(distance.y) <= Size.y / 2;
}

} // namespace Corvanne
