/*
 * Collects pictures as vertices and indices in screen pixels and hands them to SDL in batches.
 * Quad and Mesh append to the last batch while texture, blend and clip stay the same, or else
 * start a new one, and note where each shape begins. Flush draws the batches in order and empties
 * the lists; Shapes describes what has been collected, so it has to be asked before that. Batches
 * and shapes hold positions in the shared vertex and index lists, so all of these are cleared
 * together.
 */
#include "Engine/Render/DrawList.hpp"

#include "Engine/Render/PaintedAmount.hpp"
#include "Engine/Render/Textures.hpp"

#include <SDL2/SDL.h>

namespace Corvanne {

namespace {

// Rounds to the nearest step, so 0.5 becomes 128. The clamp comes first, as a byte can't hold what
// lies beyond.
std::uint8_t Byte(float part) { return static_cast<std::uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

std::array<std::uint8_t, 4> Bytes(Color color) { return {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)}; }

// Measures the box around the corners where it lies within the clip, so a turned picture counts
// for more than it covers.
void Count(std::span<const Vector2> corners, const DrawList::Clip& clip)
{
    auto along = [&](float Vector2::* axis, int start, int length) {
        auto [least, most] = std::ranges::minmax(corners, {}, axis);
        float from = std::max(least.*axis, static_cast<float>(start));
        return std::max(std::min(most.*axis, static_cast<float>(start + length)) - from, 0.f);
    };
    auto& painted = PaintedAmount::Total();
    ++painted.Shapes;
    painted.Pixels += along(&Vector2::x, clip.x, clip.width) * along(&Vector2::y, clip.y, clip.height);
}

} // namespace

void DrawList::Begin(Clip screen)
{
    _clip = screen;
    _blend = Blend::Normal;
    _flushedBatches = 0;
}

void DrawList::Quad(const DrawState& state, const TexturePart& part, const Rect& place, Color color)
{
    Quad(state, part, place, {0, 0, 1, 1}, color);
}

void DrawList::Quad(const DrawState& state, const TexturePart& part, const Rect& place, const Rect& uv, Color color)
{
    auto bytes = Bytes(color * state.Tint);
    if (!bytes[3])
        return;
    // Local y goes up, the texture's down.
    float left = place.x, right = place.x + place.width, bottom = place.y, top = place.y + place.height;
    auto& all = part.Uv;
    // uv is a fraction of the part, not of the texture: 0.5 in a part that starts at 0.5 and is
    // 0.25 wide gives 0.625.
    float u = all.x + uv.x * all.width, v = all.y + uv.y * all.height;
    float uEnd = u + uv.width * all.width, vEnd = v + uv.height * all.height;
    // The transparent pixels around a picture are drawn, too: they make its rim smooth wherever it lies. Only up to
    // their middle, as beyond it the driver mixes in what another picture has left in the texture.
    if (part.Size.x > 0) {
        // Half a pixel of the picture, first in texture terms, then in local units: 64 pixels
        // shown 128 units wide give a stepX of 1.
        float stepU = 0.5f * all.width / part.Size.x, stepV = 0.5f * all.height / part.Size.y;
        float stepX = uv.width > 0 ? 0.5f * place.width / (uv.width * part.Size.x) : 0;
        float stepY = uv.height > 0 ? 0.5f * place.height / (uv.height * part.Size.y) : 0;
        // Only sides on the picture's own edge are widened. A piece cut from its middle keeps its
        // size and so doesn't overlap its neighbour.
        if (uv.x <= 0)
            u -= stepU, left -= stepX;
        if (uv.y <= 0)
            v -= stepV, top += stepY;
        if (uv.x + uv.width >= 0.9999f)
            uEnd += stepU, right += stepX;
        if (uv.y + uv.height >= 0.9999f)
            vEnd += stepV, bottom -= stepY;
    }
    // The driver refuses places outside the texture, even if only a rounding error led there.
    u = std::max(u, 0.f), v = std::max(v, 0.f), uEnd = std::min(uEnd, 1.f), vEnd = std::min(vEnd, 1.f);
    Vector2 corners[4] = {state.Pixels.Apply({left, top}), state.Pixels.Apply({right, top}),
                          state.Pixels.Apply({right, bottom}), state.Pixels.Apply({left, bottom})};
    // Only upright rectangles are moved to whole pixels; rounding the corners of a turned one
    // would bend it. The added 0.01 lets 9.995 become 10 instead of 9.
    if (OnWholePixels && corners[0].y == corners[1].y && corners[0].x == corners[3].x) {
        for (auto& corner : corners)
            corner = {std::floor(corner.x + 0.01f), std::floor(corner.y + 0.01f)};
        if (part.Size.x > 0) {
            uEnd = std::max(uEnd, u + 1.01f * all.width / part.Size.x);
            vEnd = std::max(vEnd, v + 1.01f * all.height / part.Size.y);
        }
    }
    // Tested before a batch is sought, so a hidden picture doesn't break up the run of its
    // neighbours.
    if (IsOutside(corners))
        return;
    Count(corners, _clip);
    auto& batch = BatchFor(part.Texture ? part.Texture : Textures::White().Texture);
    // Has to come before the vertices and indices are added, as it notes the present ends of both
    // lists.
    BeginShape(batch);
    // Indices count from the batch's first vertex, since Flush hands SDL a pointer to that one:
    // with 48 vertices held and a batch begun at 40, this quad starts at 8.
    int first = static_cast<int>(_vertices.size()) - batch.firstVertex;
    Vector2 texture[4] = {{u, v}, {uEnd, v}, {uEnd, vEnd}, {u, vEnd}};
    // One point of the white texture for all corners leaves just the color.
    if (!part.Texture)
        std::ranges::fill(texture, Textures::White().Uv.Min());
    for (int i = 0; i < 4; ++i)
        _vertices.push_back({corners[i], bytes, texture[i]});
    for (int i : {0, 1, 2, 0, 2, 3})
        _indices.push_back(first + i);
    batch.indexCount += 6;
}

void DrawList::Mesh(const DrawState& state, const TexturePart& part, std::span<const MeshVertex> vertices,
                    std::span<const int> indices)
{
    auto texture = part.Texture ? part : Textures::White();
    // Unlike a quad, a mesh is added even if it is transparent or lies outside the clip.
    auto& batch = BatchFor(texture.Texture);
    BeginShape(batch);
    int first = static_cast<int>(_vertices.size()) - batch.firstVertex;
    std::vector<Vector2> places;
    for (auto& vertex : vertices)
        _vertices.push_back({places.emplace_back(state.Pixels.Apply(vertex.Position)), Bytes(vertex.Color * state.Tint),
                             texture.Uv.Min() + vertex.Uv * texture.Uv.Size()});
    Count(places, _clip);
    for (int index : indices)
        _indices.push_back(first + index);
    batch.indexCount += static_cast<int>(indices.size());
}

bool DrawList::IsOutside(std::span<const Vector2> corners) const
{
    auto all = [&](auto test) { return std::ranges::all_of(corners, test); };
    float left = static_cast<float>(_clip.x), top = static_cast<float>(_clip.y);
    float right = left + static_cast<float>(_clip.width), bottom = top + static_cast<float>(_clip.height);
    return all([&](Vector2 p) { return p.x <= left; }) || all([&](Vector2 p) { return p.x >= right; }) ||
           all([&](Vector2 p) { return p.y <= top; }) || all([&](Vector2 p) { return p.y >= bottom; });
}

// Looks at the last batch alone, since joining an earlier one would change what covers what:
// textures A, B, A make three batches. The reference holds until the next batch is added.
DrawList::Batch& DrawList::BatchFor(SDL_Texture* texture)
{
    if (!_batches.empty()) {
        auto& last = _batches.back();
        if (last.texture == texture && last.blend == _blend && last.clip == _clip)
            return last;
    }
    return _batches.emplace_back(texture, _blend, _clip, static_cast<int>(_vertices.size()),
                                 static_cast<int>(_indices.size()), 0);
}

// The batch must be the list's own element, as its number is worked out from its distance to the
// front.
void DrawList::BeginShape(const Batch& batch)
{
    _shapes.push_back({static_cast<int>(&batch - _batches.data()), static_cast<int>(_vertices.size()),
                       static_cast<int>(_indices.size())});
}

void DrawList::Flush(SDL_Renderer* renderer, std::optional<int> blendMode)
{
    for (std::size_t i = 0; i < _batches.size(); ++i) {
        auto& batch = _batches[i];
        if (batch.clip.IsEmpty())
            continue;
        SDL_Rect clip{batch.clip.x, batch.clip.y, batch.clip.width, batch.clip.height};
        SDL_RenderSetClipRect(renderer, &clip);
        SDL_SetTextureBlendMode(batch.texture, blendMode                        ? static_cast<SDL_BlendMode>(*blendMode)
                                               : batch.blend == Blend::Additive ? SDL_BLENDMODE_ADD
                                                                                : SDL_BLENDMODE_BLEND);
        auto vertices = _vertices.data() + batch.firstVertex;
        // A batch's vertices end where the next batch begins, or with the list.
        auto end = i + 1 < _batches.size() ? _batches[i + 1].firstVertex : static_cast<int>(_vertices.size());
        int result = SDL_RenderGeometryRaw(renderer, batch.texture, &vertices->position.x, sizeof(Vertex),
                                           reinterpret_cast<const SDL_Color*>(vertices->color.data()), sizeof(Vertex),
                                           &vertices->uv.x, sizeof(Vertex), end - batch.firstVertex,
                                           _indices.data() + batch.firstIndex, batch.indexCount, sizeof(int));
        if (result != 0)
            throw std::runtime_error(std::string("The driver refuses a picture: ") + SDL_GetError());
    }
    _flushedBatches += static_cast<int>(_batches.size());
    Forget();
}

void DrawList::Forget()
{
    _vertices.clear();
    _indices.clear();
    _batches.clear();
    _shapes.clear();
}

std::vector<DrawList::Shape> DrawList::Shapes() const
{
    std::vector<Shape> shapes;
    shapes.reserve(_shapes.size());
    for (std::size_t i = 0; i < _shapes.size(); ++i) {
        auto& start = _shapes[i];
        auto& batch = _batches[start.batch];
        bool isLast = i + 1 == _shapes.size();
        std::span vertices(_vertices.begin() + start.vertex,
                           isLast ? _vertices.end() : _vertices.begin() + _shapes[i + 1].vertex);
        std::uint64_t sum = 14695981039346656037ull;
        // Takes 32-bit words one after another, so their order matters, and leaves out a rest of
        // fewer than 4 bytes.
        auto add = [&](const void* data, std::size_t size) {
            auto words = static_cast<const std::uint32_t*>(data);
            for (std::size_t word = 0; word < size / sizeof *words; ++word)
                sum = (sum ^ words[word]) * 1099511628211ull;
        };
        add(vertices.data(), vertices.size_bytes());
        // The address stands for the texture: new pixels in the same one leave the sum as it was.
        add(&batch.texture, sizeof batch.texture);
        add(&batch.clip, sizeof batch.clip);
        add(&batch.blend, sizeof batch.blend);
        // Four corners are always a rectangle's.
        if (int indices = (isLast ? static_cast<int>(_indices.size()) : _shapes[i + 1].index) - start.index;
            vertices.size() != 4)
            for (int index = 0; index < indices; ++index) {
                // Counted from the shape's own first vertex, so the sum doesn't depend on what
                // precedes it in the batch: index 9 with the batch at 40 and the shape at 48 gives
                // 1.
                int corner = _indices[start.index + index] + batch.firstVertex - start.vertex;
                add(&corner, sizeof corner);
            }

        Vector2 low = vertices.empty() ? Vector2() : vertices.front().position, high = low;
        for (auto& vertex : vertices) {
            low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
            high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
        }
        // A pixel more on each side, for smooth rims.
        int left = static_cast<int>(std::floor(low.x)) - 1, top = static_cast<int>(std::floor(low.y)) - 1;
        // From 10.2 to 20.7, left is 9 and the width 21 + 1 - 9 = 13.
        Clip place{left, top, static_cast<int>(std::ceil(high.x)) + 1 - left,
                   static_cast<int>(std::ceil(high.y)) + 1 - top};
        shapes.push_back({sum, place.Within(batch.clip)});
    }
    return shapes;
}

DrawList::Clip DrawList::Clip::Within(const Clip& other) const
{
    int left = std::max(x, other.x), top = std::max(y, other.y);
    // Rectangles that lie apart give a negative size: 0 to 10 within 20 to 25 makes 10 - 20 = -10.
    return {left, top, std::min(x + width, other.x + other.width) - left,
            std::min(y + height, other.y + other.height) - top};
}

} // namespace Corvanne
