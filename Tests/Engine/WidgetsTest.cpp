/*
 * Checks buttons, toggles, sliders and scroll views by touching them on the panel of PanelFixture.
 * Most of the button tests are about TapAnswer, which decides whether a tap counts by how long the
 * button could be read and how the finger was busy before. Time passes only through frames of 1/60
 * s, so Wait runs frames, and a tap itself takes two. Positions are in panel units, while Down,
 * Move and Up take world units, 100 times larger.
 */
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/ScrollView.hpp"
#include "Engine/Widgets/Slider.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "Tests/Engine/TouchFixture.hpp"

namespace Corvanne {

namespace {

struct WidgetsTest : PanelFixture {
    // Runs whole frames, so it can last up to a frame longer than asked. It follows the unscaled
    // clock.
    static void Wait(double seconds)
    {
        for (auto end = Time::UnscaledNow() + seconds; Time::UnscaledNow() < end;)
            Frame();
    }
};

} // namespace

TEST_F(WidgetsTest, AButtonAnswersThePlayerOnlyWhileItMayBeUsed)
{
    int clicks = 0;
    auto& group = panel.Add<CanvasGroup>();
    auto& button = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    auto subscription = button.Clicked().Subscribe([&] { ++clicks; });
    TapAt({50, 20});
    EXPECT_EQ(clicks, 1);
    button.Interactable = false;
    TapAt({50, 20});
    button.Interactable = true;
    group.Interactable = false;
    TapAt({50, 20});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.State(), ControlState::Disabled);
    // Click in code goes through although the group has just disabled the button for touches.
    button.Click(); // tutorials may
    EXPECT_EQ(clicks, 2);
}

