/*
 * Queues touches, wheel steps, keys and text, and turns them into calls on nodes when Dispatch
 * runs. TakeInput offers each entry to GuiPass first; what is left goes to nodes through PutDown,
 * Move and Lift, or to the key and text subjects. A Finger carries one PointerEvent from press to
 * lift, so what one step settles, such as Pressed or Dragging, steers the next. All state lives in
 * one InputState, made on first use and dropped by Reset. Nodes are kept as handles because
 * handlers may destroy them between steps.
 */
#include "Engine/Input/EventSystem.hpp"

#include "Engine/Input/Picking.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"

#include <variant>

namespace Corvanne {

namespace {

// A finger counts as moving this long after its last movement; systems do not report one in every frame.
constexpr double restSeconds = 0.05;
// So long a press may make another one at the same place hasty.
constexpr double rememberedSeconds = 1;

struct Finger {
    PointerEvent event;
    Handle<Node> clicks; // who hears of a click if the finger is lifted there
    double movedAt = 0;
    bool ignored = false; // until it is lifted
};

struct PastPress {
    Vector2 position;
    double at;
};

struct TouchInput {
    TouchKind kind;
    int finger;
    Vector2 position;
};
struct WheelInput {
    Vector2 position, steps;
};
struct KeyInput {
    Key key;
    bool down;
};
using Input = std::variant<TouchInput, WheelInput, KeyInput, std::string>;

struct InputState {
    std::vector<Input> queue;
    std::vector<std::shared_ptr<Finger>> fingers;
    std::vector<PastPress> presses; // of the last moment, also those that were blocked
    std::vector<TouchInfo> touches;
    // Shared with the subscriptions that Block returns, so one that outlives Reset still has a
    // counter to lower and does not touch the new state's count.
    std::shared_ptr<int> blocks = std::make_shared<int>(0);
    Handle<Node> selected;
    Vector2 primaryPosition;
    bool primaryWentDown = false, primaryWentUp = false;
    bool multiTouch = true;
    std::optional<Key> swallowed;
    bool leftControl = false, rightControl = false;
    Subject<Key> keyDown, keyUp;
    Subject<const std::string&> text;
};

std::unique_ptr<InputState> inputState;

InputState& TheInput()
{
    if (!inputState)
        inputState = std::make_unique<InputState>();
    return *inputState;
}

bool Contains(const std::vector<Handle<Node>>& nodes, const Handle<Node>& node)
{
    return std::ranges::find(nodes, node) != nodes.end();
}

// Tells those who are no longer under the finger, then those who are now.
void Hover(PointerEvent& event, Node* over)
{
    // Holds the node under the finger and all its parents, innermost first. A parent common to the
    // old and the new place is in both lists and hears nothing when the finger goes from one child
    // to another.
    std::vector<Handle<Node>> hovered;
    for (auto node = over; node; node = node->Parent())
        hovered.emplace_back(node);
    if (hovered == event.Hovered)
        return;
    // The event is brought up to date before anyone is told, so the exit handlers already see the
    // new place.
    auto before = std::exchange(event.Hovered, hovered);
    event.Over = over;
    for (auto& node : before)
        if (!Contains(hovered, node))
            Send(node, &IPointerExit::OnPointerExit, event);
    for (auto& node : hovered)
        if (!Contains(before, node))
            Send(node, &IPointerEnter::OnPointerEnter, event);
}

// Finds out whether a finger was lately where the same would be pressed now. Something else may have stood there then.
void RememberPress(PointerEvent& event)
{
    // Presses are compared by who would take them now, not by distance: two spots on one wide
    // button count as the same place.
    auto whoTakes = [](Vector2 place) { return FindTaker<IPointerDown, IPointerClick>(Picking::First(place)); };
    auto taker = whoTakes(event.PressPosition);
    auto& presses = TheInput().presses;
    // With presses at 10.0 and 10.4 and a new one at 11.2, the limit is 10.2: the first is
    // dropped, and TouchedBefore may become 10.4. The list is in order of time, so the latest
    // match wins.
    std::erase_if(presses, [&](auto& press) { return press.at < event.PressedAt - rememberedSeconds; });
    for (auto& press : presses)
        if (taker && whoTakes(press.position) == taker)
            event.TouchedBefore = press.at;
    // Added only after the search, or the press would find itself.
    presses.push_back({event.PressPosition, event.PressedAt});
}

// Whoever scrolls to a button has not been tapping on.
void ForgetPress(const PointerEvent& event)
{
    // Comparing doubles exactly works because RememberPress stored this same value. Presses with
    // an equal time are forgotten together.
    std::erase_if(TheInput().presses, [&](auto& press) { return press.at == event.PressedAt; });
}

void Press(Finger& finger)
{
    auto& event = finger.event;
    // Held as a handle because Hover and Select call handlers before it is used for the last time.
    Handle<Node> over = Picking::First(event.PressPosition);
    Hover(event, over);
    if (event.Button == PointerButton::Left)
        EventSystem::Select(FindTaker<ISelected>(over));
    event.Pressed = FindTaker<IPointerDown>(over);
    finger.clicks = FindTaker<IPointerClick>(over);
    // A node that takes only clicks still counts as pressed, so Drag can let it go. The click
    // target stays in the finger, since Lift needs it for comparison.
    if (!event.Pressed)
        event.Pressed = finger.clicks;
    event.Dragged = FindTaker<IDrag>(over);
    // Pressed, Dragged and the click target are all settled by now, so the handlers find the event
    // complete.
    Send(event.Pressed, &IPointerDown::OnPointerDown, event);
    Send(event.Dragged, &IPotentialDrag::OnPotentialDrag, event);
    // Asked after the handlers have run, so one that clears MayClick also keeps this press from
    // making a later one look hasty.
    if (!event.MayClick)
        ForgetPress(event);
}

void Drag(Finger& finger)
{
    auto& event = finger.event;
    if (!event.Dragged)
        return;
    if (!event.Dragging) {
        // Measured from where the press began, not from the last position, so slow movement adds
        // up. Once Dragging is set, coming back within the threshold does not end the drag.
        auto distance = (event.ScreenPosition - event.PressPosition).Length();
        if (event.UseDragThreshold && distance < EventSystem::DragThreshold())
            return;
        Send(event.Dragged, &IBeginDrag::OnBeginDrag, event);
        // Set after OnBeginDrag, which therefore still sees Dragging as false. The same movement
        // then goes on to OnDrag below.
        event.Dragging = true;
        ForgetPress(event);
    }
    // Whoever was pressed inside something that is dragged (a button in a list) is let go.
    if (event.Pressed != event.Dragged) {
        Send(event.Pressed, &IPointerUp::OnPointerUp, event);
        // Cleared so that neither the next movement nor Lift sends this node a second release.
        event.Pressed = nullptr;
    }
    Send(event.Dragged, &IDrag::OnDrag, event);
}

void Move(Finger& finger, Vector2 position)
{
    auto& event = finger.event;
    // An unchanged position neither alters Delta nor renews movedAt, so the finger goes on
    // counting as resting.
    if (position == event.ScreenPosition)
        return;
    event.Delta = position - event.ScreenPosition;
    event.ScreenPosition = position;
    finger.movedAt = Time::UnscaledNow();
    Hover(event, Picking::First(position));
    Drag(finger);
}

void Lift(Finger& finger, bool mayClick)
{
    auto& event = finger.event;
    // Settled before OnPointerUp is sent, whose handler may change the event. A drag rules out the
    // click even if the finger came back to where it started.
    Handle<Node> clicked =
        mayClick && event.MayClick && !event.Dragging ? FindTaker<IPointerClick>(event.Over) : nullptr;
    Send(event.Pressed, &IPointerUp::OnPointerUp, event);
    // The node under the finger must be the one found at the press: pressing one button and
    // lifting on another clicks neither.
    if (clicked && clicked == finger.clicks)
        Send(clicked, &IPointerClick::OnPointerClick, event);
    if (event.Dragging)
        Send(event.Dragged, &IEndDrag::OnEndDrag, event);
    event.Dragging = false;
    event.Pressed = event.Dragged = nullptr;
    // With nothing under the finger, everyone still hovered is sent OnPointerExit.
    Hover(event, nullptr);
}

void Ignore(Finger& finger)
{
    // Runs Lift once only, although Dispatch and TakeInput may both call this for as long as the
    // block lasts.
    if (!std::exchange(finger.ignored, true))
        Lift(finger, false);
}

std::shared_ptr<Finger> FingerOf(int id)
{
    // Handed out as a shared pointer, so a finger stays valid for its caller even after it leaves
    // the list.
    for (auto& finger : TheInput().fingers)
        if (finger->event.PointerId == id)
            return finger;
    return nullptr;
}

void PutDown(const TouchInput& touch)
{
    auto& state = TheInput();
    bool isTouch = touch.finger >= 0;
    // A second press of a finger that is already down is dropped. The limit to one finger does not
    // hold for the other mouse buttons, whose ids are negative.
    if (FingerOf(touch.finger) || (isTouch && !state.multiTouch && !state.touches.empty()))
        return;
    auto finger = std::make_shared<Finger>();
    finger->event.PointerId = touch.finger;
    if (!isTouch)
        finger->event.Button = touch.finger == EventSystem::RightButton ? PointerButton::Right : PointerButton::Middle;
    finger->event.ScreenPosition = finger->event.PressPosition = touch.position;
    finger->event.PressedAt = Time::UnscaledNow();
    // Comes before Press so that handlers can read TouchedBefore, and before the test for a block
    // so that blocked presses are remembered too.
    RememberPress(finger->event);
    state.fingers.push_back(finger);
    if (isTouch)
        state.touches.push_back({touch.finger, touch.position});
    if (touch.finger == 0)
        state.primaryWentDown = true;
    // The finger stays in the list though it pressed nothing; otherwise its later movements and
    // its release would find no finger to belong to.
    if (EventSystem::IsBlocked())
        finger->ignored = true;
    else
        Press(*finger);
}

void TakeInput(const TouchInput& touch)
{
    if (GuiPass::TakeTouch(touch.kind, touch.finger, touch.position))
        return;
    auto& state = TheInput();
    // Noted before the search for a finger, so the position also follows a pointer that moves with
    // nothing pressed.
    if (touch.finger == 0)
        state.primaryPosition = touch.position;
    if (touch.kind == TouchKind::Down)
        return PutDown(touch);
    auto finger = FingerOf(touch.finger);
    if (!finger)
        return;
    for (auto& info : state.touches)
        if (info.FingerId == touch.finger)
            info.Position = touch.position;
    if (EventSystem::IsBlocked())
        Ignore(*finger);
    // A release moves the finger first, so hovering and dragging reach the final position before
    // Lift decides about the click. A cancelled touch skips this, and its position is not used.
    if (!finger->ignored && touch.kind != TouchKind::Cancel)
        Move(*finger, touch.position);
    if (touch.kind == TouchKind::Move)
        return;
    if (touch.finger == 0)
        state.primaryWentUp = true;
    // An ignored finger has already been through Lift, or was never pressed.
    if (!finger->ignored)
        Lift(*finger, touch.kind == TouchKind::Up);
    std::erase(state.fingers, finger);
    std::erase_if(state.touches, [&](auto& info) { return info.FingerId == touch.finger; });
}

void TakeInput(const WheelInput& wheel)
{
    if (GuiPass::TakeWheel(wheel.position, wheel.steps) || EventSystem::IsBlocked())
        return;
    // A wheel step belongs to no finger, so its event lasts for this one call only.
    PointerEvent event;
    event.ScreenPosition = wheel.position;
    event.Scroll = wheel.steps;
    event.Over = Picking::First(wheel.position);
    Send(FindTaker<IScroll>(event.Over), &IScroll::OnScroll, event);
}

void TakeInput(const KeyInput& input)
{
    // Both control keys are noted before GuiPass may take the key, so ControlIsHeld stays right
    // while it does. Two flags are kept so that lifting one key does not hide the other.
    if (input.key == Key::LeftControl)
        TheInput().leftControl = input.down;
    if (input.key == Key::RightControl)
        TheInput().rightControl = input.down;
    if (GuiPass::TakeKey(input.key, input.down))
        return;
    // A swallowed release uses up the mark, so the key's next release is published again. One that
    // GuiPass takes leaves the mark standing.
    if (input.down)
        TheInput().keyDown.Publish(input.key);
    else if (TheInput().swallowed == input.key)
        TheInput().swallowed.reset();
    else
        TheInput().keyUp.Publish(input.key);
}

void TakeInput(const std::string& text)
{
    if (!GuiPass::TakeText(text))
        TheInput().text.Publish(text);
}

} // namespace

// ---- PointerEvent

bool PointerEvent::IsOver(const Node& node) const
{
    return std::ranges::any_of(Hovered, [&](auto& hovered) { return hovered == &node; });
}

Vector3 PointerEvent::World() const { return ToWorld(ScreenPosition); }

Vector3 PointerEvent::ToWorld(Vector2 screen) const
{
    // The pressed node decides even when the finger has left it. Once Drag has let that node go,
    // the dragged one takes its place.
    return Picking::ToWorld(screen, Pressed ? Pressed : Dragged ? Dragged : Over);
}

// ---- EventSystem

Subscription EventSystem::Block()
{
    auto blocks = TheInput().blocks;
    ++*blocks;
    return Subscription([blocks] { --*blocks; });
}

bool EventSystem::IsBlocked() { return *TheInput().blocks > 0; }
const std::vector<TouchInfo>& EventSystem::Touches() { return TheInput().touches; }
bool EventSystem::PrimaryWentDown() { return TheInput().primaryWentDown; }
bool EventSystem::PrimaryWentUp() { return TheInput().primaryWentUp; }
bool EventSystem::PrimaryIsHeld() { return FingerOf(0) != nullptr; }

Vector2 EventSystem::PrimaryPosition() { return TheInput().primaryPosition; }
void EventSystem::SetMultiTouch(bool on) { TheInput().multiTouch = on; }
std::vector<Node*> EventSystem::HitAll(Vector2 screen) { return Picking::All(screen); }
Subject<Key>& EventSystem::KeyDown() { return TheInput().keyDown; }
Subject<Key>& EventSystem::KeyUp() { return TheInput().keyUp; }
bool EventSystem::ControlIsHeld() { return TheInput().leftControl || TheInput().rightControl; }
Subject<const std::string&>& EventSystem::TextEntered() { return TheInput().text; }
void EventSystem::SwallowRelease(Key key) { TheInput().swallowed = key; }
Node* EventSystem::Selected() { return TheInput().selected; }

void EventSystem::Select(Node* node)
{
    if (TheInput().selected == node)
        return;
    auto before = std::exchange(TheInput().selected, Handle<Node>(node));
    Send(before, &ISelected::OnDeselected);
    // OnDeselected may have selected something else; then that choice stands and this node is not
    // told that it was selected.
    if (TheInput().selected == node)
        Send(node, &ISelected::OnSelected);
}

void EventSystem::Touch(TouchKind kind, int finger, Vector2 position)
{
    auto& queue = TheInput().queue;
    // One movement a frame is enough.
    auto last = queue.empty() ? nullptr : std::get_if<TouchInput>(&queue.back());
    // Only neighbours in the queue are merged, so order is kept: two moves and a lift of one
    // finger leave one move and the lift, while two fingers moving in turn keep all their entries.
    if (last && kind == TouchKind::Move && last->kind == kind && last->finger == finger)
        last->position = position;
    else
        queue.push_back(TouchInput{kind, finger, position});
}

void EventSystem::Wheel(Vector2 position, Vector2 steps) { TheInput().queue.push_back(WheelInput{position, steps}); }
void EventSystem::EnterText(std::string text) { TheInput().queue.push_back(std::move(text)); }
void EventSystem::PutKey(Key key, bool down) { TheInput().queue.push_back(KeyInput{key, down}); }

void EventSystem::PressKey(Key key)
{
    PutKey(key, true);
    PutKey(key, false);
}

void EventSystem::Dispatch()
{
    auto& state = TheInput();
    // Cleared here and not at the end, so both flags can be read for the rest of the frame.
    state.primaryWentDown = state.primaryWentUp = false;
    // The queue is taken out first: input that a handler adds waits for the next Dispatch and does
    // not disturb this loop.
    for (auto& input : std::exchange(state.queue, {}))
        std::visit([](auto& known) { TakeInput(known); }, input);
    // What lies under a resting finger may have moved.
    for (auto fingers = state.fingers; auto& finger : fingers) {
        // Catches fingers that sent no input since a block began, perhaps one that a handler has
        // just set up.
        if (IsBlocked())
            Ignore(*finger);
        if (finger->ignored)
            continue;
        // After a movement at 3.00, Delta is still kept at 3.03 and is zero by 3.06.
        if (Time::UnscaledNow() - finger->movedAt > restSeconds)
            finger->event.Delta = {};
        Hover(finger->event, Picking::First(finger->event.ScreenPosition));
    }
}

void EventSystem::Reset() { inputState.reset(); }

// This gives 10 pixels up to 160 dpi and grows from there, to 20 at 320 dpi. The lower bound of 1
// keeps coarse screens from making clicks harder.
float EventSystem::DragThreshold() { return 10 * std::max(1.f, Screen::Dpi() / 160); }

} // namespace Corvanne
