/*
 * Sends fingers and keys through the event system and compares what the scene's components heard.
 * Each handler appends the node's name, the event and the current touch count to one shared
 * string, and Heard returns that string and empties it. A comparison therefore covers only the
 * events since the last one, with their exact order. Touches go in through the fixture, and Frame
 * lets the system look again without any movement.
 */
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Log.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Tests/Engine/TouchFixture.hpp"

namespace Corvanne {

namespace {

std::string heard;

// Base of the listening components, which takes the pointer interfaces to implement as parameters.
// Say writes entries such as "Tile down1, ", where the digit is the number of fingers on the
// screen at that moment.
template <class... Interfaces>
struct Ear : Component, Interfaces... {
    // Called after the event has been written down, so a callback that throws or removes the node
    // does not lose the entry.
    std::function<void()> onDown, onUp;
    void Say(std::string_view event)
    {
        heard += GetNode().Name + " " + std::string(event) + std::to_string(EventSystem::TouchCount()) + ", ";
    }
};

// A view of the board: touched, entered and dragged.
struct View : Ear<IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDrag> {
    void OnPointerDown(PointerEvent&) override
    {
        Say("down");
        if (onDown)
            onDown();
    }
    void OnPointerUp(PointerEvent&) override { Say("up"); }
    void OnPointerEnter(PointerEvent&) override { Say("enter"); }
    void OnPointerExit(PointerEvent&) override { Say("exit"); }
    void OnDrag(PointerEvent&) override { Say("drag"); }
};

// Something to tap.
struct Bell : Ear<IPointerDown, IPointerUp, IPointerClick> {
    void OnPointerDown(PointerEvent&) override { Say("down"); }
    void OnPointerUp(PointerEvent&) override
    {
        Say("up");
        if (onUp)
            onUp();
    }
    void OnPointerClick(PointerEvent&) override { Say("click"); }
};

// Something to drag, with what lies in it.
struct Sheet : Ear<IBeginDrag, IDrag, IEndDrag> {
    void OnBeginDrag(PointerEvent&) override { Say("begin"); }
    void OnDrag(PointerEvent&) override { Say("drag"); }
    void OnEndDrag(PointerEvent&) override { Say("end"); }
};

struct EventSystemTest : TouchFixture {
    // The string outlives each fixture, so what an earlier test left unread is dropped here.
    EventSystemTest() { heard.clear(); }

