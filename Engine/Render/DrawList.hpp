#pragma once

#include "Engine/Math/Vector.hpp"

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

namespace Corvanne {

// A texture, or the part of a shared one that holds a picture.
struct TexturePart {
    SDL_Texture* Texture = nullptr;
    Rect Uv{0, 0, 1, 1}; // fractions of the texture, from its upper left corner
    Vector2 Size;        // in pixels

    explicit operator bool() const { return Texture != nullptr; }
};

// What a picture must know of its surroundings to draw itself.
struct DrawState {
    Affine World;            // from the node's own coordinates to the world's
    Affine Pixels;           // from the node's own coordinates to pixels, counted from the upper left corner
    float PixelsPerUnit = 1; // how large one unit of the node's own coordinates is seen: the size to make pictures at
    Color Tint;              // colour and alpha of the groups above; the draw list applies it
    bool Stands = false;     // it has not moved since the last frame and may be put on whole pixels, to be sharp
};

// A corner of a shape, in the node's own coordinates. Uv counts within the texture part: 0, 0 is its upper left corner.
struct MeshVertex {
    Vector2 Position;
    Vector2 Uv;
    Color Color;
};

enum class Blend { Normal, Additive };

// The shapes of one frame in the order in which they are drawn. Neighbours with the same texture become one call to the
// driver. Its memory is kept from frame to frame.
class DrawList {
public:
    // A picture on a rectangle of the node's own coordinates.
    void Quad(const DrawState& state, const TexturePart& part, const Rect& place, Color color);
    // A part of the picture only, given in fractions from its upper left corner.
    void Quad(const DrawState& state, const TexturePart& part, const Rect& place, const Rect& uv, Color color);
    // Any triangles. Without a texture they are filled with their colours.
    void Mesh(const DrawState& state, const TexturePart& part, std::span<const MeshVertex> vertices,
              std::span<const int> indices);
    // For what is drawn from now on, until the next picture's turn.
    void SetBlend(Blend blend) { _blend = blend; }

    // ---- For the renderer
    // As the driver wants it: a place in pixels, a colour, a place in the texture.
    struct Vertex {
        Vector2 position;
        std::array<std::uint8_t, 4> color;
        Vector2 uv;
    };
    // Pixels from the upper left corner.
    struct Clip {
        int x = 0, y = 0, width = 0, height = 0;
        bool operator==(const Clip&) const = default;
        bool IsEmpty() const { return width <= 0 || height <= 0; }
        Clip Within(const Clip& other) const; // what both share
    };
    // For SDL's own driver. It cuts off an upright picture's place and its width each by itself, so that neighbours
    // part, and paints a plain colour where less than a pixel of the texture is wanted.
    bool OnWholePixels = false;
    void Begin(Clip screen);
    void SetClip(const Clip& clip) { _clip = clip; }
    // Hands what was drawn to the driver and forgets it. With a mode of the driver's own, everything is blended that
    // way.
    void Flush(SDL_Renderer* renderer, std::optional<int> blendMode = std::nullopt);
    bool IsEmpty() const { return _batches.empty(); }
    // One of the things that will be drawn, and where. What looks the same has the same fingerprint.
    struct Shape {
        std::uint64_t fingerprint;
        Clip place;
    };
    std::vector<Shape> Shapes() const;
    void Forget();
    int BatchCount() const { return _flushedBatches; } // since Begin

private:
    struct Batch {
        SDL_Texture* texture;
        Blend blend;
        Clip clip;
        int firstVertex, firstIndex, indexCount;
    };
    Batch& BatchFor(SDL_Texture* texture);
    void BeginShape(const Batch& batch);
    bool IsOutside(std::span<const Vector2> corners) const;

    std::vector<Vertex> _vertices;
    std::vector<int> _indices;
    std::vector<Batch> _batches;
    struct Start {
        int batch, vertex, index;
    };
    std::vector<Start> _shapes;
    Clip _clip;
    Blend _blend = Blend::Normal;
    int _flushedBatches = 0;
};

} // namespace Corvanne
