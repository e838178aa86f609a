#include "Engine/Render/Sprite.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Render/Textures.hpp"

namespace Corvanne {

namespace {

std::string NewName()
{
    static int count = 0;
    return fmt::format("#{}", ++count);
}

// Neighbours come to their common edge by different calculations. In the middle of a pixel, where edges often lie, the
// last digit must not send them different ways.
float OnWholePixel(float at, float scale, float offset)
{
    return (std::floor(at * scale + offset + 0.51f) - offset) / scale;
}

// Moves an upright rectangle to the nearest pixels. Its edges go their own ways, so that neighbours still touch; or the
// size stays the same wherever it lies, so that one texture serves everywhere.
Rect OnWholePixels(const Rect& place, const Affine& pixels, bool keepsSize)
{
    if (pixels.b != 0 || pixels.c != 0)
        return place;
    float left = OnWholePixel(place.x, pixels.a, pixels.offset.x),
          bottom = OnWholePixel(place.y, pixels.d, pixels.offset.y);
    float right = keepsSize ? left + OnWholePixel(place.width, pixels.a, 0)
                            : OnWholePixel(place.x + place.width, pixels.a, pixels.offset.x);
    float top = keepsSize ? bottom + OnWholePixel(place.height, pixels.d, 0)
                          : OnWholePixel(place.y + place.height, pixels.d, pixels.offset.y);
    // What is thinner than a pixel stays as it is.
    return right > left && top > bottom ? Rect{left, bottom, right - left, top - bottom} : place;
}

} // namespace

Sprite Sprite::FromSource(std::shared_ptr<const PictureSource> source)
{
    Sprite sprite(NewName());
    sprite._foundPath = sprite.Path;
    sprite._picture = std::make_shared<Picture>(std::move(source));
    return sprite;
}

Sprite Sprite::FromBytes(std::string bytes, std::string_view name)
{
    return FromSource(std::make_shared<PictureSource>(name, std::move(bytes)));
}

Sprite Sprite::FromPixels(Surface pixels) { return FromSource(std::make_shared<PictureSource>(std::move(pixels))); }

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

void Sprite::Draw(DrawList& list, const DrawState& state, Rect place, Color color, float unit) const
{
    auto picture = Find();
    if (!picture || place.width <= 0 || place.height <= 0 || color.a * state.Tint.a <= 0)
        return;
    auto& matrix = state.Pixels;
    Vector2 pixelsPerUnit{std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)};
    auto& border = picture->Border();
    bool isSliced = unit > 0 && border;
    if (state.Stands)
        place = OnWholePixels(place, matrix, !isSliced);
    if (!isSliced)
        return list.Quad(state, picture->At(place.Size() * pixelsPerUnit), place, color);

    // Borders that don't fit side by side shrink together.
    auto natural = picture->NaturalSize();
    unit = std::min({unit, place.width / std::max(border.Left + border.Right, 1.f),
                     place.height / std::max(border.Bottom + border.Top, 1.f)});
    auto part = picture->At(natural * pixelsPerUnit * unit);
    float right = place.x + place.width, top = place.y + place.height;
    // Along an axis on which the picture has its own length it needs no cuts.
    bool cutsX = std::abs(place.width - natural.x * unit) > 0.01f * unit;
    bool cutsY = std::abs(place.height - natural.y * unit) > 0.01f * unit;
    struct Cut {
        float at, texture;
    };
    // Downwards, as the texture.
    std::array x{Cut{place.x, 0}, Cut{place.x + border.Left * unit, border.Left / natural.x},
                 Cut{right - border.Right * unit, 1 - border.Right / natural.x}, Cut{right, 1}};
    std::array y{Cut{top, 0}, Cut{top - border.Top * unit, border.Top / natural.y},
                 Cut{place.y + border.Bottom * unit, 1 - border.Bottom / natural.y}, Cut{place.y, 1}};
    // Between two pixels the parts would show a hairline where the processor draws them.
    if (state.Stands && matrix.b == 0 && matrix.c == 0)
        for (int i : {1, 2}) {
            x[i].at = OnWholePixel(x[i].at, matrix.a, matrix.offset.x);
            y[i].at = OnWholePixel(y[i].at, matrix.d, matrix.offset.y);
        }
    int stepX = cutsX ? 1 : 3, stepY = cutsY ? 1 : 3;
    for (int row = 0; row < 3; row += stepY)
        for (int column = 0; column < 3; column += stepX) {
            auto &left = x[column], &end = x[column + stepX], &upper = y[row], &lower = y[row + stepY];
            if (end.at <= left.at || upper.at <= lower.at)
                continue;
            // What is stretched must not mix with the pixels of the borders.
            float insetX = stepX == 1 && column == 1 ? 0.5f / part.Size.x : 0;
            float insetY = stepY == 1 && row == 1 ? 0.5f / part.Size.y : 0;
            list.Quad(state, part, {left.at, lower.at, end.at - left.at, upper.at - lower.at},
                      {left.texture + insetX, upper.texture + insetY,
                       std::max(end.texture - left.texture - 2 * insetX, 0.f),
                       std::max(lower.texture - upper.texture - 2 * insetY, 0.f)},
                      color);
        }
}

void Sprite::DrawJoined(DrawList& list, const DrawState& state, Rect place, Color color) const
{
    auto& matrix = state.Pixels;
    auto part = At(place.Size() * Vector2{std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)});
    if (!part)
        return;
    if (state.Stands)
        place = OnWholePixels(place, matrix, false);
    // From the middle of the first pixel to that of the last: beyond them begins the transparent rim.
    Vector2 inset{0.5f / part.Size.x, 0.5f / part.Size.y};
    list.Quad(state, part, place, {inset.x, inset.y, 1 - 2 * inset.x, 1 - 2 * inset.y}, color);
}

} // namespace Corvanne

namespace Corvanne::Utilities {

void JsonValue<Sprite>::Read(const Json& json, Sprite& value, JsonReader& reader)
{
    if (!json.is_string())
        reader.FailExpected("the path of a picture", json);
    auto& path = json.get_ref<const std::string&>();
    if (!path.empty() && !Assets::Exists(path))
        reader.Fail("there is no picture " + path);
    value = Sprite(path);
}

} // namespace Corvanne::Utilities
