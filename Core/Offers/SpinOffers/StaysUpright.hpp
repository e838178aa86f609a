#pragma once

#include "Engine/Scene/Component.hpp"

namespace Corvanne::Core {

// Keeps its node upright, whatever turns above it: the prizes of a wheel.
class StaysUpright final : public Component {
public:
    void LateUpdate() override;
};

} // namespace Corvanne::Core