TEST_F(WidgetsTest, WhatCostsSomethingAnswersWhenItCanHaveBeenMeant)
{
    auto& button = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    int clicks = 0;
    auto subscription = button.Clicked().Subscribe([&] { ++clicks; });
    struct Case {
        TapAnswer answer;
        std::vector<double> pauses; // before each tap
        int clicks;
        const char* reason;
    };
    // The reading time begins at SetAnswer. For OnceRead with pauses of 0.1, 0.2 and 0.3 the taps
    // come about 0.1, 0.3 and 0.6 s after it, and just the last counts. OnceRested also wants a
    // pause since the last tap: 0.7 s is too short, 0.9 s is enough.
    for (auto& [answer, pauses, expected, reason] : std::vector<Case>{
             {TapAnswer::AtOnce, {0.1, 0.1, 0.1}, 3, "it is free"},
             {TapAnswer::OnceRead, {0.4}, 0, "nobody has read it yet"},
             {TapAnswer::OnceRead, {0.1, 0.2, 0.3}, 1, "it could be read, however impatient the finger is"},
             {TapAnswer::OnceRested, {0.4}, 0, "nobody has read it yet"},
             {TapAnswer::OnceRested, {0.6}, 1, "it could be read"},
             {TapAnswer::OnceRested, std::vector(100, 0.7), 1, "only the first is meant: no long row wears it down"},
             {TapAnswer::OnceRested, {0.4, 0.9, 0.9}, 2, "the finger has rested"}}) {
        // Keeps the taps of one case from counting as a row with those of the next.
        Wait(1);
        clicks = 0;
        button.SetAnswer(answer);
        for (double pause : pauses) {
            Wait(pause);
            TapAt({0, 0});
        }
        EXPECT_EQ(clicks, expected) << reason;
    }
    Wait(1);
    TapAt({0, 0});
    Wait(0.2);
    // After a long rest 0.6 s was enough above. Here a tap came 0.2 s before the change, so even
    // 0.7 s after it the button passes the tap over; another 0.9 s of rest are needed.
    button.SetAnswer(TapAnswer::OnceRested);
    clicks = 0;
    Wait(0.7);
    TapAt({0, 0});
    EXPECT_EQ(clicks, 0) << "it appeared under a tapping finger";
    Wait(0.9);
    TapAt({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, ATapMeansWhatStoodThereWhenTheFingerCame)
{
    auto& group = panel.Add<CanvasGroup>();
    auto& button = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    int clicks = 0;
    auto subscription = button.Clicked().Subscribe([&] { ++clicks; });
    button.SetAnswer(TapAnswer::OnceRested);
    Wait(1);
    Down({0, 0});
    // Set again while the finger is down. The finger then stays for a second, long enough for
    // reading, but the tap belongs to what stood there at Down.
    button.SetAnswer(TapAnswer::OnceRested);
    Wait(1);
    Up({0, 0});
    EXPECT_EQ(clicks, 0) << "it changed under the finger";
    // The first round taps while the group is invisible, the second 0.4 s after it is shown.
    // Becoming visible starts the reading time anew, so neither counts.
    for (bool isVisible : {false, true}) {
        Wait(1);
        group.Alpha = static_cast<float>(isVisible);
        Wait(0.4);
        TapAt({0, 0});
    }
    EXPECT_EQ(clicks, 0) << "it had just faded in";
    button.GetNode().SetActive(false);
    Wait(1);
    // Being switched on again also starts the reading time anew, although the button had been
    // there for long before.
    button.GetNode().SetActive(true);
    Wait(0.4);
    TapAt({0, 0});
    EXPECT_EQ(clicks, 0) << "it had just appeared";
    Wait(0.9);
    TapAt({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, ARowOfTapsBelongsToWhatItBeganOn)
{
    int paid = 0, opened = 0;
    auto& costly = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    costly.SetAnswer(TapAnswer::OnceRested);
    auto paying = costly.Clicked().Subscribe([&] { ++paid; });
    // Added after the costly button and larger, so it lies on top and takes the first tap. It then
    // hides itself, and the other 19 taps, 0.7 s apart, fall on the costly one.
    auto& cover = AddPicture(panel, {0, 0}, {300, 200}).Add<Button>();
    auto opening = cover.Clicked().Subscribe([&] {
        ++opened;
        cover.GetNode().SetActive(false);
    });
    Wait(1);
    for (int tap = 0; tap < 20; ++tap, Wait(0.7))
        TapAt({0, 0});
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(paid, 0) << "it could be read for long enough, but the finger was still busy";
    AddPicture(panel, {0, 200}, {200, 100}).Add<Button>();
    Wait(0.2);
    TapAt({0, 200});
    Wait(0.2);
    // The tap 0.2 s earlier was on another button and does not hold this one up. The last tap here
    // was 0.7 + 0.2 + 0.2 = 1.1 s ago, which is rest enough.
    TapAt({0, 0});
    EXPECT_EQ(paid, 1) << "quick fingers are welcome elsewhere";
}

TEST_F(WidgetsTest, AButtonThatPassesOverATapShowsItUntilItAnswers)
{
    auto& button = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    button.SetAnswer(TapAnswer::OnceRested);
    Wait(0.1);
    EXPECT_EQ(button.State(), ControlState::Normal) << "nobody has touched it";
    // Each tap comes too soon after the one before, so the button must look pressed through the
    // 0.6 s between them.
    for (int taps = 0; taps < 5; ++taps) {
        TapAt({0, 0});
        for (double seconds = 0; seconds < 0.6; seconds += 0.1, Wait(0.1))
            EXPECT_EQ(button.State(), ControlState::Pressed) << seconds;
    }
    int clicks = 0;
    auto subscription = button.Clicked().Subscribe([&] { ++clicks; });
    // The look and the answer must agree: in the very frame the button stops looking pressed, a
    // tap has to count.
    while (button.State() == ControlState::Pressed)
        Frame();
    TapAt({0, 0});
    EXPECT_EQ(clicks, 1) << "it looks ready";
}

TEST_F(WidgetsTest, APressedButtonShrinksAndComesBackToItsOwnSize)
{
    auto& button = AddPicture(panel, {0, 0}, {200, 100}).Add<Button>();
    button.Transition = StateTransition::Scale;
    button.PressedScale = 0.5f;
    button.GetNode().SetLocalScale({2, 2});
    Down({0, 0});
    for (int i = 0; i < 60; ++i)
        Frame();
    // PressedScale multiplies the button's own scale, 2 x 0.5 = 1. The 60 frames, one second, give
    // the transition time to finish.
    EXPECT_EQ(button.GetNode().LocalScale(), (Vector2{1, 1}));
    button.GetNode().SetActive(false); // hidden under the finger
    // No frame runs in between: hiding the button restores its scale at once, so it cannot come
    // back shrunken.
    EXPECT_EQ(button.GetNode().LocalScale(), (Vector2{2, 2}));
}

TEST_F(WidgetsTest, OneToggleOfAGroupIsOnAndOthersHearThatTheyAreNot)
{
    std::string heard;
    auto& group = panel.Add<ToggleGroup>();
    std::vector<Toggle*> toggles;
    Disposables subscriptions;
    for (int i = 0; i < 3; ++i) {
        auto& toggle = AddPicture(panel, {200.f * static_cast<float>(i) - 200, 0}, {100, 100}).Add<Toggle>();
        toggle.SetGroup(&group);
        toggles.push_back(&toggle);
        // The loop counter is captured by value, as it is gone when the callbacks run.
        subscriptions +=
            toggle.IsOn.SubscribeChanges([&heard, i](bool on) { heard += std::to_string(i) + (on ? "+ " : "- "); });
    }
    toggles[0]->IsOn.SetSilently(true);
    // The toggle that gives way reports first, then the tapped one. Toggle 0 was switched on
    // silently, so its "+" is missing.
    TapAt({0, 0});
    EXPECT_EQ(heard, "0- 1+ ");
    TapAt({0, 0}); // one stays on
    // A silent switch still keeps to the group's rule: toggle 1 goes off, and that is silent too.
    toggles[2]->IsOn.SetSilently(true);
    EXPECT_EQ(heard, "0- 1+ ");
    EXPECT_EQ(group.Active(), toggles[2]);
    EXPECT_FALSE(toggles[1]->IsOn);
    group.AllowSwitchOff = true;
    TapAt({200, 0});
    EXPECT_EQ(heard, "0- 1+ 2- ");
    EXPECT_EQ(group.Active(), nullptr);
}

TEST_F(WidgetsTest, ASliderFollowsTheFingerAndKeepsItsLimits)
{
    std::vector<float> heard;
    auto& way = AddPicture(panel, {0, 0}, {400, 50});
    auto& slider = way.Add<Slider>();
    slider.Knob = AddPicture(way, {0, 0}, {50, 50});
    // 400 units for 8 steps make 50 units a step, with 4 in the middle.
    slider.SetLimits(0, 8);
    slider.WholeNumbers = true;
    auto subscription = slider.Value.SubscribeChanges([&](float value) { heard.push_back(value); });
    TapAt({0, 0});
    // The knob is held 10 units off its middle and dragged by 55, a little over one step, so 4
    // becomes 5.
    DragBy({10, 0}, {55, 0}, 1); // held by its edge, the knob moves by one
    // The touch at -100 misses the knob, which stands at 50, so the value jumps to (-100 + 200) /
    // 50 = 2. The drag then runs far past the end and stops at 0.
    DragBy({-100, 0}, {-900, 0}, 1);
    slider.Value = 99;
    // Both 99 and 100 are cut to 8, so the second is no change and is not heard.
    slider.Value = 100;
    slider.Value.SetSilently(3);
    EXPECT_EQ(heard, (std::vector<float>{4, 5, 2, 0, 8}));
    // Even a silent value moves the knob: 3 is one step left of the middle, -50 units or -0.5 in
    // the world.
    EXPECT_EQ(slider.Knob->WorldPosition().x, -0.5f);
}

struct ScrollViewTest : WidgetsTest {
    // Must stay declared before content, which is initialized from it.
    ScrollView& view;
    Node& content;

    ScrollViewTest()
        : view(AddPicture(panel, {0, 0}, {400, 400}).Add<ScrollView>()), content(view.GetNode().AddChild("Content"))
    {
        // The content is 2000 units high in a view of 400, so it can scroll by 1600.
        content.Rect() = {{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 2000}};
        view.Content = content;
        view.Horizontal = false;
    }
    // The number of frames until nothing moves any more.
    int FramesToRest() const
    {
        // Gives 0 if the first frame already changes nothing, and 1000 if rest never comes.
        // Position and velocity must both be still.
        for (int frames = 0; frames < 1000; ++frames) {
            auto before = view.ContentPosition();
            Frame();
            if (view.ContentPosition() == before && view.Velocity() == Vector2{})
                return frames;
        }
        return 1000;
    }
};

TEST_F(ScrollViewTest, AFlickGlidesOnAndComesToRest)
{
    // 200 units in 5 moves, one a frame, are 40 units in 1/60 s or about 2400 a second.
    DragBy({0, -100}, {0, 200}, 5);
    auto released = view.ContentPosition().y;
    EXPECT_GT(view.Velocity().y, 500);
    auto frames = FramesToRest();
    EXPECT_GT(frames, 60);
    EXPECT_LT(frames, 300);
    EXPECT_GT(view.ContentPosition().y, released + 100);
    // Short of the end at 1600, so the glide has run out by itself and was not stopped by the
    // edge.
    EXPECT_LT(view.ContentPosition().y, 1600);
    view.SetVelocity({0, -500});
    Down({0, 1});
    EXPECT_EQ(FramesToRest(), 0) << "a touch stops it";
}

TEST_F(ScrollViewTest, APriceAnswersWhoeverHasJustScrolledToIt)
{
    auto& price = AddPicture(content, {0, 0}, {200, 1800}).Add<Button>();
    price.SetAnswer(TapAnswer::OnceRested);
    int clicks = 0;
    auto subscription = price.Clicked().Subscribe([&] { ++clicks; });
    Wait(1);
    DragBy({0, -100}, {0, 200}, 5);
    // The list is still gliding from the drag, so this touch is spent on stopping it.
    TapAt({0, -100});
    EXPECT_EQ(clicks, 0) << "that only stopped the list";
    Wait(0.3);
    view.SetVelocity({0, 1}); // nearly at rest
    // Comes 0.3 s after the touch that stopped the list and still counts: scrolling does not make
    // the finger busy as taps on the button do. At 1 unit a second the list no longer needs
    // stopping either.
    TapAt({0, 100});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, PulledBeyondItsEndItGivesWayAndSpringsBack)
{
    Down({0, 1});
    // The finger goes 250 units down from the top end, but the content gives way by less than 200.
    Move({0, -1.5f});
    auto pulled = view.ContentPosition().y;
    EXPECT_LT(pulled, -50);
    EXPECT_GT(pulled, -200);
    Up({0, -1.5f});
    EXPECT_LT(FramesToRest(), 90);
    EXPECT_NEAR(view.ContentPosition().y, 0, 0.01f);
    // Normalized 0 is the bottom end, where the content has moved by 2000 - 400 = 1600.
    view.SetNormalizedPosition({0, 0});
    EXPECT_NEAR(view.ContentPosition().y, 1600, 0.01f);
    // The speed carries the content past the bottom, and it must spring back to that same end.
    view.SetVelocity({0, 5000});
    FramesToRest();
    EXPECT_NEAR(view.ContentPosition().y, 1600, 0.01f);
}

TEST_F(ScrollViewTest, TheWheelStopsAtTheEndsOfAClampedView)
{
    view.Movement = ScrollMovement::Clamped;
    std::vector<float> heard;
    auto subscription = view.Scrolled().Subscribe([&](Vector2 position) { heard.push_back(position.y); });
    // A wheel step moves 100 units. After -4 the content is at 400 and the reported height is 1 -
    // 400 / 1600 = 0.75; after -8 more it is at 1200 and 0.25. The -100 stops at 1600 and 0, and
    // the 3 steps back count from there: 1300.
    for (int steps : {-4, -8, -100, 3}) {
        EventSystem::Wheel(OnScreen({0, 0}), {0, static_cast<float>(steps)});
        Frame();
    }
    EXPECT_EQ(heard.size(), 4u);
    EXPECT_NEAR(heard[0], 0.75f, 0.001f);
    EXPECT_NEAR(heard[1], 0.25f, 0.001f);
    EXPECT_NEAR(heard[2], 0, 0.001f);
    EXPECT_NEAR(view.ContentPosition().y, 1300, 0.01f);
}

} // namespace Corvanne
