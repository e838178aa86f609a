/*
 * Draws a picture around its node: LocalBounds turns size and pivot into a place, and Draw takes
 * the first way that fits, from a plain quad where no picture is set to a joined, a straight or a
 * mirrored one.
 */
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne {

SCENE_COMPONENT(SpriteRenderer);

void SpriteRenderer::Describe(MemberTable& table)
{
    Drawable::Describe(table);
    table.Member("Sprite", &SpriteRenderer::Sprite);
    table.Member("Color", &SpriteRenderer::Color);
    table.Member("SortingLayer", &SpriteRenderer::SortingLayer);
    table.Member("SortingOrder", &SpriteRenderer::SortingOrder);
    table.Member("Size", &SpriteRenderer::Size);
    table.Member("Pivot", &SpriteRenderer::Pivot);
    table.Member("FlipX", &SpriteRenderer::FlipX);
    table.Member("FlipY", &SpriteRenderer::FlipY);
    table.Member("IsJoined", &SpriteRenderer::IsJoined);
}

Rect SpriteRenderer::LocalBounds() const
{
    auto size = Size == Vector2{} ? Sprite.NaturalSize() / Sprite::UnitsPerWorldUnit : Size;
    // The pivot falls on the node's origin: a size of 2 x 4 with the pivot {0.5, 0} gives x -1 and
    // y 0.
    return {-size.x * Pivot.x, -size.y * Pivot.y, size.x, size.y};
}

void SpriteRenderer::Draw(DrawList& list, const DrawState& state)
{
    auto place = LocalBounds();
    // At its natural size a picture needs no borders.
    float unit = Size == Vector2{} ? 0 : 1 / Sprite::UnitsPerWorldUnit;
    if (!Sprite)
        return list.Quad(state, {}, place, Color);
    if (IsJoined)
        return Sprite.DrawJoined(list, state, place, Color);
    if (!FlipX && !FlipY)
        return Sprite.Draw(list, state, place, Color, unit);
    auto flipped = state;
    // The mirror stands on the right and so acts before the node's own matrix: the picture turns
    // over about its pivot.
    flipped.Pixels = state.Pixels * Affine{FlipX ? -1.f : 1.f, 0, 0, FlipY ? -1.f : 1.f, {}};
    Sprite.Draw(list, flipped, place, Color, unit);
}

} // namespace Corvanne
