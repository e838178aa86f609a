#include "Engine/Render/Sprite.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Render/Textures.hpp"

namespace Corvanne::Engine {

namespace {

std::string NewName()
{
    static int count = 0;
    return fmt::format("#{}", ++count);
}

} // namespace

Sprite Sprite::FromBytes(std::string bytes, std::string_view name)
{
    Sprite sprite(NewName());
    sprite._foundPath = sprite.Path;
    sprite._picture = std::make_shared<Picture>(std::make_shared<PictureSource>(name, std::move(bytes)));
    return sprite;
}

Sprite Sprite::FromPixels(Surface pixels)
{
    Sprite sprite(NewName());
    sprite._foundPath = sprite.Path;
    sprite._picture = std::make_shared<Picture>(std::make_shared<PictureSource>(std::move(pixels)));
    return sprite;
}

Picture* Sprite::Find() const
{
    if (_foundPath != Path) {
        _picture = Path.empty() ? nullptr : Textures::Find(Path);
        _foundPath = Path;
    }
    return _picture.get();
}

Vector2 Sprite::NaturalSize() const
{
    auto picture = Find();
    return picture ? picture->NaturalSize() : Vector2{};
}

Sprite::Borders Sprite::Border() const
{
    auto picture = Find();
    return picture ? picture->Border() : Borders{};
}

TexturePart Sprite::At(Vector2 pixels) const
{
    auto picture = Find();
    return picture ? picture->At(pixels) : TexturePart{};
}

void Sprite::Draw(DrawList& list, const DrawState& state, const Rect& place, Color color, float unit) const
{
    auto picture = Find();
    if (!picture || place.width <= 0 || place.height <= 0 || color.a * state.Tint.a <= 0)
        return;
    auto& matrix = state.Pixels;
    Vector2 pixelsPerUnit{std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)};
    auto& border = picture->Border();
    if (unit <= 0 || !border)
        return list.Quad(state, picture->At(place.Size() * pixelsPerUnit), place, color);

    // Borders that don't fit side by side shrink together.
    auto natural = picture->NaturalSize();
    unit = std::min({unit, place.width / std::max(border.Left + border.Right, 1.f),
                     place.height / std::max(border.Bottom + border.Top, 1.f)});
    auto part = picture->At(natural * pixelsPerUnit * unit);
    float right = place.x + place.width, top = place.y + place.height;
    std::array x{place.x, place.x + border.Left * unit, right - border.Right * unit, right};
    std::array y{top, top - border.Top * unit, place.y + border.Bottom * unit, place.y}; // downwards, as the texture
    std::array u{0.f, border.Left / natural.x, 1 - border.Right / natural.x, 1.f};
    std::array v{0.f, border.Top / natural.y, 1 - border.Bottom / natural.y, 1.f};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            Rect piece{x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]};
            if (piece.width > 0.001f * unit && piece.height > 0.001f * unit)
                list.Quad(state, part, piece, {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]},
                          color);
        }
}

} // namespace Corvanne::Engine

namespace Corvanne::Utilities {

void JsonValue<Engine::Sprite>::Read(const Json& json, Engine::Sprite& value, JsonReader& reader)
{
    if (!json.is_string())
        reader.FailExpected("the path of a picture", json);
    auto& path = json.get_ref<const std::string&>();
    if (!path.empty() && !Engine::Assets::Exists(path))
        reader.Fail("there is no picture " + path);
    value = Engine::Sprite(path);
}

} // namespace Corvanne::Utilities
