// Small operations on nodes, graphics, rectangles and places.
#pragma once

#include "Engine/Render/Graphic.hpp"
#include "Utilities/Direction.hpp"

#include <cmath>
#include <limits>
#include <span>

namespace Corvanne::Utilities {

inline void SetLayer(Node& parent, int layer, bool includeChildren = true)
{
    parent.Layer = layer;
    if (includeChildren)
        for (auto& child : parent.Children())
            SetLayer(*child, layer);
}

inline void SetA(Graphic& graphic, float alpha) { graphic.Color.a = alpha; }
inline void SetA(Component& component, float alpha) { SetA(component.Require<Graphic>(), alpha); }
inline void SetA(std::span<Graphic* const> graphics, float alpha)
{
    for (auto graphic : graphics)
        SetA(*graphic, alpha);
}

// Compared as they are written, in 256 steps a channel.
inline bool EqualsRGBA(const Color& a, const Color& b) { return a.ToHex(true) == b.ToHex(true); }
inline bool EqualsRGB(const Color& a, const Color& b) { return a.ToHex() == b.ToHex(); }

inline bool Approximately(float a, float b)
{
    return std::abs(b - a) <
           std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}
inline bool Approximately(const Rect& a, const Rect& b)
{
    return Approximately(a.x, b.x) && Approximately(a.y, b.y) && Approximately(a.height, b.height) &&
           Approximately(a.width, b.width);
}

// The way to a neighbour, one unit long.
inline Vector2 ToVector2(Direction direction)
{
    auto offset = GetNeighbor({}, direction);
    Vector2 way{static_cast<float>(offset.X), static_cast<float>(offset.Y)};
    return way / way.Length();
}
inline Vector3 ToVector3(Direction direction)
{
    auto way = ToVector2(direction);
    return {way.x, way.y, 0};
}

inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

inline bool AlmostEqual(Vector3 a, Vector3 b, float precision)
{
    auto apart = a - b;
    return std::abs(apart.x) <= precision && std::abs(apart.y) <= precision && std::abs(apart.z) <= precision;
}

// Whether p lies on the line through r0 and r1, give or take the distance.
inline bool Collinear(Vector3 r0, Vector3 r1, Vector3 p, float distance = 0)
{
    auto toPoint = r0 - p, along = r0 - r1;
    auto square = Dot(toPoint, toPoint);
    auto projected =
        square < std::numeric_limits<float>::denorm_min() ? Vector3() : toPoint * (Dot(along, toPoint) / square);
    return std::abs(projected.Length() - along.Length()) <= distance;
}

// Whether p lies on the way from r0 to r1 or close to one of its ends.
inline bool OnLineInRange(Vector3 p, Vector3 r0, Vector3 r1, float distance = 0.2f)
{
    if ((r0 - p).Length() <= distance || (r1 - p).Length() <= distance)
        return true;
    return Collinear(r0, r1, p, distance) && Dot(p - r0, r1 - p) >= 0;
}

} // namespace Corvanne::Utilities
