/*
 * Lists the masks that are enabled and draws the shape of one: the hooks add a mask to a shared
 * list and take it out again, Active hands that list out, and Draw settles the place first and
 * then fills it.
 */
#include "Engine/Render/SpriteMask.hpp"

namespace Corvanne {

SCENE_COMPONENT(SpriteMask);

namespace {

std::vector<SpriteMask*>& Masks()
{
    static std::vector<SpriteMask*> all;
    return all;
}

} // namespace

void SpriteMask::Describe(MemberTable& table)
{
    table.Member("Sprite", &SpriteMask::Sprite);
    table.Member("Size", &SpriteMask::Size);
}

const std::vector<SpriteMask*>& SpriteMask::Active() { return Masks(); }
void SpriteMask::Enabled() { Masks().push_back(this); }
void SpriteMask::Disabled() { std::erase(Masks(), this); }

void SpriteMask::Draw(DrawList& list, const DrawState& state) const
{
    bool onCanvas = GetNode().HasRect();
    auto place = onCanvas ? GetNode().LocalRect() : Rect{};
    if (!onCanvas || Size != Vector2{}) {
        // In the world a picture of 250 x 100 canvas units becomes 2.5 x 1 around the node's
        // origin.
        auto size = Size == Vector2{} ? Sprite.NaturalSize() / Sprite::UnitsPerWorldUnit : Size;
        auto corner = place.Center() - size / 2;
        place = {corner.x, corner.y, size.x, size.y};
    }
    if (Sprite)
        Sprite.Draw(list, state, place, {}, onCanvas ? 1 : 1 / Sprite::UnitsPerWorldUnit);
    else
        list.Quad(state, {}, place, {});
}

} // namespace Corvanne
