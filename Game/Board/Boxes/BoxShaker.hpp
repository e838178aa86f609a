#pragma once

#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Pimbrel {

// Rocks a node about a point on its own axis, by the degrees that a curve gives.
class BoxShaker {
public:
    // The pivot's height is in the node's own units. A shake that still runs jumps to its end first.
    void Shake(Node& node, float localYCenter, float startValue, float endValue, float duration);
    void ChangeEase(const Curve& curve) { _curve = curve; }

private:
    Curve _curve;
    Tween _shakeTween;
};

} // namespace Corvanne::Pimbrel
