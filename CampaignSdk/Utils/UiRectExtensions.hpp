#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Orbisk {

// Moves one edge of a rectangle to a distance from its anchors, counted inwards. The other edges stay.
class UiRectExtensions {
public:
    static void SetLeft(RectTransform& rect, float distance) { MoveLowerEdge(rect, &Vector2::x, distance); }
    static void SetRight(RectTransform& rect, float distance) { MoveUpperEdge(rect, &Vector2::x, -distance); }
    static void SetTop(RectTransform& rect, float distance) { MoveUpperEdge(rect, &Vector2::y, -distance); }
    static void SetBottom(RectTransform& rect, float distance) { MoveLowerEdge(rect, &Vector2::y, distance); }

    // Takes this part of the parent's width, in its middle, and nearly all of its height.
    static void SetHorizontalFillPercentage(RectTransform& rect, float part)
    {
        float margin = (1 - part) / 2;
        rect.AnchorMin = {margin, 0.05f};
        rect.AnchorMax = {1 - margin, 0.95f};
        rect.Size = {};
    }

private:
    static void MoveLowerEdge(RectTransform& rect, float Vector2::* axis, float offset)
    {
        float way = offset - (rect.Position.*axis - rect.Size.*axis * rect.Pivot.*axis);
        rect.Size.*axis -= way;
        rect.Position.*axis += way * (1 - rect.Pivot.*axis);
    }
    static void MoveUpperEdge(RectTransform& rect, float Vector2::* axis, float offset)
    {
        float way = offset - (rect.Position.*axis + rect.Size.*axis * (1 - rect.Pivot.*axis));
        rect.Size.*axis += way;
        rect.Position.*axis += way * rect.Pivot.*axis;
    }
};

} // namespace Corvanne::Orbisk
