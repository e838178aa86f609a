#pragma once

#include "Engine/Render/Sprite.hpp"

#include <string>

namespace Corvanne::Engine {

// Where the pixels of a picture come from: the bytes of an SVG, PNG or JPEG file, or a surface. Every size is made from
// the original. Drawings take long, so the results are kept in a folder of the machine's cache. Any thread may ask.
class PictureSource {
public:
    // Throws if the bytes are no picture. The name is for messages.
    PictureSource(std::string_view name, std::string bytes);
    explicit PictureSource(Surface pixels);

    // In the picture's own units.
    Vector2 Size() const { return _size; }
    // No larger one has more to show.
    int MaximumWidth() const;
    // The picture at a width in pixels, its height to match, with a transparent edge of one pixel around it that
    // carries on its colours. So neither its rim nor its neighbours in a shared texture shine through.
    Surface Make(int width) const;

private:
    Surface Draw(int width) const;

    std::string _name;
    std::string _drawing; // the text of an SVG file
    Surface _pixels;      // any other picture
    Vector2 _size;
};

// The same picture with a transparent edge of one pixel.
Surface WithEdge(const SDL_Surface& pixels);

} // namespace Corvanne::Engine
