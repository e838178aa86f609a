#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne {

// A switch for touches: while it is disabled, they meet nothing of its node and below. Without one they always do.
class Raycaster final : public Component {
public:
    // What the switches above a node, its own included, say together.
    static bool Reaches(const Node& node);
    static void Describe(MemberTable&) {}
};

} // namespace Corvanne
