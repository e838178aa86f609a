#pragma once

#include "Engine/Render/DrawList.hpp"

#include <memory>
#include <string>

struct SDL_Surface;

namespace Corvanne {

class Picture;
class PictureSource;
struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const;
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

// A picture by its path in Assets/ ("Art/UI/coin.svg"), or one that was made while the game runs. It is a value: copy
// it, compare it, assign another path.
struct Sprite {
    std::string Path;

    Sprite() = default;
    Sprite(std::string path) : Path(std::move(path)) {}
    Sprite(const char* path) : Path(path) {}
    // From the bytes of a PNG, JPEG or SVG file; throws if they are anything else. The name is for messages.
    static Sprite FromBytes(std::string bytes, std::string_view name);
    static Sprite FromSource(std::shared_ptr<const PictureSource> source);
    static Sprite FromPixels(Surface pixels);

    explicit operator bool() const { return !Path.empty(); }
    bool operator==(const Sprite& other) const { return Path == other.Path; }

    // In canvas units; 100 of them are one unit of the world. Zero for a picture that can't be read.
    Vector2 NaturalSize() const;
    static constexpr float UnitsPerWorldUnit = 100;
    // The edges that keep their size when the picture is stretched.
    struct Borders {
        float Left = 0, Bottom = 0, Right = 0, Top = 0;
        bool operator==(const Borders&) const = default;
        explicit operator bool() const { return *this != Borders{}; }
    };
    Borders Border() const;
    // The picture as it is to be shown at a size in pixels.
    TexturePart At(Vector2 pixels) const;

    // Draws it on a rectangle. Borders keep their size, a picture unit being `unit` long in the node's coordinates;
    // with 0 the whole picture is stretched.
    void Draw(DrawList& list, const DrawState& state, Rect place, Color color, float unit) const;
    // The same with a sharp rim, for pictures that lie side by side as one: not even moving or half transparent do they
    // show where they meet.
    void DrawJoined(DrawList& list, const DrawState& state, Rect place, Color color) const;

private:
    Picture* Find() const;
    mutable std::shared_ptr<Picture> _picture;
    mutable std::string _foundPath;
};

} // namespace Corvanne

namespace Corvanne::Utilities {

template <>
struct JsonValue<Sprite> {
    static void Read(const Json& json, Sprite& value, JsonReader& reader);
    static Json Write(const Sprite& value, JsonWriter&) { return value.Path; }
};

} // namespace Corvanne::Utilities
