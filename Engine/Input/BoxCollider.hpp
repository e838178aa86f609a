#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne {

// The part of a world view that a finger can touch: a rectangle in the node's own units. Switched off, it lets touches
// through at once; a press that it has already taken stays with its node.
class BoxCollider final : public Component {
public:
    Vector2 Offset;
    Vector2 Size{1, 1};

    bool Contains(Vector2 point) const; // in the node's own units
    // All that can be touched now.
    static const std::vector<BoxCollider*>& All();

    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne
