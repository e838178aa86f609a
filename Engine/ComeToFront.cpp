// Apart from the rest of Application: the window system's headers define names that the engine uses too.
#include "Engine/Application.hpp"
#include "Engine/Render/Renderer.hpp"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>

namespace Corvanne {

namespace {

// SDL asks in the name of the last touch of this window. Some desktops refuse that, since the player has touched
// something else by now; so this asks without a time.
void AskWithoutTime(SDL_Window* window)
{
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11)
        return;
    auto display = info.info.x11.display;
    XEvent request{};
    request.xclient.type = ClientMessage;
    request.xclient.window = info.info.x11.window;
    request.xclient.message_type = XInternAtom(display, "_NET_ACTIVE_WINDOW", false);
    request.xclient.format = 32;
    request.xclient.data.l[0] = 1; // a program asks, not a taskbar
    XSendEvent(display, DefaultRootWindow(display), false, SubstructureNotifyMask | SubstructureRedirectMask, &request);
    XFlush(display);
}

} // namespace

void Application::ComeToFront()
{
    auto window = Renderer::Window();
    if (!window)
        return;
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
    AskWithoutTime(window);
}

} // namespace Corvanne
