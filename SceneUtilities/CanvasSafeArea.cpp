/*
 * Gathers the "SafeArea" nodes below the canvas once, then sets their anchors from the screen's
 * safe area in each late update. A node that is added or renamed later is missed until
 * RecalculateAll runs.
 */
#include "SceneUtilities/CanvasSafeArea.hpp"

#include "Engine/Screen.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(CanvasSafeArea);

void CanvasSafeArea::Describe(MemberTable& table)
{
    table.Member("TopCoefficient", &CanvasSafeArea::TopCoefficient).Range(0, 1);
    table.Member("BottomCoefficient", &CanvasSafeArea::BottomCoefficient).Range(0, 1);
}

void CanvasSafeArea::RecalculateAll()
{
    // New entries start with an empty rectangle, so the Fit below sets their anchors afresh.
    _children.clear();
    Collect(GetNode());
    Fit();
}

void CanvasSafeArea::Collect(Node& node)
{
    if (node.HasRect() && node.Name.starts_with("SafeArea"))
        _children.push_back({node, {}});
    for (auto& child : node.Children())
        Collect(*child);
}

void CanvasSafeArea::Fit()
{
    auto screen = Screen::Size();
    for (auto& [node, safeArea] : _children) {
        if (!node)
            continue;
        auto area = CalculateSafeArea(*node);
        // Anchors are left alone while the area in pixels stays the same.
        if (area == safeArea)
            continue;
        safeArea = area;
        node->Rect().AnchorMin = {area.x / screen.x, area.y / screen.y};
        node->Rect().AnchorMax = {(area.x + area.width) / screen.x, (area.y + area.height) / screen.y};
    }
}

Rect CanvasSafeArea::CalculateSafeArea(const Node& node) const
{
    auto provider = node.Get<ISafeAreaOffset>();
    auto offset = provider ? static_cast<float>(provider->BottomOffset()) : 0;
    auto safe = Screen::SafeArea();
    auto bottomReach = std::abs(1 - BottomCoefficient) * safe.y;
    auto topReach = std::abs(1 - TopCoefficient) * (Screen::Size().y - safe.height - safe.y);
    // The offset lifts the lower edge and leaves the upper one. With safe.y 60, height 2200,
    // BottomCoefficient 0, TopCoefficient 1 and offset 50, y is 50 and the height 2210.
    return {safe.x, safe.y - bottomReach + offset, safe.width, safe.height + bottomReach + topReach - offset};
}

} // namespace Corvanne::Utilities
