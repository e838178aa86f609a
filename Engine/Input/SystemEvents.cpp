/*
 * Turns the window system's events into calls of EventSystem. Take picks a helper by the event's
 * type; fingers, mouse buttons and motion all end in Touch, with a kind, a pointer number and a
 * place converted by Screen::FromWindow. Fingers get their numbers from a shared table, where a
 * Down takes a place and an Up frees it, so the moves of a finger that has no place are dropped.
 */
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Screen.hpp"

#include <SDL.h>

namespace Corvanne {

namespace {

// The window system gives fingers any numbers; ours count from 0. Free places hold no finger.
std::vector<std::optional<SDL_FingerID>> fingers;

// Only a new finger may take a place: the first free one, else one added at the end. If fingers 0
// and 1 are down and 0 is lifted, the next finger becomes 0 while 1 keeps its number. An unknown
// finger gives -1.
int NumberOf(SDL_FingerID id, bool isNew)
{
    auto place = std::ranges::find(fingers, std::optional(id));
    if (place == fingers.end() && isNew) {
        place = std::ranges::find(fingers, std::optional<SDL_FingerID>());
        if (place == fingers.end())
            place = fingers.emplace(place);
        *place = id;
    }
    return place == fingers.end() ? -1 : static_cast<int>(place - fingers.begin());
}

void TakeFinger(const SDL_TouchFingerEvent& event, TouchKind kind)
{
    auto finger = NumberOf(event.fingerId, kind == TouchKind::Down);
    if (finger < 0)
        return;
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetWindowFromID(event.windowID), &width, &height);
    // SDL reports touches as fractions of the window, so 0.5 in a window 800 wide becomes 400.
    Vector2 place{event.x * static_cast<float>(width), event.y * static_cast<float>(height)};
    EventSystem::Touch(kind, finger, Screen::FromWindow(place));
    // The place is emptied, not erased, as erasing would shift the numbers of the fingers after
    // it.
    if (kind == TouchKind::Up)
        fingers[static_cast<std::size_t>(finger)].reset();
}

Vector2 Place(int x, int y) { return Screen::FromWindow({static_cast<float>(x), static_cast<float>(y)}); }

void TakeButton(const SDL_MouseButtonEvent& event)
{
    // Touch screens report their fingers once more as a mouse.
    if (event.which == SDL_TOUCH_MOUSEID)
        return;
    auto kind = event.state == SDL_PRESSED ? TouchKind::Down : TouchKind::Up;
    if (event.button == SDL_BUTTON_LEFT)
        EventSystem::Touch(kind, 0, Place(event.x, event.y));
    else if (event.button == SDL_BUTTON_RIGHT)
        EventSystem::Touch(kind, EventSystem::RightButton, Place(event.x, event.y));
    else if (event.button == SDL_BUTTON_MIDDLE)
        EventSystem::Touch(kind, EventSystem::MiddleButton, Place(event.x, event.y));
}

void TakeMotion(const SDL_MouseMotionEvent& event)
{
    if (event.which == SDL_TOUCH_MOUSEID)
        return;
    auto place = Place(event.x, event.y);
    // In a motion event, state is a mask of all held buttons, so one movement may be told to
    // several pointers.
    if (event.state & SDL_BUTTON_RMASK)
        EventSystem::Touch(TouchKind::Move, EventSystem::RightButton, place);
    if (event.state & SDL_BUTTON_MMASK)
        EventSystem::Touch(TouchKind::Move, EventSystem::MiddleButton, place);
    // Pointer 0 hears of the movement whether or not a button is held.
    EventSystem::Touch(TouchKind::Move, 0, place);
}

} // namespace

void EventSystem::Take(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return TakeButton(event.button);
    case SDL_MOUSEMOTION:
        return TakeMotion(event.motion);
    case SDL_MOUSEWHEEL:
        return Wheel(Place(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
        return TakeFinger(event.tfinger, TouchKind::Down);
    case SDL_FINGERMOTION:
        return TakeFinger(event.tfinger, TouchKind::Move);
    case SDL_FINGERUP:
        return TakeFinger(event.tfinger, TouchKind::Up);
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
        // Key has int as its fixed type, so the cast keeps even codes that the enum doesn't name.
        auto key = event.key.keysym.sym == SDLK_AC_BACK ? Key::Back : static_cast<Key>(event.key.keysym.sym);
        return PutKey(key, event.type == SDL_KEYDOWN);
    }
    case SDL_TEXTINPUT:
        return EnterText(event.text.text);
    default:
        return;
    }
}

} // namespace Corvanne
