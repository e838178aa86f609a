/*
 * Turns the safe area into anchors, which are fractions of the screen, whenever the node is
 * enabled. A safe area that starts at x 100 of 2000 gives 0.05.
 */
#include "Core/Panels/Layout/FullscreenSafeArea.hpp"

#include "Engine/Screen.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(FullscreenSafeArea);

void FullscreenSafeArea::Enabled()
{
    auto safe = Screen::SafeArea();
    auto& rect = GetNode().Rect();
    auto screen = Screen::Size();
    rect.AnchorMin = {safe.x / screen.x, safe.y / screen.y};
    rect.AnchorMax = {(safe.x + safe.width) / screen.x, (safe.y + safe.height) / screen.y};
}

} // namespace Corvanne::Core
