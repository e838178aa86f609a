// Touches as components hear of them. A component takes an event by implementing the interface of that name; the event
// goes to the node that was touched or, if nothing there takes it, to the nearest node above that does.
#pragma once

#include "Engine/Scene/Node.hpp"

#include <limits>
#include <vector>

namespace Corvanne {

enum class PointerButton { Left, Right, Middle };

// One finger, from touching down to lifting off. Everyone who is told of the finger gets the same record. Screen
// positions are pixels from the lower left corner.
struct PointerEvent {
    int PointerId = 0; // the first finger and the mouse are 0
    PointerButton Button = PointerButton::Left;
    Vector2 ScreenPosition;
    Vector2 Delta; // the last movement; zero once the finger rests
    Vector2 PressPosition;
    Vector2 Scroll;                    // steps of the wheel, for IScroll only
    Handle<Node> Pressed;              // who was told of the press; empty if there is none or it is gone
    Handle<Node> Dragged;              // who is told of the dragging
    Handle<Node> Over;                 // the topmost node under the finger
    std::vector<Handle<Node>> Hovered; // that node and all above it
    double PressedAt = 0;              // on the unscaled clock
    // When a finger last came down on what this one presses; long ago if it wasn't lately.
    double TouchedBefore = -std::numeric_limits<double>::infinity();
    bool Dragging = false;
    bool UseDragThreshold = true; // an IPotentialDrag may clear it, to be dragged from the first pixel on
    bool MayClick = true;         // an IPotentialDrag may clear it, if the finger only stops what moved

    // Where the finger is in the world, seen through the camera that shows what was pressed.
    Vector3 World() const;
    Vector3 ToWorld(Vector2 screen) const;
    bool IsOver(const Node& node) const;
};

struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
// Goes to the node that was pressed, wherever the finger is lifted.
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
// Pressed and released on the same node, without dragging. Comes after OnPointerUp.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Enter and exit follow the finger, pressed or dragging as it may be, and reach the touched node and all above it.
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
// The finger went down on something that can be dragged.
struct IPotentialDrag {
    virtual ~IPotentialDrag() = default;
    virtual void OnPotentialDrag(PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct IDrag {
    virtual ~IDrag() = default;
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct IEndDrag {
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct IScroll {
    virtual ~IScroll() = default;
    virtual void OnScroll(PointerEvent& event) = 0;
};
// The node was chosen by a press on it, or another one was.
struct ISelected {
    virtual ~ISelected() = default;
    virtual void OnSelected() = 0;
    virtual void OnDeselected() = 0;
};

// Hands an event to every active component of the node that takes it, in their order: Send(node, &IDrag::OnDrag,
// event). Answers whether there was one. A handler that throws is logged, and the others are still called.
template <class I, class... Args>
bool Send(Node* node, void (I::*call)(Args...), std::type_identity_t<Args>... args)
{
    if (!node || !node->IsActiveInHierarchy())
        return false;
    bool taken = false;
    for (auto components = node->Components(); auto& component : components) {
        auto taker = component->IsActiveAndEnabled() ? dynamic_cast<I*>(component.get()) : nullptr;
        if (!taker)
            continue;
        taken = true;
        try {
            (taker->*call)(args...);
        } catch (...) {
            Log::Exception(std::current_exception(), component->Place() + " failed on a touch");
        }
    }
    return taken;
}

// Hands an event to every taker on the nodes above this one, level by level.
template <class I, class... Args>
void SendAbove(const Node& node, void (I::*call)(Args...), std::type_identity_t<Args>... args)
{
    for (Handle<Node> above = node.Parent(); above;) {
        Handle<Node> next = above->Parent();
        Send<I, Args...>(above, call, args...);
        above = next;
    }
}

// The node itself or the nearest above it with an active component that takes such events.
template <class... I>
Node* FindTaker(Node* node)
{
    for (; node; node = node->Parent())
        for (auto& component : node->Components())
            if (component->IsActiveAndEnabled() && (dynamic_cast<I*>(component.get()) || ...))
                return node;
    return nullptr;
}

} // namespace Corvanne
