#pragma once

#include "Engine/Math/Vector.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Render/Sprite.hpp"

#include <filesystem>

namespace Corvanne {

// The picture that the program fills. In a window whose proportions it doesn't allow, it stands in the middle, as large
// as it can be.
class Screen {
public:
    // In pixels. Places on the screen are pixels, too, counted from the lower left corner.
    static Vector2 Size() { return SizeChanged().Value(); }
    static const Property<Vector2>& SizeChanged();
    static float Dpi(); // as of the phone or tablet that the window stands for
    // What no camera hole or rounded corner covers.
    static Rect SafeArea();
    static void SetInsets(float left, float bottom, float right, float top);

    // Where a point of the window (as the window system counts, from the upper left) lies on the screen.
    static Vector2 FromWindow(Vector2 point);
    // Writes what a player would see now as a PNG file; throws if it can't.
    static void Shot(const std::filesystem::path& file);

    // A picture of what a player would see now. Blurred, it serves as a quiet background: blur is a length in canvas
    // units.
    static Sprite Capture(float blur = 0);

    // The least and the greatest width by height that a picture may have; to be set before the window opens.
    static void SetProportions(float narrowest, float broadest);
    // Told by the renderer: the window in its own units and in pixels.
    static void SetWindow(Vector2 size, Vector2 pixels);
    // The screen's place in the window, in pixels from the upper left corner.
    static Rect PlaceInWindow();
};

} // namespace Corvanne
