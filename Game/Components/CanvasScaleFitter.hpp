#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

// Stretches its rectangle, which is anchored in the safe area, up to the top of the whole screen.
class CanvasScaleFitter final : public Component {
public:
    void Construct() override;

private:
    Need<Node, "BackgroundRoot"> _backgroundRoot{this};
    Need<Node, "SafeAreaRoot"> _safeArea{this};
};

} // namespace Corvanne::Pimbrel
