#pragma once

#include "Engine/Render/Sprite.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace Corvanne {

// Where the pixels of a picture come from: the bytes of an SVG, PNG or JPEG file, or a surface. Every size is made from
// the original. Drawings take long, so the results are kept in a folder of the machine's cache. Any thread may ask.
class PictureSource {
public:
    // Throws if the bytes are not a picture. The name is for messages. Whatever isn't one of the game's own files comes
    // with the size of the screen, in pixels, and is never larger: such a file may be made to do harm, so another
    // process decodes it, which takes a moment.
    PictureSource(std::string_view name, std::string bytes, std::optional<Vector2> screen = std::nullopt);
    explicit PictureSource(Surface pixels);
    // Takes over a texture of its own, which is then shown as it is at every size.
    explicit PictureSource(const TexturePart& texture);
    PictureSource(const PictureSource&) = delete;
    ~PictureSource();

    const std::string& Name() const { return _name; } // empty for one that was made while the game runs
    // In the picture's own units.
    Vector2 Size() const { return _size; }
    const TexturePart& Texture() const { return _texture; } // if it has one
    // Such a picture may be large, and no frame waits until one of its sizes is made.
    bool IsFromOutside() const { return _isFromOutside; }
    // No larger one has more to show.
    int MaximumWidth() const;
    // The picture at a width in pixels, its height to match, with a transparent edge of one pixel around it that
    // carries on its colours. So neither its rim nor its neighbours in a shared texture shine through.
    Surface Make(int width) const;
    // Finds the place of the cache of finished pictures. Other threads use it, and must not read the environment while
    // somebody changes that.
    static void FindCache();
    // Keeps the cache from growing for good: what was made longest ago goes first.
    static void TidyCache();

private:
    std::string _name;
    std::string _drawing; // the text of an SVG file of the game
    Surface _pixels;      // any other picture
    TexturePart _texture;
    Vector2 _size;
    bool _isFromOutside = false;
};

// Smaller by averaging, so that no detail flickers in and out. A last row that is covered only in part is see-through.
Surface Shrunk(const SDL_Surface& from, int width);
// Whether there is nothing to see in it.
bool IsBlank(const SDL_Surface& pixels);
// The same picture with a transparent edge of one pixel.
Surface WithEdge(const SDL_Surface& pixels);

} // namespace Corvanne
