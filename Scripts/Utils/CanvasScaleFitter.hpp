#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

// Stretches its rectangle, which is anchored in the safe area, up to the top of the whole screen.
class CanvasScaleFitter final : public Component {
public:
    void Construct(Named<Node, "BackgroundRoot"> backgroundRoot, Named<Node, "SafeAreaRoot"> safeArea);
};

} // namespace Corvanne::Pimbrel
