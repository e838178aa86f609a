#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Keeps its node off camera holes and rounded corners. Its parent fills the screen.
class FullscreenSafeArea final : public Component {
public:
    void Enabled() override;
};

} // namespace Corvanne::Core
