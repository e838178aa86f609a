#pragma once

#include "Engine/Render/PictureSource.hpp"

#include <string>

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

namespace Corvanne {

// The window and what is drawn into it: all cameras, back to front, then the debug windows.
class Renderer {
public:
    struct Options {
        std::string title;
        int width = 0, height = 0; // in the window system's units; 0 takes what fits the display
        float shape = 9.f / 16;    // then
        std::string firstPicture;  // is made while the driver starts
        bool offscreen = false;    // draws without a display
        bool inBackground = true;  // some pictures get sharp a few frames late instead of holding up the game
    };
    // Throws with one line that says why if there can be no window.
    static void Start(const Options& options);
    static void Stop();
    static bool IsRunning() { return Driver() != nullptr; }

    // Takes note of what happened to the window.
    static void Handle(const SDL_Event& event);
    // Draws everything and shows it.
    static void DrawFrame();
    // Without a display most frames are seen by nobody, and only those of which somebody wants a picture are drawn.
    // From now on all are, for those who measure.
    static void DrawUnseen();
    // What a player would see now, without the border around it.
    static Surface Picture();
    // The same as a texture, without the debug windows. Nothing leaves the graphics card, so it costs no more than a
    // frame.
    static Sprite Snapshot();
    static Surface PixelsOf(const Sprite& snapshot);

    static SDL_Window* Window();
    static SDL_Renderer* Driver();
    // Whether showing a frame waits for the display.
    static bool WaitsForDisplay();
    // What a frame cost outside the engine.
    struct Costs {
        int batches = 0;   // calls that draw
        double driver = 0; // seconds of processor time
    };
    static const Costs& LastFrame();
};

} // namespace Corvanne
