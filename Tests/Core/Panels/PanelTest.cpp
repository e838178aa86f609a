/*
 * Drives panels through shows, hides, waits for close buttons and destruction, and compares what
 * happens with an expected order. TracedPanel and the state subscription from MakePanel append
 * words to one global trace. The parameterized test runs the step words of an Overlap against one
 * panel and compares the whole trace; the other panel tests check single rules, mostly through the
 * state. Time passes in frames of 0.02 s that a test plays, so what an action does within its call
 * can be told from what needs a frame. The last two tests do without TracedPanel and check the
 * back key and the shade behind popups.
 */
#include "Tests/Core/Panels/PanelsTest.hpp"

#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Scene/Templates.hpp"

#include <sstream>

namespace Corvanne::Core {

namespace {

std::string trace; // what happened to the panels

struct TracedPanel final : Panel {
    // When a test has set this before the show, Initialize adds a step that ends only once the
    // source is completed. Copies share one completion, so a test can finish it through its own
    // copy.
    std::optional<CompletionSource<>> setUp; // a step that takes its time

    using Panel::_animators, Panel::_closeButtons;
    static void Say(const std::string& what) { trace += (trace.empty() ? "" : " ") + what; }
    // Both parameters are taken by value because a coroutine keeps them in its frame; a reference
    // to the caller's temporary string would dangle after the first suspension. A failure becomes
    // a word in the trace and does not leave the task, so an expected refusal can be compared as
    // text.
    Task<> Follow(std::string name, Task<> work)
    {
        try {
            co_await work;
            Say(name + "-ended");
        } catch (const std::exception& failure) {
            Say(name + "-failed(" + failure.what() + ")");
        }
    }
    void Initialize() override
    {
        Panel::Initialize();
        Say("initialize");
        if (setUp)
            AddInitializer([this] { return setUp->GetTask(); });
    }
    void DeInitialize() override
    {
        Panel::DeInitialize();
        Say("deinitialize");
    }
};
SCENE_COMPONENT(TracedPanel);

struct PanelTest : PanelsTest {
    // The trace outlives the fixture, so words of an earlier test in the same process would
    // otherwise stand at its front.
    PanelTest() { trace.clear(); }
    TracedPanel& MakePanel(int animators)
    {
        auto node = Node::Create("Card");
        node->Rect();
        auto& panel = node->Add<TracedPanel>();
        for (int i = 0; i < animators; ++i) {
            auto& moving = node->AddChild("Part" + std::to_string(i));
            moving.Rect();
            moving.Add<CanvasGroup>();
            auto& animator = moving.Add<Animator>();
            animator.Controller = AssetHandle<AnimatorController>::Load("Animators/Panel.json");
            panel._animators.push_back({animator, {}, {}});
        }
        // Injection comes before World::Add, so the components have their services by the time the
        // node enters the world.
        node->InjectAll(*container);
        World::Add(node);
        // Only changes are reported, not the state at the time of subscribing: hiding a hidden
        // panel leaves just hide-ended in the trace.
        panel.UntilDestroyed() +=
            panel.State().SubscribeChanges([](PanelState state) { TracedPanel::Say(Utilities::EnumName(state)); });
        return panel;
    }
};

struct Overlap {
    const char* name;
    const char* steps;
    const char* trace;
};
// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of Overlap;
// without it a failing case is printed as raw bytes.
void PrintTo(const Overlap& overlap, std::ostream* out) { *out << overlap.name; }

// Every way in which shows and hides can meet. "play" lets all animations end.
constexpr Overlap overlaps[] = {
    {"HideOfHidden", "hide", "hide-ended"},
    {"Plain", "show play hide play",
     "Showing initialize Show show-ended Hiding deinitialize Hide hidden-group hide-ended"},
    {"ShowOfShowing", "show show play",
     "Showing initialize show-failed(Can't show Panel Card from state Showing) Show show-ended"},
    {"ShowOfShown", "show play show",
     "Showing initialize Show show-ended show-failed(Can't show Panel Card from state Show)"},
    {"ShowOfHiding", "show play hide show play",
     "Showing initialize Show show-ended Hiding show-failed(Can't show Panel Card from state Hiding) deinitialize Hide "
     "hidden-group hide-ended"},
    {"HideDuringAnimation", "show frame hide frame play",
     "Showing initialize Show show-ended Hiding deinitialize Hide hidden-group hide-ended"},
    {"HideDuringSetUp", "slow show hide frame play ready",
     "Showing initialize Show Hiding deinitialize Hide hidden-group hide-ended show-ended"},
    {"HideAgainWhileHiding", "show play hide hide play",
     "Showing initialize Show show-ended Hiding deinitialize Hide hide-ended hidden-group hide-ended"},
    {"TwoHidesInOneFrameOfAShow", "show hide hide frame play",
     "Showing initialize Show show-ended Hiding deinitialize Hide hide-ended hidden-group hide-ended"},
    {"InstantHide", "show play instant hide",
     "Showing initialize Show show-ended Hiding deinitialize Hide hidden-group hide-ended"},
    {"ShowAfterHideDuringSetUp", "slow show hide play fast show ready play",
     "Showing initialize Show Hiding deinitialize Hide hidden-group hide-ended Showing initialize show-ended Show "
     "show-ended"},
    {"EndOfShown", "show play end end", "Showing initialize Show show-ended Hiding Hide deinitialize"},
    {"EndOfHiding", "show play hide end play",
     "Showing initialize Show show-ended Hiding deinitialize Hide hidden-group hide-ended"},
    {"DestroyedWhileShown", "show play destroy",
     "Showing initialize Show show-ended Hiding Hide deinitialize hidden-group"},
    {"DestroyedRightAfterAHide", "show hide destroy play",
     "Showing initialize Show Hiding Hide deinitialize hidden-group show-ended hide-ended"},
    {"DestroyedWhileHiding", "show play hide destroy frame",
     "Showing initialize Show show-ended Hiding deinitialize hidden-group hide-ended"},
};

// PanelTest already derives from testing::Test, so only the parameter interface is added;
// TestWithParam would bring a second Test base.
struct PanelOverlaps : PanelTest, testing::WithParamInterface<Overlap> {};

// Shows and hides are started without waiting for their tasks, so they overlap until a step plays
// frames. In HideDuringSetUp the show waits for its set-up step, the hide meanwhile runs through
// to hide-ended, and show-ended comes last, once "ready" completes the source. A new step word
// needs a branch here, as an unknown one does nothing.
TEST_P(PanelOverlaps, EndsAsItShould)
{
    auto& panel = MakePanel(2);
    // The "destroy" step takes the node away while the loop and the lines after it still use the
    // panel, so a share must hold it.
    auto keepAlive = Share(panel);
    panel.AddToHideDisposers(Subscription([] { TracedPanel::Say("hidden-group"); }));
    std::istringstream steps(GetParam().steps);
    CompletionSource<> setUp;
    for (std::string step; steps >> step;) {
        if (step == "show")
            Detach(panel.Follow("show", panel.ShowAsync()));
        else if (step == "hide")
            Detach(panel.Follow("hide", panel.HideAsync()));
        else if (step == "frame")
            PlayFrames(1);
        else if (step == "play")
            PlayFrames(40);
        else if (step == "slow")
            panel.setUp = setUp;
        else if (step == "fast")
            panel.setUp.reset();
        else if (step == "ready")
            setUp.TrySet();
        else if (step == "instant")
            panel.InstantHide = true;
        else if (step == "end")
            panel.TerminateInternal();
        else if (step == "destroy")
            panel.GetNode().Destroy();
    }
    EXPECT_EQ(trace, GetParam().trace);
    panel.UntilDestroyed().Clear();
}

INSTANTIATE_TEST_SUITE_P(All, PanelOverlaps, testing::ValuesIn(overlaps),
                         [](auto& info) { return std::string(info.param.name); });

TEST_F(PanelTest, AnimatorsStartWhenTheirDelaysHavePassedUnlessTheShowIsInstant)
{
    auto& panel = MakePanel(2);
    panel._animators[1].ShowConfig.Delay = 0.2f;
    auto started = [&](int i) { return !panel._animators[i].Animator->IsIn("ui_panel_anim_hide"); };
    panel.Show();
    EXPECT_TRUE(started(0));
    // Nine frames make 0.18 s, just short of the delay of 0.2 s; two more make 0.22 s and pass it.
    PlayFrames(9);
    EXPECT_FALSE(started(1));
    PlayFrames(2);
    EXPECT_TRUE(started(1));
    EXPECT_EQ(panel.State(), PanelState::Showing);
    PlayFrames(20);
    EXPECT_EQ(panel.State(), PanelState::Show);

    panel._animators[1].HideConfig.UseInstance = true;
    panel.Hide();
    PlayFrames(1);
    EXPECT_TRUE(panel._animators[1].IsShowed()) << "it jumps only when the others have gone";
    PlayFrames(20);
    EXPECT_EQ(panel.State(), PanelState::Hide);
    EXPECT_TRUE(panel._animators[1].IsHidden());

    panel.InstantShow = true;
    panel.Show();
    EXPECT_EQ(panel.State(), PanelState::Show);
}

TEST_F(PanelTest, APanelWithoutAnimatorsShowsAndHidesWithinTheCall)
{
    auto& panel = MakePanel(0);
    panel.Show();
    EXPECT_EQ(panel.State(), PanelState::Show);
    panel.Hide();
    EXPECT_EQ(panel.State(), PanelState::Hide);
}

TEST_F(PanelTest, TwoPressesInOneMomentHideAPanelOnce)
{
    auto& panel = MakePanel(1);
    panel.Show();
    panel.Hide();
    panel.Hide();
    PlayFrames(20);
    EXPECT_EQ(trace, "Showing initialize Show Hiding deinitialize Hide") << "and the log has no failure";
}

TEST_F(PanelTest, APanelThatCanNotBeSetUpGoesBackAndMayBeShownAgain)
{
    auto& panel = MakePanel(1);
    // The lambda captures nothing on purpose of lifetime: captures of a coroutine lambda live in
    // the closure and not in the coroutine's frame.
    panel.AddInitializer([]() -> Task<> {
        co_await NextFrame();
        throw std::runtime_error("no texts");
    });
    Detach(panel.Follow("show", panel.ShowAsync()));
    PlayFrames(2);
    EXPECT_EQ(trace, "Showing initialize Hiding deinitialize Hide show-failed(no texts)");
    EXPECT_EQ(ads.HidersCount(), 0);
    // The second show succeeds, which it could not if the failing initializer ran again: an
    // initializer serves one show.
    panel.Show();
    PlayFrames(20);
    EXPECT_EQ(panel.State(), PanelState::Show);
}

TEST_F(PanelTest, CloseButtonsAndTheBackKeyWaitEvenWhenAskedBeforeTheShow)
{
    auto& panel = MakePanel(0);
    auto& close = panel.GetNode().AddChild("Close").Add<Button>();
    // In the first round no close button is registered, so only the back key is held up and the
    // button stays usable; in the second the button is blocked too. Each round ends hidden, so the
    // panel can be shown again.
    for (bool hasButton : {false, true}) {
        if (hasButton)
            panel._closeButtons = {close};
        auto wait = panel.ShowCloseButtonsAfter(1, 0.1f);
        panel.Show();
        PlayFrames(50);
        PressBack();
        EXPECT_EQ(panel.State(), PanelState::Show) << hasButton;
        EXPECT_EQ(close.IsInteractable(), !hasButton);
        PlayFrames(20);
        EXPECT_TRUE(wait.IsFinished());
        PressBack();
        EXPECT_EQ(panel.State(), PanelState::Hide) << hasButton;
    }
}

TEST_F(PanelTest, OfTwoWaitsForCloseButtonsTheLongerCounts)
{
    auto& panel = MakePanel(0);
    auto& close = panel.GetNode().AddChild("Close").Add<Button>();
    panel._closeButtons = {close};
    panel.Show();
    Detach(panel.ShowCloseButtonsAfter(1, 0.1f));
    PlayFrames(25);
    Detach(panel.ShowCloseButtonsAfter(1, 0.1f));
    // The second wait began after 25 frames, at 0.5 s. Now 60 frames, 1.2 s, have passed: the
    // first wait alone would be over, but the second lasts until 1.5 s at least. The next 30
    // frames lead to 1.8 s, past both.
    PlayFrames(35);
    EXPECT_FALSE(close.IsInteractable());
    PlayFrames(30);
    EXPECT_TRUE(close.IsInteractable());
    EXPECT_EQ(close.Require<CanvasGroup>().Alpha, 1) << "and nobody has to look for it";
    panel.Hide();
}

TEST_F(PanelTest, TakeUntilHideEndsWhenThePanelStartsHiding)
{
    auto& panel = MakePanel(1);
    Subject<int> source;
    int heard = 0;
    auto hear = [&](int value) { heard += value; };
    TakeUntilHide(source, panel, hear);
    source.Publish(1);
    EXPECT_EQ(heard, 0) << "a hidden panel hears nothing";
    panel.Show();
    // Had the first subscription only been asleep, each value would now count twice and the two
    // publishes would give 4, not 2.
    TakeUntilHide(source, panel, hear);
    source.Publish(1);
    PlayFrames(20);
    source.Publish(1);
    EXPECT_EQ(heard, 2);
    panel.Hide();
    source.Publish(1);
    EXPECT_EQ(heard, 2);
    PlayFrames(20);
}

// The word grows press by press. The first press finds no handler; with a, b, a subscribed the
// newest a hears the second. Disposing the third leaves b, a, so a hears again; without the first
// only b is left. Then c hears one press, removes itself during the call, and b gets the next:
// "aabcb".
TEST_F(PanelsTest, OnlyTheNewestHandlerGetsTheBackKey)
{
    std::string heard;
    auto handler = [&](const char* name) {
        return std::make_shared<const BackKeyHandler>([&heard, name](int code) {
            EXPECT_EQ(code, 27);
            heard += name;
        });
    };
    PressBack();
    auto a = handler("a"), b = handler("b");
    auto first = navigation.Subscribe(a);
    auto second = navigation.Subscribe(b);
    auto third = navigation.Subscribe(a);
    PressBack();
    third.Dispose(); // takes away the oldest entry of the shared handler
    PressBack();
    first.Dispose();
    PressBack();

    Subscription once;
    once = navigation.Subscribe([&](int) {
        heard += "c";
        once.Dispose();
    });
    PressBack();
    PressBack();
    EventSystem::PutKey(Key::Back, true);
    EventSystem::Dispatch();
    EXPECT_EQ(heard, "aabcb") << "and holding the key does nothing";
}

TEST_F(PanelsTest, TwoPopupsDarkenTheScreenNoMoreThanOne)
{
    auto show = []() -> Node& {
        auto& shade = Templates::Spawn("Templates/UI/Shade.json", nullptr);
        shade.Require<Animator>().SetBool("use_instance", true);
        shade.Require<Animator>().SetTrigger("play_show");
        PlayFrames(2);
        return shade;
    };
    // What is seen is the product of both alphas, so it does not matter here which of the two the
    // shading changes.
    auto darkness = [](Node& shade) { return shade.Require<Image>().Color.a * shade.Require<CanvasGroup>().Alpha; };
    auto& first = show();
    auto alone = darkness(first);
    EXPECT_GT(alone, 0);
    auto& second = show();
    EXPECT_FLOAT_EQ(darkness(first) + darkness(second), alone);
    second.Destroy();
    PlayFrames(2);
    EXPECT_FLOAT_EQ(darkness(first), alone);

    first.Require<Image>().Color = Color(); // an offer hides the whole screen
    PlayFrames(2);
    EXPECT_FLOAT_EQ(darkness(first), 1);
}

} // namespace

} // namespace Corvanne::Core
