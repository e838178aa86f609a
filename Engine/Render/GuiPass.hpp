#pragma once

union SDL_Event;

namespace Corvanne {

// The debug windows: one pass a frame, in which every page (GuiPages) draws itself with Dear ImGui and answers to
// clicks. They are drawn above everything else. Nothing of it exists until the first page comes.
class GuiPass {
public:
    // Whether the debug windows took this event for themselves.
    static bool Handle(const SDL_Event& event);
    static void Run();
    static bool HasPicture(); // whether the last pass made one
    // Draws what the last pass made.
    static void Draw();
    static void Stop();
};

} // namespace Corvanne
