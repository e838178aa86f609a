/*
 * Finds the part of the screen to draw again by comparing the fingerprints of two frames in both
 * directions. Shapes that only one of them has add their places to the part; a new screen or a
 * changed order gives the whole screen.
 */
#include "Engine/Render/ScreenChanges.hpp"

#include <algorithm>

namespace Corvanne {

namespace {

using Shapes = std::vector<DrawList::Shape>;

void Include(DrawList::Clip& part, const DrawList::Clip& place)
{
    if (place.IsEmpty())
        return;
    if (part.IsEmpty()) {
        part = place;
        return;
    }
    // Right and bottom come first, as they need the old x and y.
    int right = std::max(part.x + part.width, place.x + place.width);
    int bottom = std::max(part.y + part.height, place.y + place.height);
    part.x = std::min(part.x, place.x);
    part.y = std::min(part.y, place.y);
    part.width = right - part.x;
    part.height = bottom - part.y;
}

// The fingerprints of the shapes that the other frame has, too. The places of all others are included in the part.
std::vector<std::uint64_t> FindCommon(const Shapes& shapes, const Shapes& others, DrawList::Clip& part)
{
    std::vector<std::uint64_t> known, common;
    for (auto& other : others)
        known.push_back(other.fingerprint);
    // Sorted only for the search; the result keeps drawing order.
    std::ranges::sort(known);
    for (auto& shape : shapes)
        if (std::ranges::binary_search(known, shape.fingerprint))
            common.push_back(shape.fingerprint);
        else
            Include(part, shape.place);
    return common;
}

} // namespace

DrawList::Clip ScreenChanges::Find(Shapes shapes, const DrawList::Clip& screen)
{
    bool isOther = std::exchange(_screen, screen) != screen;
    auto last = std::exchange(_last, std::move(shapes));
    DrawList::Clip part;
    // A, B, C followed by A, C, D has A, C in common both ways, so B and D make the part. B, A
    // after A, B differs.
    bool isInOrder = FindCommon(last, _last, part) == FindCommon(_last, last, part);
    return isOther || !isInOrder ? screen : part;
}

} // namespace Corvanne
