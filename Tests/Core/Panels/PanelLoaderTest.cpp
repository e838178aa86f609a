/*
 * Drives panel loaders through their whole cycle of load, show, answer, hide and release, and
 * checks after each path that no instance, waiting caller or ad hider is left. PanelLoaderTest
 * writes a small template per panel type and binds it; the tests then load through IPanel, show
 * the panel and play frames by hand, since animations and destruction need time to pass. The
 * single tests pin down one order of events each, and PanelsUnderFire mixes them at random from a
 * fixed seed.
 */
#include "Tests/Core/Panels/PanelsTest.hpp"

#include <fstream>
#include <random>

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct FirstPopup final : Popup {};
struct SecondPopup final : Popup {};
// Takes a text and answers with a number. It throws on an empty text, to play a panel that can't
// be shown, and collects every text it is given so that a test can see each update.
struct QuestionPopup final : PopupWithArguments<std::string, int> {
    std::string shown;
    void ArgumentsUpdated() override
    {
        if (Arguments.empty())
            throw std::runtime_error("nothing to ask");
        shown += Arguments + " ";
    }
};
struct ScreenPanel final : Panel {};
SCENE_COMPONENT(FirstPopup);
SCENE_COMPONENT(SecondPopup);
SCENE_COMPONENT(QuestionPopup);
SCENE_COMPONENT(ScreenPanel);

struct PanelLoaderTest : PanelsTest {
    // A template with an animator and a close button.
    template <class TPanel>
    Utilities::ResourceRef Template()
    {
        // The file is named after the type, so a second call for the same type writes the same
        // file again.
        auto name = TypeName(typeid(TPanel));
        auto path = data.path / (name + ".json");
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete before its path is returned.
        std::ofstream(path) << R"({"Name": ")" << name << R"(", "Rect": {}, "Components": {"CanvasGroup": {},
            "Animator": {"Controller": "Animators/Panel.json"}, ")"
                            << name << R"(": {"Animators": [{"Animator": ""}],
            "CloseButtons": ["Close"]}}, "Children": [{"Name": "Close", "Components": {"Button": {}}}]})";
        return {path.string()};
    }
    template <class TPanel>
    IPanel<TPanel>& Bind(PanelOptions options = PanelOptions::None, Container* where = nullptr)
    {
        auto& in = where ? *where : *container;
        BindPanel<TPanel>(in, Template<TPanel>(), {}, {}, options);
        return in.template Resolve<IPanel<TPanel>>();
    }
    // What the task failed with, or nothing.
    template <class T>
    static std::string FailureOf(Task<T> task)
    {
        try {
            // The task gets two frames to finish; Get then throws what the task failed with.
            PlayFrames(2);
            task.Get();
            return {};
        } catch (const std::exception& failure) {
            return failure.what();
        }
    }
    int PanelsIn(const char* root) { return std::ssize(container->Resolve<Node>(root).Children()); }
};

TEST_F(PanelLoaderTest, EveryShowGetsAFreshInstanceThatIsGoneAFrameAfterItsHide)
{
    auto& popup = Bind<FirstPopup>();
    container->Build();
    std::vector<PanelLoaderState> states;
    auto watching = popup.State().SubscribeChanges([&](PanelLoaderState state) { states.push_back(state); });

    auto unused = popup.LoadPanel().Get();
    // The handle turns false once the node is destroyed, where a plain pointer would dangle.
    Handle<Node> node = unused->GetNode();
    auto panel = popup.LoadPanel().Get();
    EXPECT_FALSE(node) << "a second load replaces the first instance";
    EXPECT_EQ(popup.GetPanel(), panel);
    node = panel->GetNode();
    // Without the hide animation the effects of Hide can be checked in the same frame: the node is
    // inactive but alive, and the loader has let go of it.
    panel->InstantHide = true;
    panel->Show();
    EXPECT_THAT(FailureOf(popup.LoadPanel()), HasSubstr("Can't load Panel FirstPopup from state Showing"));
    EXPECT_THAT(helper.Panels().Items(), ElementsAre(panel));
    PlayFrames(30);
    panel->Hide();
    EXPECT_TRUE(node && !node->IsActive());
    EXPECT_EQ(popup.GetPanel(), nullptr);
    EXPECT_TRUE(helper.Panels().IsEmpty());
    PlayFrames(2);
    EXPECT_FALSE(node);
    using enum PanelLoaderState;
    // The second load replaced the instance without passing through Loading again, and the refused
    // third one left no state either.
    EXPECT_THAT(states, ElementsAre(Loading, Loaded, Showing, Unloaded));
}

TEST_F(PanelLoaderTest, FailuresSayWhatWasMissingAndLeaveTheLoaderUsable)
{
    BindPanel<FirstPopup>(*container, Utilities::ResourceRef{"Templates/Nothing.json"});
    // The file exists, but its root carries FirstPopup, so the load fails at the search for the
    // component and not at the file.
    BindPanel<SecondPopup>(*container, Template<FirstPopup>());
    container->Build();
    auto& missing = container->Resolve<IPanel<FirstPopup>>();
    EXPECT_EQ(FailureOf(missing.LoadPanel()),
              "Failed to load panel FirstPopup from (Resources) Templates/Nothing.json");
    EXPECT_EQ(missing.State(), PanelLoaderState::Unloaded);
    EXPECT_THAT(FailureOf(container->Resolve<IPanel<SecondPopup>>().LoadPanel()),
                HasSubstr("[PanelLoaderFromResources]: Can't find TPanel in (Resources) "));
    // The instance made from the wrong template must be gone too, not just the one that never
    // existed.
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
    EXPECT_FALSE(TryBindPanel<FirstPopup>(*container, Utilities::AssetReference()));
    EXPECT_THROW(BindPanel<FirstPopup>(*container, Utilities::AssetReference()), std::invalid_argument);
}

TEST_F(PanelLoaderTest, OverlappingLoadsEachGetAnInstance)
{
    auto& popup = Bind<FirstPopup>(PanelOptions::AsyncLoad);
    container->Build();
    // Both loads are under way before either has an instance. The later one becomes the loader's
    // panel, and the first one's instance leaves its root.
    auto first = popup.LoadPanel(), second = popup.LoadPanel(PanelParentType::Overlay);
    PlayFrames(4);
    ASSERT_TRUE(first.IsFinished() && second.IsFinished());
    EXPECT_NE(first.Get(), second.Get());
    EXPECT_EQ(popup.GetPanel(), second.Get());
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
    EXPECT_EQ(PanelsIn("OverlayPopupsRootId"), 1);
}

TEST_F(PanelLoaderTest, APanelOfTheSceneIsShownWhereItStandsAndReused)
{
    auto& scene = World::Add(Node::Create("Scene"));
    auto& node = scene.AddChild("Splash");
    auto& splash = node.Add<ScreenPanel>();
    BindScenePanel(*container, &splash, "Splash");
    node.InjectAll(*container);
    container->Build();
    auto& loader = container->Resolve<IPanel<ScreenPanel>>("Splash");
    EXPECT_FALSE(node.IsActive());
    // The first round names no parent, so the panel stays in its scene. The second asks for the
    // system layer, where it stands only while shown; after the hide it is back under the scene.
    for (int round = 0; round < 2; ++round) {
        auto panel = round ? loader.LoadPanel(PanelParentType::System).Get() : loader.LoadPanel().Get();
        EXPECT_EQ(panel, &splash);
        panel->Show();
        EXPECT_EQ(node.Parent(), round ? &container->Resolve<Node>("SystemPopupsRootId") : &scene);
        EXPECT_TRUE(node.IsActive());
        EXPECT_FALSE(helper.IsAnyPopupShown()) << "a screen isn't a popup";
        panel->Hide();
        PlayFrames(2);
        EXPECT_TRUE(splash.IsAlive() && !node.IsActive());
        EXPECT_EQ(node.Parent(), &scene);
    }
}

