#include "Engine/Screen.hpp"

#include "Engine/Render/Renderer.hpp"

#include <SDL2/SDL_image.h>

namespace Corvanne::Engine {

namespace {

// Width by height of the broadest tablet and the longest phone.
constexpr float Broadest = 3.f / 4, Longest = 9.f / 21;

struct ScreenState {
    Property<Vector2> size{{540, 960}};
    Rect place{0, 0, 540, 960}; // in the window, in pixels
    float pixelsPerUnit = 1;    // of the window system
    float left = 0, bottom = 0, right = 0, top = 0;
};

ScreenState& State()
{
    static ScreenState state;
    return state;
}

} // namespace

const Property<Vector2>& Screen::SizeChanged() { return State().size; }

float Screen::Dpi()
{
    // The window stands for the screen of a phone, or of a tablet if it is broad.
    auto size = Size();
    return size.Length() / (size.y < 1.5f * size.x ? 10.f : 6.f);
}

Rect Screen::SafeArea()
{
    auto& state = State();
    return {state.left, state.bottom, Size().x - state.left - state.right, Size().y - state.bottom - state.top};
}

void Screen::SetInsets(float left, float bottom, float right, float top)
{
    auto& state = State();
    state.left = left;
    state.bottom = bottom;
    state.right = right;
    state.top = top;
}

Rect Screen::PlaceInWindow() { return State().place; }

void Screen::SetWindow(Vector2 size, Vector2 pixels)
{
    auto& state = State();
    state.pixelsPerUnit = pixels.x / size.x;
    Vector2 seen{std::min(pixels.x, std::floor(pixels.y * Broadest)),
                 std::min(pixels.y, std::floor(pixels.x / Longest))};
    state.place = {std::floor((pixels.x - seen.x) / 2), std::floor((pixels.y - seen.y) / 2), seen.x, seen.y};
    state.size = seen;
}

Vector2 Screen::FromWindow(Vector2 point)
{
    auto& state = State();
    auto pixel = point * state.pixelsPerUnit - state.place.Min();
    return {pixel.x, state.place.height - pixel.y};
}

void Screen::Shot(const std::filesystem::path& file)
{
    auto picture = Renderer::Picture();
    std::error_code ignored;
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path(), ignored);
    if (IMG_SavePNG(picture.get(), file.c_str()) != 0)
        throw std::runtime_error(file.string() + " can't be written: " + IMG_GetError());
}

} // namespace Corvanne::Engine
