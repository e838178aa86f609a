/*
 * Sets the upper anchor to a ratio of heights: 2400 of background over 2000 of safe area gives
 * 1.2.
 */
#include "Scripts/Utils/CanvasScaleFitter.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CanvasScaleFitter);

void CanvasScaleFitter::Construct(Named<Node, "BackgroundRoot"> backgroundRoot, Named<Node, "SafeAreaRoot"> safeArea)
{
    GetNode().Rect().AnchorMax.y = backgroundRoot->LocalRect().height / safeArea->LocalRect().height;
}

} // namespace Corvanne::Pimbrel
