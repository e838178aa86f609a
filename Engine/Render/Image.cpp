/*
 * Draws a sprite or a plain rectangle into the node's rectangle, whole or filled up to a given
 * amount. Draw asks Place for the rectangle and then goes one of three ways: a filled picture
 * through DrawFilled, a plain quad when there is no sprite, or the sprite's own drawing. The
 * geometry is worked out anew at each Draw, so changed members need no further call.
 */
#include "Engine/Render/Image.hpp"

#include <numbers>

namespace Corvanne {

SCENE_COMPONENT(Image);

void Image::Describe(MemberTable& table)
{
    Graphic::Describe(table);
    table.Member("Sprite", &Image::Sprite);
    table.Member("Type", &Image::Type);
    table.Member("FillMethod", &Image::FillMethod);
    table.Member("FillAmount", &Image::FillAmount).Range(0, 1);
    table.Member("PreserveAspect", &Image::PreserveAspect);
    table.Member("BorderScale", &Image::BorderScale);
}

void Image::SetNativeSize()
{
    auto& rect = GetNode().Rect();
    rect.AnchorMax = rect.AnchorMin;
    rect.Size = Sprite.NaturalSize();
}

Rect Image::Place() const
{
    auto area = GetNode().LocalRect();
    auto natural = PreserveAspect ? Sprite.NaturalSize() : Vector2{};
    if (natural.x <= 0 || natural.y <= 0)
        return area;
    // The smaller factor wins so that neither side sticks out: a picture of 100 by 50 in an area
    // of 300 by 300 becomes 300 by 150.
    auto size = natural * std::min(area.width / natural.x, area.height / natural.y);
    auto corner = area.Center() - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(DrawList& list, const DrawState& state)
{
    auto place = Place();
    if (Type == ImageType::Filled)
        DrawFilled(list, state, place);
    else if (!Sprite)
        list.Quad(state, {}, place, ShownColor());
    else
        Sprite.Draw(list, state, place, ShownColor(), PreserveAspect ? 0 : BorderScale);
}

void Image::DrawFilled(DrawList& list, const DrawState& state, const Rect& place) const
{
    float amount = std::clamp(FillAmount, 0.f, 1.f);
    if (amount <= 0 || place.width <= 0 || place.height <= 0)
        return;
    bool turns = FillMethod == FillMethod::Clockwise || FillMethod == FillMethod::CounterClockwise;
    auto shown = place;
    Rect uv{0, 0, 1, 1};
    switch (FillMethod) {
    case FillMethod::Left:
        shown.width *= amount, uv.width = amount;
        break;
    case FillMethod::Right:
        shown = {place.x + place.width * (1 - amount), place.y, place.width * amount, place.height};
        uv = {1 - amount, 0, amount, 1};
        break;
    // The node's y counts upwards and the texture's downwards, so the lowest quarter of the
    // picture begins at 0.75.
    case FillMethod::Bottom:
        shown.height *= amount, uv = {0, 1 - amount, 1, amount};
        break;
    case FillMethod::Top:
        shown = {place.x, place.y + place.height * (1 - amount), place.width, place.height * amount};
        uv.height = amount;
        break;
    default:
        break;
    }
    // A bar with round ends keeps them however full it is.
    if (!turns && Sprite.Border())
        return Sprite.Draw(list, state, shown, ShownColor(), BorderScale);
    auto part = Sprite ? Sprite.At(place.Size() * state.PixelsPerUnit) : TexturePart{};
    if (!turns)
        return list.Quad(state, part, shown, uv, ShownColor());

    // A fan around the middle, from the top through the corners that have been passed.
    std::vector<MeshVertex> fan;
    auto add = [&](Vector2 at) { // from -1 to 1 on both axes
        // Place and texture point are both taken from the mirrored corner, so the fan turns the
        // other way but the picture isn't mirrored.
        if (FillMethod == FillMethod::CounterClockwise)
            at.x = -at.x;
        fan.push_back({place.Center() + at * (place.Size() / 2), {(at.x + 1) / 2, (1 - at.y) / 2}, ShownColor()});
    };
    add({0, 0});
    add({0, 1});
    // A corner is passed at an odd number of eighths of the turn. An amount of 0.5 passes the two
    // on the right and ends at the middle of the bottom edge: five points and three triangles.
    constexpr std::pair<float, Vector2> corners[] = {
        {0.125f, {1, 1}}, {0.375f, {1, -1}}, {0.625f, {-1, -1}}, {0.875f, {-1, 1}}};
    for (auto& [share, corner] : corners)
        if (amount > share)
            add(corner);
    float angle = amount * 2 * std::numbers::pi_v<float>;
    Vector2 direction{std::sin(angle), std::cos(angle)};
    // Dividing by the larger coordinate moves the point from the circle out to the rectangle's
    // edge.
    add(direction / std::max(std::abs(direction.x), std::abs(direction.y)));
    std::vector<int> indices;
    for (int i = 2; i < static_cast<int>(fan.size()); ++i)
        indices.insert(indices.end(), {0, i - 1, i});
    list.Mesh(state, part, fan, indices);
}

} // namespace Corvanne
