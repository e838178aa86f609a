#pragma once

#include "Engine/Input/PointerEvent.hpp"

namespace Corvanne::Utilities {

// Keeps a node under the finger that drags any of the pictures on or below its own node.
class MoveTouchController final : public Component, public IDrag {
public:
    void OnDrag(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _transform;
};

} // namespace Corvanne::Utilities