TEST_F(PanelLoaderTest, ACallerSeesThePopupGoneAndMayShowTheNextOneAtOnce)
{
    auto& first = Bind<FirstPopup>();
    auto& second = Bind<SecondPopup>();
    container->Build();
    std::string trace;
    // Taking self by value copies the lambda into the coroutine. The lambda itself is a temporary
    // that is gone after the call, while the coroutine still needs its captures.
    auto flow = [&](this auto self) -> Task<> {
        auto panel = co_await first.LoadPanel();
        panel->AddToHideDisposers(Subscription([&] { trace += "group "; }));
        // Subscribed after the first load, so the trace starts with Showing.
        auto watching =
            first.State().SubscribeChanges([&](PanelLoaderState state) { trace += Utilities::EnumName(state) + " "; });
        auto result = co_await panel->ShowAndWaitForResult();
        trace += result == Popup::Result::Ok ? "ok " : "closed ";
        EXPECT_FALSE(helper.IsAnyPopupShown());
        EXPECT_EQ(panel->State(), PanelState::Hide);
        panel = co_await first.LoadPanel(); // the same popup, inside its own hide
        trace += "again ";
        result = co_await panel->ShowAndWaitForResult();
        trace += result == Popup::Result::Ok ? "ok " : "closed ";
        co_await (co_await second.LoadPanel())->ShowAndWaitForResult();
        trace += "second";
    }();
    PlayFrames(30);
    // The type argument names the popup to leave out: FirstPopup is on the screen, so asking with
    // SecondPopup gives true and asking with FirstPopup gives false.
    EXPECT_TRUE(helper.IsAnyPopupShown<SecondPopup>() && !helper.IsAnyPopupShown<FirstPopup>());
    // Close starts the hide, and Ok arrives a frame later while it still runs, so the caller gets
    // Ok.
    first.GetPanel()->HideWithResult(Popup::Result::Close);
    PlayFrames(1);
    first.GetPanel()->Ok(); // the last answer counts
    PlayFrames(40);
    // The caller goes on before the first hide has finished its clean-up: it loads and shows the
    // popup again, and only then does "group" come from the first hide.
    EXPECT_EQ(trace, "Showing Unloaded ok Loading Loaded again Showing group ");
    first.GetPanel()->CloseButtons().front()->Click();
    PlayFrames(50);
    PressBack();
    PlayFrames(40);
    EXPECT_EQ(trace, "Showing Unloaded ok Loading Loaded again Showing group Unloaded closed second");
    EXPECT_TRUE(flow.IsFinished());
}

TEST_F(PanelLoaderTest, APanelThatCanNotBeShownLeavesNothingBehindThatTakesTouches)
{
    auto& popup = Bind<QuestionPopup>();
    container->Build();
    // The empty text makes ArgumentsUpdated throw during the show; the error has to reach the
    // caller and the loaded popup has to go.
    auto ask = [&](this auto self) -> Task<> { co_await (co_await popup.LoadPanel())->ShowAndWaitForResult(""); };
    EXPECT_EQ(FailureOf(ask()), "nothing to ask");
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
    auto panel = popup.LoadPanel().Get();
    // This failure comes later, from an initializer, after the argument was accepted. The outcome
    // has to be the same.
    panel->AddInitializer([] -> Task<> { throw std::runtime_error("no texts"); });
    EXPECT_EQ(FailureOf(panel->ShowAndWaitForResult("why?")), "no texts");
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
    EXPECT_EQ(popup.State(), PanelLoaderState::Unloaded);
}

TEST_F(PanelLoaderTest, APanelThatStoodInATabComesBackToItsLayer)
{
    BindPanel<FirstPopup>(*container, Template<FirstPopup>(), {}, PanelParentType::System);
    container->Build();
    auto& popup = container->Resolve<IPanel<FirstPopup>>();
    auto& tab = World::Add(Node::Create("Tab"));
    popup.SetDefaultParent(&tab);
    EXPECT_EQ(popup.LoadPanel().Get()->GetNode().Parent(), &tab);
    // The popup loaded into the tab goes with it. The loader still has the tab as its default
    // parent and must fall back to the System layer it was bound with.
    tab.Destroy();
    PlayFrames(2);
    EXPECT_EQ(popup.LoadPanel().Get()->GetNode().Parent(), &container->Resolve<Node>("SystemPopupsRootId"));
}

