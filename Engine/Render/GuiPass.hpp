#pragma once

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Math/Vector.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace Corvanne {

// The debug windows: one pass a frame, in which every page (GuiPages) draws itself with Dear ImGui and answers to
// touches and keys. They are drawn above everything else. Nothing of it exists until the first page comes.
//
// Windows are measured in units of their own, from the upper left corner of the screen, so that a page looks the same
// on every phone.
class GuiPass {
public:
    static constexpr float Width = 380; // units that span the safe area
    static Rect SafeArea();             // in units; y counts downwards
    // While any of these is held, the game hears of no touch, wheel, key or text.
    [[nodiscard]] static Subscription Cover();

    // The event system offers everything here first; true means that the game must not hear of it. What went down here
    // also comes up here.
    static bool TakeTouch(TouchKind kind, int finger, Vector2 position);
    static bool TakeWheel(Vector2 position, Vector2 steps);
    static bool TakeKey(Key key, bool down);
    static bool TakeText(const std::string& text);

    static void Run();
    static bool HasPicture(); // whether the last pass made one
    // Draws what the last pass made.
    static void Draw();
    static void Stop();

    // Remembers the control that was drawn last under this label.
    static void Mark(std::string_view label);
    // Where on the screen (in pixels) the first control with this label that can be pressed stands, or else one whose
    // label begins so. It is scrolled into view.
    static std::optional<Vector2> Find(std::string_view label);
    // The name of a window in which something is cut off at the side, if there is one.
    static std::string FindTooBroad();
};

} // namespace Corvanne
