/*
 * Moves larger content inside its parent by drag, wheel and glide. The pointer handlers set the
 * content's position at once; LateUpdate then glides or springs back when no finger drags,
 * measures the finger's speed, moves the bars and publishes a changed position. Excess serves both
 * by telling how far a planned move would overrun an end. The helpers that work in window
 * coordinates take Window() for granted, so it has to be checked before they are called.
 */
#include "Engine/Widgets/ScrollView.hpp"

#include "Engine/Time.hpp"

namespace Corvanne {

SCENE_COMPONENT(ScrollView);

namespace {

constexpr float wheelUnits = 100;
constexpr float slowest = 1;    // units a second that count as rest
constexpr float gliding = 300;  // above it, whoever comes down wants to stop the list
constexpr float arrived = 0.1f; // units from the goal that nobody sees
constexpr std::array axes{Axis::Horizontal, Axis::Vertical};

// How far content gives way when it is pulled beyond its end: less and less, never by more than the window.
float Stretch(float pulled, float window)
{
    // A pull of 100 in a window of 400 moves the content about 48, one of 400 about 142. A window
    // without size would divide by zero.
    return window > 0 ? std::copysign((1 - 1 / (std::abs(pulled) * 0.55f / window + 1)) * window, pulled) : 0;
}

// One step of a spring that comes to rest without swinging.
void Spring(float& place, float goal, float& speed, float smoothSeconds, float seconds)
{
    // The floor keeps an Elasticity of 0 from dividing by zero. The step solves the spring's
    // equation exactly, so two of 0.05 seconds end where one of 0.1 does.
    auto stiffness = 2 / std::max(smoothSeconds, 0.0001f);
    auto decay = std::exp(-stiffness * seconds);
    auto distance = place - goal;
    auto push = (speed + stiffness * distance) * seconds;
    speed = (speed - stiffness * push) * decay;
    place = goal + (distance + push) * decay;
}

} // namespace

void ScrollView::Describe(MemberTable& table)
{
    table.Member("Content", &ScrollView::Content).Required();
    table.Member("Horizontal", &ScrollView::Horizontal);
    table.Member("Vertical", &ScrollView::Vertical);
    table.Member("Movement", &ScrollView::Movement);
    table.Member("Elasticity", &ScrollView::Elasticity);
    table.Member("Inertia", &ScrollView::Inertia);
    table.Member("DecelerationRate", &ScrollView::DecelerationRate);
    table.Member("ScrollSensitivity", &ScrollView::ScrollSensitivity);
    table.Member("DragFactor", &ScrollView::DragFactor);
    table.Member("FollowRate", &ScrollView::FollowRate);
    table.Member("HorizontalBar", &ScrollView::HorizontalBar);
    table.Member("VerticalBar", &ScrollView::VerticalBar);
}

// ---- Where things are, in the window's coordinates

ScrollView::Span ScrollView::WindowSpan(Axis axis) const
{
    auto window = Window()->LocalRect();
    return {Along(window.Min(), axis), Along(window.Max(), axis)};
}

ScrollView::Span ScrollView::ContentSpan(Axis axis) const
{
    auto rect = Content->LocalRect();
    auto place = Along(Content->LocalPosition().Flat(), axis), scale = Along(Content->LocalScale(), axis);
    Span content{place + Along(rect.Min(), axis) * scale, place + Along(rect.Max(), axis) * scale};
    // Content that is smaller than its window counts as just as large, so that it rests where its pivot puts it.
    auto window = WindowSpan(axis);
    auto spare = (window.High - window.Low) - (content.High - content.Low);
    if (spare > 0) {
        auto pivot = Along(Content->Rect().Pivot, axis);
        content.Low -= spare * pivot;
        content.High += spare * (1 - pivot);
    }
    return content;
}

// The way back within the ends if the content were moved that far.
float ScrollView::Excess(Axis axis, float moved) const
{
    if (Movement == ScrollMovement::Unrestricted || !Moves(axis))
        return 0;
    // A gap at the low end gives a negative result, one at the high end a positive: in a window
    // from 0 to 100, content from 30 to 230 gives -30 and content from -150 to 50 gives 50.
    // ContentSpan fills at least the window's length, so both gaps cannot be open at once.
    auto content = ContentSpan(axis), window = WindowSpan(axis);
    // Rounding must not count, or LateUpdate would keep gliding because of it.
    constexpr float hair = 0.001f;
    if (auto low = window.Low - content.Low - moved; low < -hair)
        return low;
    auto high = window.High - content.High - moved;
    return high > hair ? high : 0;
}

Vector2 ScrollView::Excess(Vector2 moved) const
{
    return {Excess(Axis::Horizontal, moved.x), Excess(Axis::Vertical, moved.y)};
}

Vector2 ScrollView::ContentPosition() const { return Content ? Content->Rect().Position : Vector2{}; }

// Each move made in this class goes through here, so an override sees them all. Axes that do not
// move are left out here, which lets callers compute both.
void ScrollView::SetContentPosition(Vector2 position)
{
    if (!Content)
        return;
    auto& rect = Content->Rect();
    for (auto axis : axes)
        if (Moves(axis))
            Along(rect.Position, axis) = Along(position, axis);
}

Vector2 ScrollView::NormalizedPosition() const
{
    Vector2 position;
    if (!Window())
        return position;
    for (auto axis : axes) {
        auto content = ContentSpan(axis), window = WindowSpan(axis);
        auto hidden = (content.High - content.Low) - (window.High - window.Low);
        // With nothing hidden it is at its beginning.
        Along(position, axis) = hidden > 0.01f ? (window.Low - content.Low) / hidden : axis == Axis::Vertical ? 1 : 0;
    }
    return position;
}

void ScrollView::SetNormalizedPosition(Vector2 position)
{
    if (!Window())
        return;
    auto place = ContentPosition();
    for (auto axis : axes) {
        auto content = ContentSpan(axis), window = WindowSpan(axis);
        auto hidden = (content.High - content.Low) - (window.High - window.Low);
        // Adds the difference between the wanted low edge and the present one: with the window's
        // at 0 and 200 hidden, 0.25 puts the edge at -50, so from -120 the content moves by 70.
        Along(place, axis) += window.Low - hidden * Along(position, axis) - content.Low;
    }
    _velocity = {};
    SetContentPosition(place);
}

void ScrollView::Refresh()
{
    if (!IsActiveAndEnabled() || !Window())
        return;
    // The ends depend on the content's size, so the layout has to come first.
    Layout::Rebuild(GetNode());
    SetContentPosition(ContentPosition() + Excess({}));
}

// ---- Touches

Vector2 ScrollView::InWindow(const PointerEvent& event, Vector2 screen) const
{
    // The window does not move with the content, so a drag does not disturb its own measure.
    return Window()->WorldMatrix().Inverse().Apply(event.ToWorld(screen).Flat());
}

void ScrollView::OnPotentialDrag(PointerEvent& event)
{
    event.MayClick = _velocity.Length() < gliding;
    _velocity = {};
}

void ScrollView::OnBeginDrag(PointerEvent& event)
{
    if (!Window())
        return;
    _dragged = true;
    _dragStart = InWindow(event, event.ScreenPosition - event.Delta); // a quick flick must not lose its first movement
    _contentStart = ContentPosition();
}

void ScrollView::OnDrag(PointerEvent& event)
{
    if (!_dragged || !Window())
        return;
    // Reckoned from the start of the drag, not from the last event, so a finger that returns
    // brings the content back to where it was.
    auto goal = _contentStart + (InWindow(event, event.ScreenPosition) - _dragStart) * DragFactor;
    auto excess = Excess(goal - ContentPosition());
    goal += excess;
    // If the goal overran by 100 in a window of 400, it is back at the end by now and goes out
    // again by 48.
    if (Movement == ScrollMovement::Elastic)
        for (auto axis : axes)
            Along(goal, axis) -= Stretch(Along(excess, axis), Along(Window()->LocalRect().Size(), axis));
    SetContentPosition(goal);
}

void ScrollView::OnEndDrag(PointerEvent&) { _dragged = false; }

void ScrollView::OnScroll(PointerEvent& event)
{
    if (!Window())
        return;
    // Turning the wheel down goes on reading; a list that only runs sideways follows it too.
    auto steps = -event.Scroll;
    if (!Vertical && steps.x == 0)
        steps.x = steps.y;
    auto goal = ContentPosition() + steps * (ScrollSensitivity * wheelUnits);
    if (Movement == ScrollMovement::Clamped)
        goal += Excess(goal - ContentPosition());
    SetContentPosition(goal);
    _wheeled = true;
}

// ---- Every frame

void ScrollView::Disabled()
{
    _dragged = false;
    _velocity = {};
}

void ScrollView::Glide(float seconds)
{
    auto position = ContentPosition();
    auto excess = Excess({});
    for (auto axis : axes) {
        auto& speed = Along(_velocity, axis);
        auto& place = Along(position, axis);
        if (auto back = Along(excess, axis); back != 0 && Movement == ScrollMovement::Elastic) {
            auto goal = place + back;
            Spring(place, goal, speed, Elasticity * (_wheeled ? 3 : 1), seconds);
            if (std::abs(place - goal) > arrived)
                continue;
            place = goal;
            speed = 0;
        } else if (Inertia) {
            // The power makes the loss independent of the frame rate: at 0.135, a speed of 300 is
            // down to 110 after half a second.
            speed *= std::pow(DecelerationRate, seconds);
            place += speed * seconds;
        } else {
            speed = 0;
        }
        // The decay alone would linger above 0, and LateUpdate calls Glide as long as a speed is
        // left.
        if (std::abs(speed) < slowest)
            speed = 0;
    }
    if (Movement == ScrollMovement::Clamped)
        position += Excess(position - ContentPosition());
    SetContentPosition(position);
}

void ScrollView::LateUpdate()
{
    auto seconds = Time::UnscaledDelta();
    if (!Window() || seconds <= 0)
        return;
    // Excess is asked too, since content can lie beyond its end without any speed, such as after a
    // change of its size.
    if (!_dragged && (_velocity != Vector2{} || Excess({}) != Vector2{}))
        Glide(seconds);
    if (_dragged && Inertia) {
        // A finger held still measures 0, so the speed fades before it lets go. At 60 frames a
        // second and a FollowRate of 10, each frame takes over a sixth of the difference.
        auto measured = (ContentPosition() - _lastPosition) / seconds;
        _velocity = Lerp(_velocity, measured, std::clamp(seconds * FollowRate, 0.f, 1.f));
    }
    _lastPosition = ContentPosition();
    _wheeled = false;
    ShowBar(HorizontalBar, Axis::Horizontal);
    ShowBar(VerticalBar, Axis::Vertical);
    if (auto shown = NormalizedPosition(); shown != std::exchange(_lastShown, shown))
        _scrolled.Publish(shown);
}

void ScrollView::ShowBar(const Handle<Node>& bar, Axis axis) const
{
    if (!bar)
        return;
    auto content = ContentSpan(axis), window = WindowSpan(axis);
    auto length = content.High - content.Low, seen = window.High - window.Low;
    bar->SetActive(length > seen + 0.01f);
    if (!bar->IsActive())
        return;
    auto& rect = bar->Rect();
    // Content from -50 to 250 seen through 0 to 100 gives anchors at 0.17 and 0.5. When it is
    // pulled past an end, the clamp shortens the bar.
    Along(rect.AnchorMin, axis) = std::clamp((window.Low - content.Low) / length, 0.f, 1.f);
    Along(rect.AnchorMax, axis) = std::clamp((window.High - content.Low) / length, 0.f, 1.f);
}

} // namespace Corvanne
