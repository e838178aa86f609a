/*
 * Fits the picture into the window and turns window points into screen pixels. SetWindow works out
 * the place and scale that FromWindow and PlaceInWindow rely on, and then publishes the size. Shot
 * and Capture both take the renderer's present picture, one for a file, the other for a sprite
 * that may be blurred.
 */
#include "Engine/Screen.hpp"

#include "Engine/Render/Renderer.hpp"
#include "Engine/Render/Textures.hpp"

#include <SDL2/SDL_image.h>

namespace Corvanne {

namespace {

struct ScreenState {
    Property<Vector2> size{{540, 960}};
    Rect place{0, 0, 540, 960}; // in the window, in pixels
    float pixelsPerUnit = 1;    // of the window system
    float narrowest = 9.f / 21, broadest = 3.f / 4;
    float left = 0, bottom = 0, right = 0, top = 0;
};

ScreenState& TheScreen()
{
    static ScreenState state;
    return state;
}

// Averages every pixel with its neighbours to both sides. It turns rows into columns, so that two rounds blur both
// ways.
Surface BlurredAndTurned(const SDL_Surface& from, int reach)
{
    Surface to(SDL_CreateRGBSurfaceWithFormat(0, from.h, from.w, 32, SDL_PIXELFORMAT_RGBA32));
    auto row = [](const SDL_Surface& surface, int y) {
        return static_cast<std::uint8_t*>(surface.pixels) + y * surface.pitch;
    };
    // Keeps a running sum of 2 * reach + 1 pixels, so the cost doesn't grow with reach; beyond the
    // edges the outermost pixel counts again. With reach 1 the row 10, 20, 30 has the sums 40, 60,
    // 80 and becomes 13, 20, 26.
    for (int y = 0; y < from.h; ++y) {
        auto pixel = [&, source = row(from, y)](int x) { return source + std::clamp(x, 0, from.w - 1) * 4; };
        std::array<int, 4> sum{};
        for (int x = -reach; x <= reach; ++x)
            for (int part = 0; part < 4; ++part)
                sum[part] += pixel(x)[part];
        for (int x = 0; x < from.w; ++x)
            for (int part = 0; part < 4; ++part) {
                row(*to, x)[y * 4 + part] = static_cast<std::uint8_t>(sum[part] / (2 * reach + 1));
                sum[part] += pixel(x + reach + 1)[part] - pixel(x - reach)[part];
            }
    }
    return to;
}

} // namespace

const Property<Vector2>& Screen::SizeChanged() { return TheScreen().size; }

float Screen::Dpi()
{
    // The window stands for the screen of a phone, or of a tablet if it is broad.
    auto size = Size();
    // The diagonal counts as 6 inches, or as 10 if the height is below 1.5 widths: 540 x 960 gives
    // about 1101 / 6 = 184.
    return size.Length() / (size.y < 1.5f * size.x ? 10.f : 6.f);
}

Rect Screen::SafeArea()
{
    auto& state = TheScreen();
    return {state.left, state.bottom, Size().x - state.left - state.right, Size().y - state.bottom - state.top};
}

void Screen::SetInsets(float left, float bottom, float right, float top)
{
    auto& state = TheScreen();
    state.left = left;
    state.bottom = bottom;
    state.right = right;
    state.top = top;
}

Rect Screen::PlaceInWindow() { return TheScreen().place; }

// Takes effect at the next SetWindow.
void Screen::SetProportions(float narrowest, float broadest)
{
    TheScreen().narrowest = narrowest;
    TheScreen().broadest = broadest;
}

void Screen::SetWindow(Vector2 size, Vector2 pixels)
{
    auto& state = TheScreen();
    state.pixelsPerUnit = pixels.x / size.x;
    // Too broad a window loses width, too narrow a one height. With the default limits 1000 x 1000
    // pixels give a picture of 750 x 1000, placed 125 from the left.
    Vector2 seen{std::min(pixels.x, std::floor(pixels.y * state.broadest)),
                 std::min(pixels.y, std::floor(pixels.x / state.narrowest))};
    state.place = {std::floor((pixels.x - seen.x) / 2), std::floor((pixels.y - seen.y) / 2), seen.x, seen.y};
    // Set last, so that those who hear of the new size find the place and scale up to date.
    state.size = seen;
}

Vector2 Screen::FromWindow(Vector2 point)
{
    auto& state = TheScreen();
    auto pixel = point * state.pixelsPerUnit - state.place.Min();
    // Window points count downwards, screen points upwards. Points beside the picture aren't
    // clamped and come out negative or larger than the size.
    return {pixel.x, state.place.height - pixel.y};
}

void Screen::Shot(const std::filesystem::path& file)
{
    auto picture = Renderer::Picture();
    // If the folder can't be made, saving fails below and throws.
    std::error_code ignored;
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path(), ignored);
    if (IMG_SavePNG(picture.get(), file.c_str()) != 0)
        throw std::runtime_error(file.string() + " can't be written: " + IMG_GetError());
}

Sprite Screen::Capture(float blur)
{
    auto picture = Renderer::Picture();
    float pixels = blur * Textures::CanvasScale();
    if (pixels < 1)
        return Sprite::FromPixels(std::move(picture));
    // Nobody sees the missing details, and a quarter of the width is done sixteen times as fast.
    picture = Shrunk(*picture, std::max(picture->w / 4, 1));
    // The picture is a quarter as wide now, so the reach is too: 40 pixels of blur give 10.
    int reach = std::max(static_cast<int>(std::lround(pixels / 4)), 1);
    // The number of rounds must be even, or the picture would stay turned; four blur twice each
    // way.
    for (int round = 0; round < 4; ++round)
        picture = BlurredAndTurned(*picture, reach);
    return Sprite::FromPixels(std::move(picture));
}

} // namespace Corvanne