TEST_F(PanelLoaderTest, AllWhoWaitGetTheSameAnswer)
{
    auto& popup = Bind<QuestionPopup>();
    container->Build();
    auto panel = popup.LoadPanel().Get();
    auto first = panel->ShowAndWaitForResult("one"), second = panel->ShowAndWaitForResult("two");
    PlayFrames(30);
    panel->HideWithResult(7);
    // Asked while the popup is already hiding, this call still updates the text but doesn't bring
    // the popup back; it shares the answer 7.
    auto third = panel->ShowAndWaitForResult("three");
    EXPECT_EQ(panel->shown, "one two three ");
    PlayFrames(30);
    EXPECT_THAT((std::vector{first.Get(), second.Get(), third.Get()}), ElementsAre(7, 7, 7));
    EXPECT_TRUE(helper.Panels().IsEmpty());
}

TEST_F(PanelLoaderTest, TheEndOfALoaderAnswersWhoeverWaitsForItsPopup)
{
    auto module = Container::Create(container);
    auto& popup = Bind<FirstPopup>(PanelOptions::None, module.get());
    container->Build();
    module->Build();
    bool refused = false;
    auto flow = [&](this auto self) -> Task<Popup::Result> {
        auto result = co_await (co_await popup.LoadPanel())->ShowAndWaitForResult();
        try {
            co_await popup.LoadPanel();
        } catch (const OperationCancelled&) {
            refused = true;
        }
        co_return result;
    }();
    PlayFrames(30);
    // No frame is played before the checks, so the caller has its Close and its refusal by the
    // time Dispose returns. Only the node takes one more frame.
    module->Dispose();
    EXPECT_EQ(flow.Get(), Popup::Result::Close);
    EXPECT_TRUE(refused) << "nothing new is shown where nobody would end it";
    EXPECT_FALSE(helper.IsAnyPopupShown());
    EXPECT_EQ(ads.HidersCount(), 0);
    PlayFrames(1);
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
}

TEST_F(PanelLoaderTest, AModuleMayEndWhileItsPopupIsStillHiding)
{
    auto module = Container::Create(container);
    auto& popup = Bind<FirstPopup>(PanelOptions::None, module.get());
    container->Build();
    module->Build();
    auto panel = popup.LoadPanel().Get();
    auto answer = panel->ShowAndWaitForResult();
    PlayFrames(30);
    panel->Ok();
    PlayFrames(1);
    ASSERT_EQ(panel->State(), PanelState::Hiding);
    // The popup already has its answer, so the end of the module must neither turn Ok into Close
    // nor report an error.
    module->Dispose();
    PlayFrames(2);
    EXPECT_EQ(answer.Get(), Popup::Result::Ok);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
}

TEST_F(PanelLoaderTest, ARebindReplacesWhatIsShown)
{
    BindPanel<FirstPopup>(*container, Template<FirstPopup>(), "Card");
    container->Build();
    auto old = container->Resolve<IPanel<FirstPopup>>("Card").LoadPanel().Get();
    Handle<Node> node = old->GetNode();
    old->Show();
    // The new loader takes the place of the old one under "Card" and destroys the shown instance
    // at once, so old must not be used after this.
    auto& renewed =
        RebindPanel<FirstPopup>(*container, Utilities::AssetReference{Template<FirstPopup>().Path, {}}, "Card");
    EXPECT_FALSE(node);
    EXPECT_EQ(&container->Resolve<IPanel<FirstPopup>>(), &renewed);
    EXPECT_EQ(container->ResolveAll<IPanel<>>().size(), 1u);
    EXPECT_NE(renewed.LoadPanel().Get(), nullptr);
}

// Whatever the player and the game do in whatever order, nothing stays behind.
class PanelsUnderFire : public PanelLoaderTest, public testing::WithParamInterface<int> {
public:
    // Each call of Ask has to end in one of the last two, so their sum has to reach asked.
    int asked = 0, answered = 0, cancelled = 0;

