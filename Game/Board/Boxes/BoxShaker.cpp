#include "Game/Board/Boxes/BoxShaker.hpp"

namespace Corvanne::Pimbrel {

void BoxShaker::Shake(Node& node, float localYCenter, float startValue, float endValue, float duration)
{
    // Must come before the position is read, or the new shake would take a half-turned place as
    // its rest.
    _shakeTween.Kill(true);
    auto start = node.WorldPosition();
    _shakeTween = Tweens::Value(startValue, endValue, duration,
                                [&node, start, localYCenter](float degrees) {
                                    // Place and rotation change together, so for a node that
                                    // starts unturned the pivot stays at one world point and the
                                    // next step finds it there again. The place is worked out from
                                    // the fixed start, not from the last step, so no error adds
                                    // up.
                                    auto pivot = node.WorldMatrix().Apply({0, localYCenter});
                                    auto turn = Affine::Make({}, degrees, {1, 1});
                                    node.SetWorldPosition({pivot + turn.Apply(start.Flat() - pivot), start.z});
                                    node.SetLocalRotation(degrees);
                                })
                      .Ease(_curve)
                      .Owner(node);
}

} // namespace Corvanne::Pimbrel
