/*
 * Cuts the target's rectangle out of the rendered screen and returns it as a sprite, once the
 * frame has ended.
 */
#include "LevelEditor/Screenshots/ScreenShotsSaver.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Renderer.hpp"

#include <SDL2/SDL.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ScreenShotsSaver);

void ScreenShotsSaver::Describe(MemberTable& table) { table.Member("Target", &ScreenShotsSaver::_target).Required(); }

Task<Sprite> ScreenShotsSaver::TakeScreenShot()
{
    co_await EndOfFrame(DestroyToken());
    auto camera = Camera::For(*_target);
    auto corners = _target->WorldCorners();
    auto low = camera->WorldToScreen({corners[0], 0}), high = camera->WorldToScreen({corners[2], 0});
    auto screen = Renderer::Picture();
    auto pixel = [](float place) { return static_cast<int>(std::nearbyint(place)); };
    // Camera places count from the bottom and SDL rows from the top: on a screen 1080 high, an
    // upper edge at 900 becomes row 180.
    SDL_Rect part{pixel(low.x), screen->h - pixel(high.y), pixel(high.x) - pixel(low.x), pixel(high.y) - pixel(low.y)};
    Surface picture(SDL_CreateRGBSurfaceWithFormat(0, part.w, part.h, 32, SDL_PIXELFORMAT_RGBA32));
    // Without this, a screen surface set to blend would mix its pixels with the empty target
    // instead of copying them.
    SDL_SetSurfaceBlendMode(screen.get(), SDL_BLENDMODE_NONE);
    SDL_BlitSurface(screen.get(), &part, picture.get(), nullptr);
    co_return Sprite::FromPixels(std::move(picture));
}

} // namespace Corvanne::LevelEditor