    template <class TPanel>
    Task<> Ask(std::shared_ptr<Container> where)
    {
        ++asked;
        try {
            auto panel = co_await where->Resolve<IPanel<TPanel>>().LoadPanel();
            co_await panel->ShowAndWaitForResult();
            ++answered;
        } catch (const OperationCancelled&) {
            ++cancelled;
        } catch (const std::logic_error&) {
            ++cancelled; // it is on the screen already
        }
    }
};

TEST_P(PanelsUnderFire, EndWithEveryPanelHiddenAndEveryCallerAnswered)
{
    // The same seed gives the same choices, so a failing run can be repeated by its number.
    std::mt19937 random(static_cast<unsigned>(GetParam()));
    auto chance = [&](int of) { return static_cast<int>(random() % static_cast<unsigned>(of)); };
    Bind<FirstPopup>();
    container->Build();
    int reachedBottom = 0;
    auto bottom = navigation.Subscribe([&](int) { ++reachedBottom; });

    std::shared_ptr<Container> module;
    // Listeners hear of the unload while the module still works, and of the load only after the
    // new one is built. The first call has nothing to end.
    auto changeScene = [&] {
        if (module) {
            history.SendModuleUnloaded(*module);
            module->Dispose();
        }
        module = Container::Create(container);
        Bind<SecondPopup>(PanelOptions::AsyncLoad, module.get());
        Bind<ScreenPanel>(PanelOptions::KeepInMemory, module.get());
        module->Build();
        history.SendModuleLoaded(*module);
    };
    changeScene();
    // The empty case returns before chance is called, since chance(0) would divide by zero.
    auto anyPanel = [&]() -> Panel* {
        auto& shown = helper.Panels();
        return shown.IsEmpty() ? nullptr : shown[static_cast<std::size_t>(chance(static_cast<int>(shown.Size())))];
    };
    for (int step = 0; step < 1000; ++step) {
        switch (chance(8)) {
        case 0:
            Detach(Ask<FirstPopup>(container));
            break;
        case 1:
            Detach(Ask<SecondPopup>(module));
            break;
        case 2:
            // Loading a panel that is Showing fails, so such a turn is passed over.
            if (auto& screen = module->Resolve<IPanel<ScreenPanel>>(); screen.State() != PanelLoaderState::Showing)
                screen.LoadPanel().Get()->Show();
            break;
        case 3:
            if (auto panel = anyPanel())
                panel->Hide();
            break;
        case 4:
            PressBack();
            break;
        case 5:
            if (auto panel = anyPanel())
                panel->CloseButtons().front()->Click();
            break;
        case 6:
            if (auto panel = anyPanel())
                panel->InstantHide = chance(2);
            break;
        case 7:
            // One step in 80 on average, so about a dozen scene changes in 1000 steps.
            if (chance(10) == 0)
                changeScene();
            break;
        }
        // From 0 to 11 frames; with 0 the next action falls into the same frame.
        PlayFrames(chance(12));
    }
    // Hiding one panel may let a waiting caller go on, so the list is asked again until it stays
    // empty.
    while (auto panel = anyPanel()) {
        panel->Hide();
        PlayFrames(30);
    }
    PlayFrames(30);
    // Guards against a run in which nearly every request was cancelled and the other checks would
    // prove little.
    EXPECT_GT(answered, 50);
    EXPECT_EQ(answered + cancelled, asked);
    EXPECT_THAT(FlowRegistry::Describe(), IsEmpty());
    EXPECT_EQ(PanelsIn("GamePopupsRootId"), 0);
    EXPECT_EQ(ads.HidersCount(), 0);
    // Back presses during the run may have got this far, so counting starts again for the one
    // press that follows.
    reachedBottom = 0;
    PressBack();
    EXPECT_EQ(reachedBottom, 1) << "the Back key is dead";
    EXPECT_FALSE(EventSystem::IsBlocked());
    // The random steps can hide a panel that is already on its way out, and that complaint is
    // expected; any other error fails the test.
    for (auto& error : errors)
        EXPECT_THAT(error, HasSubstr("Can't hide Panel"));
    module->Dispose();
}

// The end of the range is left out, so the seeds are 1 to 6.
INSTANTIATE_TEST_SUITE_P(Seeds, PanelsUnderFire, testing::Range(1, 7));

} // namespace

} // namespace Corvanne::Core
