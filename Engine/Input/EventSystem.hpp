#pragma once

#include "Engine/Input/Keys.hpp"
#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>
#include <vector>

union SDL_Event;

namespace Corvanne {

enum class TouchKind { Down, Move, Up, Cancel };

// A finger on the screen.
struct TouchInfo {
    int FingerId;
    Vector2 Position;
};

// Turns touches and keys into events of nodes. Touches are queued and handed out at the start of the frame.
//
// The press, its release and its dragging belong to the node that was pressed, wherever the finger goes; entering and
// leaving follow what lies under the finger. Canvas graphics come before colliders of the world, and only the topmost
// of all is touched. A node that was destroyed or recycled meanwhile hears nothing more.
class EventSystem {
public:
    // Nodes hear of no touches while any of these is held. A finger that is down at that time is taken off what it
    // pressed without a click, and counts again only after it has been lifted.
    static Subscription Block();
    static bool IsBlocked();

    // Fingers on the screen. One that goes down or up is counted while the nodes hear of it.
    static int TouchCount() { return static_cast<int>(Touches().size()); }
    static const std::vector<TouchInfo>& Touches();
    // The first finger or the left mouse button, whoever is touched and even while blocked.
    static bool PrimaryWentDown(); // in this frame
    static bool PrimaryWentUp();
    static bool PrimaryIsHeld();
    static Vector2 PrimaryPosition(); // the last one, if no finger is down
    // With it switched off, further fingers are passed over while one is down. It is on at the start.
    static void SetMultiTouch(bool on);

    // Everything at that place of the screen that can be touched, front to back.
    static std::vector<Node*> HitAll(Vector2 screen);

    // What was last pressed, if it can be selected; typed text goes there.
    static Node* Selected();
    static void Select(Node* node);

    static Subject<Key>& KeyDown();
    static Subject<Key>& KeyUp();
    static bool ControlIsHeld(); // with which other keys are commands
    static Subject<const std::string&>& TextEntered();
    // Whoever answers to a key going down may keep its release from everybody: an Escape that ends typing closes no
    // panel.
    static void SwallowRelease(Key key);

    // What the window system, walkthroughs and tests put in. Positions are pixels from the lower left corner. Fingers
    // count from 0; the other mouse buttons are pointers of their own, not fingers.
    static void Touch(TouchKind kind, int finger, Vector2 position);
    static constexpr int RightButton = -2, MiddleButton = -3;
    static void Wheel(Vector2 position, Vector2 steps);
    static void PutKey(Key key, bool down);
    static void PressKey(Key key); // down and up
    static void EnterText(std::string text);
    static void Take(const SDL_Event& event);

    // Hands out what was queued; the application calls it first in every frame.
    static void Dispatch();
    // Forgets all fingers, holds and subscribers.
    static void Reset();
    // A finger that moves less far than this (in pixels) still clicks.
    static float DragThreshold();
};

} // namespace Corvanne
