#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Widgets/Layout.hpp"

#include "Engine/Input/PointerEvent.hpp"

namespace Corvanne {

enum class ScrollMovement {
    Unrestricted,
    Elastic, // can be pulled beyond its ends and springs back
    Clamped
};
constexpr auto EnumTable(ScrollMovement) { return Utilities::OwnNames<ScrollMovement>(); }

// Shows a part of larger content, which is dragged or moved by the wheel and glides to rest. The content's parent is
// the window through which it is seen; it usually carries a RectMask.
class ScrollView : public Component,
                   public IPotentialDrag,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag,
                   public IScroll {
public:
    Handle<Node> Content;
    bool Horizontal = true, Vertical = true;
    ScrollMovement Movement = ScrollMovement::Elastic;
    float Elasticity = 0.1f; // seconds or so that it takes to spring back
    bool Inertia = true;
    float DecelerationRate = 0.135f; // the share of the speed that is left after a second
    float ScrollSensitivity = 1;     // 1 moves the content by 100 units with every step of the wheel
    float DragFactor = 1;            // how far the content follows the finger
    float FollowRate = 10;           // how fast the speed of the glide takes on that of the finger
    // Shown over the part of their parents that stands for the part in view; hidden while all of the content is.
    Handle<Node> HorizontalBar, VerticalBar;

    // 0 is the left or lower end, 1 the right or upper one.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    // Where the content stands in its window, in units of the canvas.
    Vector2 ContentPosition() const;
    virtual void SetContentPosition(Vector2 position);
    Vector2 Velocity() const { return _velocity; } // units a second
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    void StopMovement() { _velocity = {}; }
    // Lays the content out now and brings it back within its ends.
    void Refresh();
    // The content moved; the argument is its normalized position.
    Subject<Vector2>& Scrolled() { return _scrolled; }

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

    // A class that overrides these calls them too.
    void Disabled() override;
    void LateUpdate() override;
    static void Describe(MemberTable& table);

protected:
    Node* Window() const { return Content ? Content->Parent() : nullptr; }

private:
    struct Span {
        float Low, High;
    };
    bool Moves(Axis axis) const { return axis == Axis::Horizontal ? Horizontal : Vertical; }
    Span WindowSpan(Axis axis) const;
    Span ContentSpan(Axis axis) const;
    float Excess(Axis axis, float moved) const;
    Vector2 Excess(Vector2 moved) const;
    Vector2 InWindow(const PointerEvent& event, Vector2 screen) const;
    void Glide(float seconds);
    void ShowBar(const Handle<Node>& bar, Axis axis) const;

    Subject<Vector2> _scrolled;
    Vector2 _velocity, _lastPosition, _lastShown, _dragStart, _contentStart;
    bool _dragged = false, _wheeled = false;
};

} // namespace Corvanne
