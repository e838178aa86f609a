#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Observables/Subscription.hpp"

union SDL_Event;

namespace Corvanne {

// The debug windows: one pass a frame, in which every page draws itself with Dear ImGui and answers to clicks. They are
// drawn above everything else. Nothing of it exists until the first page comes.
class GuiPass {
public:
    // Calls the page in every pass, in the order in which they came.
    [[nodiscard]] static Subscription Add(IGuiRenderable& page);

    // ---- For the application
    // Whether the debug windows took this event for themselves.
    static bool Handle(const SDL_Event& event);
    static void Run();
    // Draws what the last pass made.
    static void Draw();
    static void Stop();
};

} // namespace Corvanne
