/*
 * Sets the upper anchor once, from the heights of two nodes.
 */
#include "Game/Components/CanvasScaleFitter.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CanvasScaleFitter);

void CanvasScaleFitter::Construct()
{
    // Heights of 2400 and 2000 give 1.2, beyond the parent's top edge.
    GetNode().Rect().AnchorMax.y = _backgroundRoot->LocalRect().height / _safeArea->LocalRect().height;
}

} // namespace Corvanne::Pimbrel
