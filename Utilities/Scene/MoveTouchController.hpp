#pragma once

#include "Engine/Input/PointerEvent.hpp"

namespace Corvanne::Utilities {

// Keeps a node under the finger that drags any of the pictures on or below its own node.
class MoveTouchController final : public Engine::Component, public Engine::IDrag {
public:
    void OnDrag(Engine::PointerEvent& event) override;
    static void Describe(Engine::MemberTable& table);

private:
    Engine::Handle<Engine::Node> _transform;
};

} // namespace Corvanne::Utilities
