#pragma once

#include "Game/Board/Packages/BagAnimator.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// The bag that takes the packages of an order.
class BagObject final : public Component {
public:
    // Its effects grow with what the camera sees.
    void Initialize(float cameraControllerScaleModifier);
    Pimbrel::BagAnimator& BagAnimator() const { return *_bagAnimator; }

    static void Describe(MemberTable& table);

private:
    Handle<Pimbrel::BagAnimator> _bagAnimator;
    std::vector<Handle<Node>> _effects;
};

} // namespace Corvanne::Pimbrel
