#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Places its node as if the screen ended at camera holes and rounded corners: for windows, whose shade goes on behind
// the hole. The parent fills the screen.
class InSafeArea final : public Component {
public:
    void Created() override;
    void Enabled() override { Fit(); }
    void LateUpdate() override { Fit(); }

private:
    void Fit();

    Vector2 _anchorMin, _anchorMax; // on the whole screen
};

} // namespace Corvanne::Core
