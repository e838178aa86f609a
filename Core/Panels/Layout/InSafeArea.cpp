#include "Core/Panels/Layout/InSafeArea.hpp"

#include "Engine/Screen.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(InSafeArea);

void InSafeArea::Created()
{
    // Fit overwrites the node's anchors, so it needs these copies: fitting its own result again
    // would shrink the node with each update.
    _anchorMin = GetNode().Rect().AnchorMin;
    _anchorMax = GetNode().Rect().AnchorMax;
}

void InSafeArea::Fit()
{
    auto safe = Screen::SafeArea();
    auto screen = Screen::Size();
    auto place = [&](Vector2 anchor) {
        // With a safe x of 100, a safe width of 1800 and a screen 2000 wide, anchor 0 becomes 0.05
        // and anchor 1 becomes 0.95.
        return Vector2{(safe.x + anchor.x * safe.width) / screen.x, (safe.y + anchor.y * safe.height) / screen.y};
    };
    GetNode().Rect().AnchorMin = place(_anchorMin);
    GetNode().Rect().AnchorMax = place(_anchorMax);
}

} // namespace Corvanne::Core