    // A square of 2 x 2 units that can be touched.
    template <class T>
    static T& Add(std::string name, Vector3 place, Node* parent = nullptr)
    {
        auto& node = parent ? parent->AddChild(std::move(name)) : World::Add(Node::Create(std::move(name)));
        // The place is in world units with or without a parent.
        node.SetWorldPosition(place);
        // Reaches one unit to each side of the place, so squares at x = 0 and x = 3 do not touch.
        node.Add<BoxCollider>().Size = {2, 2};
        return node.Add<T>();
    }
    static std::string Heard() { return std::exchange(heard, {}); }
};

} // namespace

TEST_F(EventSystemTest, APressStaysWithItsViewWhileEnteringFollowsTheFinger)
{
    // Tile and Box share one spot. The lower z lies nearer, so Tile gets the touch first and Box
    // only once Tile's collider is off.
    auto& tile = Add<View>("Tile", {0, 0, -1});
    Add<View>("Box", {0, 0, 1});
    Add<View>("Other", {3, 0});
    Down({0, 0});
    EXPECT_EQ(Heard(), "Tile enter1, Tile down1, ");
    tile.Get<BoxCollider>()->SetEnabled(false); // a lifted tile lets touches through
    // The finger has not moved, yet the frame finds out anew what lies under it.
    Frame();
    EXPECT_EQ(Heard(), "Tile exit1, Box enter1, ");
    Move({3, 0});
    // Enter and exit follow the finger, while the drag still goes to Tile, where the press began.
    EXPECT_EQ(Heard(), "Box exit1, Other enter1, Tile drag1, ");
    Up({3, 0});
    EXPECT_EQ(Heard(), "Tile up1, Other exit1, ");
    EXPECT_EQ(EventSystem::TouchCount(), 0);
}

TEST_F(EventSystemTest, AClickNeedsPressAndReleaseOnTheSameNodeWithoutDragging)
{
    auto& sheet = Add<Sheet>("Sheet", {0, 0, 1});
    sheet.Get<BoxCollider>()->Size = {20, 20};
    // Bell has nothing to do with drags itself, so they go to its parent, Sheet. Far lies over
    // Sheet as well, but is not its child and so finds nobody to drag.
    Add<Bell>("Bell", {0, 0}, &sheet.GetNode());
    Add<Bell>("Far", {4, 0});
    struct Case {
        std::vector<Vector2> path;
        const char* events;
    };
    // Once a drag begins, the pressed Bell is let go at once and gets no click, even if the finger
    // returns to it. The distances 0.05 and 0.5 lie on either side of the drag threshold.
    for (auto& [path, events] : {
             Case{{{0, 0}, {0, 0}}, "Bell down1, Bell up1, Bell click1, "},
             Case{{{0, 0}, {0.05f, 0}}, "Bell down1, Bell up1, Bell click1, "}, // a trembling finger
             Case{{{0, 0}, {0.5f, 0}}, "Bell down1, Sheet begin1, Bell up1, Sheet drag1, Sheet end1, "},
             Case{{{0, 0}, {0.5f, 0}, {0, 0}},
                  "Bell down1, Sheet begin1, Bell up1, Sheet drag1, Sheet drag1, Sheet end1, "},
             Case{{{4, 0}, {4.5f, 0}}, "Far down1, Far up1, Far click1, "}, // nobody to drag it
             Case{{{4, 0}, {0, 0}}, "Far down1, Far up1, "},
         }) {
        Down(path.front());
        // The first point is the press and the last the release, so only those between are moves.
        // A path of two points has none.
        for (std::size_t i = 1; i + 1 < path.size(); ++i)
            Move(path[i]);
        Up(path.back());
        EXPECT_EQ(Heard(), events);
    }
}

TEST_F(EventSystemTest, WhatIsGoneHearsNothingMore)
{
    struct Case {
        const char* what;
        std::function<void(Node&)> leave;
    };
    for (auto& [what, leave] : {
             Case{"destroyed", [](Node& node) { node.Destroy(); }},
             Case{"recycled", [](Node& node) { node.Recycle(); }},
             Case{"switched off", [](Node& node) { node.SetActive(false); }},
         }) {
        auto& view = Add<View>("View", {0, 0});
        // This handle is used after the node has left the world, both in the callback and at the
        // end of the round.
        auto node = Share(view.GetNode());
        view.onDown = [&] {
            leave(*node);
            node->SetWorldPosition({9, 9}); // its next user is no business of this finger
        };
        Down({0, 0});
        EXPECT_EQ(Heard(), "View enter1, View down1, ") << what;
        Move({1, 0});
        Up({1, 0});
        // Neither drag, up nor exit arrives, although the press was heard by this view.
        EXPECT_EQ(Heard(), "") << what;
        node->Destroy();
    }
    auto& bell = Add<Bell>("Bell", {0, 0});
    // The node goes away between the up and the click, so the click is dropped.
    bell.onUp = [&] { bell.GetNode().Destroy(); };
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Bell down1, Bell up1, ");
}

TEST_F(EventSystemTest, ABlockTakesTheFingerOffAndKeepsItOffUntilItIsLifted)
{
    Add<Bell>("Bell", {0, 0});
    Down({0, 0});
    auto first = EventSystem::Block();
    auto second = EventSystem::Block();
    Frame();
    // The block releases the pressed Bell with an up but without a click, as nothing was really
    // tapped.
    EXPECT_EQ(Heard(), "Bell down1, Bell up1, ");
    // Blocks add up, so input stays off until the second one is disposed too.
    first.Dispose();
    EXPECT_TRUE(EventSystem::IsBlocked());
    Tap({0, 0});
    EXPECT_EQ(EventSystem::TouchCount(), 0);
    Down({0, 0});
    // Touches are still tracked under a block. Only their delivery to the scene stops.
    EXPECT_EQ(EventSystem::TouchCount(), 1);
    EXPECT_TRUE(EventSystem::PrimaryWentDown());
    second.Dispose();
    // This finger went down while blocked, so its release is not delivered even though the block
    // has gone.
    Up({0, 0});
    EXPECT_EQ(Heard(), "");
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Bell down1, Bell up1, Bell click1, ");
}

TEST_F(EventSystemTest, FingersAreToldApart)
{
    Add<Bell>("Left", {-2, 0});
    Add<Bell>("Right", {2, 0});
    Down({-2, 0});
    Down({2, 0}, 1);
    Up({-2, 0});
    // The primary finger is the one that was lifted. The other does not take over its role,
    // although it is now first in the list.
    EXPECT_FALSE(EventSystem::PrimaryIsHeld());
    EXPECT_EQ(EventSystem::Touches().at(0).FingerId, 1);
    Up({2, 0}, 1);
    // The count still includes the finger being lifted: Left hears 2 on its release, and Right
    // then hears 1.
    EXPECT_EQ(Heard(), "Left down1, Right down2, Left up2, Left click2, Right up1, Right click1, ");
    EventSystem::SetMultiTouch(false);
    Down({-2, 0});
    Down({2, 0}, 1);
    Up({2, 0}, 1);
    Up({-2, 0});
    // With multi-touch off, the second finger is ignored from press to release.
    EXPECT_EQ(Heard(), "Left down1, Left up1, Left click1, ");
}

TEST_F(EventSystemTest, AFailingHandlerLeavesTheOthersAndTheFingerInOrder)
{
    auto& view = Add<View>("View", {0, 0});
    view.onDown = [] { throw std::runtime_error("on purpose"); };
    // A second listener on the same node, so most events appear twice under the name View. Bell's
    // down still arrives after the first handler has thrown.
    view.GetNode().Add<Bell>();
    Tap({0, 0});
    EXPECT_EQ(Heard(), "View enter1, View down1, View down1, View up1, View up1, View click1, View exit1, ");
}

TEST_F(EventSystemTest, InputComesBackWithTheLastHolderWhoeverLetsGoTwice)
{
    using Utilities::InputUtility;
    std::string errors;
    auto listening = Log::Listen([&](LogKind, const std::string& message) { errors += message; });
    auto purchase = InputUtility::DisableEventSystem(), reward = InputUtility::DisableEventSystem();
    purchase.Dispose();
    // The second call must not count against the other holder, or reward would lose its block
    // here.
    purchase.Dispose();
    EXPECT_TRUE(EventSystem::IsBlocked());
    InputUtility::ForceDebugDispose();
    InputUtility::ForceDebugDispose();
    EXPECT_FALSE(EventSystem::IsBlocked());
    EXPECT_EQ(errors, "");
    // The forced release has already ended this holder, so disposing it is reported and changes
    // nothing.
    reward.Dispose();
    EXPECT_EQ(errors, "You are trying to dispose instance of DisposableInput more then one time.");
    EXPECT_FALSE(EventSystem::IsBlocked());

    auto forgotten = InputUtility::DisableEventSystem();
    InputUtility::Reset();
    EXPECT_FALSE(EventSystem::IsBlocked());
    auto next = InputUtility::DisableEventSystem();
    // A holder from before the reset must not lift a block that was taken after it.
    forgotten.Dispose();
    EXPECT_TRUE(EventSystem::IsBlocked());
}

TEST_F(EventSystemTest, EscapeIsTheBackKeyAndIsHeardEvenWhileTouchesAreBlocked)
{
    std::string keys;
    auto subscription = EventSystem::KeyUp().Subscribe([&](Key key) { keys += std::to_string(static_cast<int>(key)); });
    auto block = EventSystem::Block();
    EventSystem::PressKey(Key::Back);
    // Keys are queued and delivered with the next frame.
    EXPECT_EQ(keys, "");
    Frame();
    EXPECT_EQ(keys, "27");
}

} // namespace Corvanne
