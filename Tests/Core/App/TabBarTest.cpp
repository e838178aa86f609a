/*
 * Drives a tab bar with a simulated finger, button clicks and the Back key, and checks which
 * screen it ends on, how offers come and go with their screen, and how a list inside a screen
 * shares touches with the tabs. TabBarTest binds the screens in its constructor and builds the
 * container and the bar in SetUp, so a derived fixture has to bind its own panels before it calls
 * that. Drag sends its touches through Touch, which plays a frame for each, and then leaves the
 * bar 30 frames to settle.
 */
#include "Core/App/TabBar/NavigatorInputScrollHelper.hpp"
#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/RecycledContainers/ScrollRectFasterEx.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Image.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"

namespace Corvanne::Core {

using Utilities::Json;

namespace {

// A tab bar with the screens "a", "b" and "c", a button whose screen does not exist, and a finger. A screen is eight
// units of the world wide; the second one is home.
struct TabBarTest : PanelsTest {
    StringTableLocalizer& localizer = container->Bind<StringTableLocalizer>();
    CampaignClient campaigns{*this};
    Camera* camera = &World::Add(Node::Create("Camera")).Add<Camera>();
    Node* canvas = &World::Add(Node::Create("Canvas"));
    TabBarPanel* bar = nullptr;
    Vector2 finger;

    TabBarTest()
    {
        Screen::SetWindow({540, 960}, {540, 960}); // earlier tests may have left another one
        // 800 units at a scale of 0.01 are 8 units of the world, so a drag of 4.8 covers 60
        // percent of a screen.
        canvas->SetLocalScale({0.01f, 0.01f});
        canvas->Rect().Size = {800, 800};
        container->Bind<TabBarInstruction>();
        for (std::string id : {"a", "b", "c"}) {
            auto& screen = canvas->AddChild(id);
            screen.SetActive(false);
            screen.Rect() = RectTransform::Stretch();
            screen.Add<Image>();
            BindScenePanel<Panel>(*container, &screen.Add<Panel>(), id);
        }
    }
    void SetUp() override
    {
        container->Build();
        // The bar does not exist yet at this point, so its node needs an injection of its own
        // below.
        canvas->InjectAll(*container);
        auto node = Templates::Make(Template(), "tab bar");
        node->InjectAll(*container);
        bar = &canvas->AddChild(node).Require<TabBarPanel>();
        bar->Show();
        PlayFrames(30);
    }
    static Json Template()
    {
        auto button = [](const std::string& id) {
            return Json{{"Name", id + "Button"},
                        {"Components",
                         {{"Image", Json::object()},
                          {"Button", Json::object()},
                          {"LayoutElement", Json::object()},
                          {"TabBarSelector", {{"ScreenId", id}, {"LayoutElement", ""}, {"Button", ""}}}}}};
        };
        // InitialScreenIndex does not count selectors without a screen: ghostButton drops out,
        // which leaves "a" at 0 and "b" at 1, so the bar opens on "b".
        auto json = Json::parse(R"({
            "Rect": { "Anchor": "stretch" },
            "Components": {
                "TabBarPanel": {
                    "HandleBackButtonClick": "Ignore", "InitialScreenIndex": 1, "NavigatorInput": "",
                    "HoldersParent": "Screens", "BottomBar": "Bar", "ButtonsParent": "Bar", "Indicator": "Highlight",
                    "Selectors": ["Bar/ghostButton", "Bar/aButton", "Bar/bButton", "Bar/cButton", "Bar/offerButton"]
                },
                "NavigatorInput": {}
            },
            "Children": [
                { "Name": "Screens", "Rect": { "Anchor": "stretch" } }, { "Name": "Highlight", "Rect": {} },
                { "Name": "Bar", "Rect": { "Anchor": "stretch-bottom", "Size": [0, 100] },
                  "Components": { "HorizontalLayout": {} } }
            ]
        })");
        json["Children"][2]["Children"] =
            Json::array({button("ghost"), button("a"), button("b"), button("c"), button("offer")});
        // Index 2 is "Bar" and index 4 its last button, so both depend on the order of the lists
        // above.
        auto& offer = json["Children"][2]["Children"][4]["Components"]["TabBarSelector"];
        offer["PanelType"] = "CreativePanel";
        offer["RequestCampaign"] = "offer";
        return json;
    }
    std::string Current() const { return bar->ScreenNavigator.Current()->Id(); }

    // Each call plays one frame, so the step length in Drag is also the finger's speed per frame.
    void Touch(TouchKind kind, Vector2 world)
    {
        finger = world;
        EventSystem::Touch(kind, 0, camera->WorldToScreen(world));
        EventSystem::Dispatch();
        PlayFrames(1);
    }
    // In steps of that length; a finger that rests at the end does not flick.
    void Drag(Vector2 way, float step, bool rests)
    {
        Vector2 start{0, 1};
        Touch(TouchKind::Down, start);
        // A way that is no multiple of the step ends short: (-2, -3) is about 3.61 long and gives
        // seven moves, up to 3.5. The release happens at the last point touched and adds no
        // movement.
        for (float gone = step; gone <= way.Length(); gone += step)
            Touch(TouchKind::Move, start + way.Normalized() * gone);
        if (rests) {
            PlayFrames(10);
            EventSystem::Dispatch();
        }
        Touch(TouchKind::Up, finger);
        PlayFrames(30);
    }
};

// The same with a fourth screen, which shows an offer, and another offer elsewhere.
struct TabOfferTest : TabBarTest {
    CreativePanel *offer = nullptr, *other = nullptr;

    // Panels and campaigns must be there before the base fixture builds the container and shows
    // the bar.
    void SetUp() override
    {
        offer = &AddPanel("offer_screen");
        other = &AddPanel("other_screen");
        auto campaign = [](std::string name) {
            // The name "offer" gives the screenId "offer_screen", which has to match the id that
            // AddPanel bound.
            return R"({"name": ")" + name + R"(", "spot": ")" + name + R"(", "type": "bonus_inapp",
                "screen": {"type": "Custom", "screenId": ")" +
                   name + R"(_screen"}, "products": [{"productId": "gift", "productType": "Bonus"}]})";
        };
        campaigns.Start(campaign("offer") + "," + campaign("other"));
        TabBarTest::SetUp();
        Detach(campaigns.service->RequestSessionStartCampaign());
    }
    void TearDown() override
    {
        // The bar goes first, while the container and the campaigns of the fixture are still
        // alive.
        bar->GetNode().Destroy();
        PlayFrames(2);
    }
    CreativePanel& AddPanel(const char* id)
    {
        auto& node = canvas->AddChild(id);
        node.SetActive(false);
        auto& panel = node.Add<CreativePanel>();
        BindScenePanel<CreativePanel>(*container, &panel, id);
        return panel;
    }
    void Go(const char* screen)
    {
        bar->NavigateTo(screen, true);
        PlayFrames(30);
    }
};

struct Gesture {
    const char* name;
    Vector2 way;
    float step;
    bool rests;
    const char* leadsTo;
};
// GoogleTest finds PrintTo through the namespace of the type and shows the name instead of the raw
// bytes.
void PrintTo(const Gesture& gesture, std::ostream* out) { *out << gesture.name; }
// The list hands over what is not for it, or its content decides.
struct List {
    const char* list;
    bool contentDecides;
};
void PrintTo(const List& list, std::ostream* out) { *out << list.list; }
struct TabListTest : TabBarTest, testing::WithParamInterface<List> {};
struct TabGestureTest : TabBarTest, testing::WithParamInterface<Gesture> {};

} // namespace

TEST_P(TabGestureTest, LeadsToTheScreenThatThePlayerMeant)
{
    ASSERT_EQ(Current(), "b");
    auto& gesture = GetParam();
    Drag(gesture.way, gesture.step, gesture.rests);
    EXPECT_EQ(Current(), gesture.leadsTo);
    EXPECT_EQ(bar->ScreenNavigator.Current()->State(), TabBarScreenState::Show);
    EXPECT_NEAR(bar->ScreenNavigator.Current()->GetNode().Rect().Position.x, 0, 0.01);
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Half a screen is 4 units, so a slow 4.8 goes on to "c" while 3 falls back to "b". The flick
// covers 2 units but is still moving at 0.5 per frame when it lifts, which is enough for "a". The
// last gesture goes 2 across but 3 down, too steep to change the tab.
INSTANTIATE_TEST_SUITE_P(Gestures, TabGestureTest,
                         testing::Values(Gesture{"SlowPastTheMiddle", {-4.8f, 0}, 0.1f, true, "c"},
                                         Gesture{"SlowAndNotFarEnough", {-3, 0}, 0.1f, true, "b"},
                                         Gesture{"Flick", {2, 0}, 0.5f, false, "a"},
                                         Gesture{"TooSteep", {-2, -3}, 0.5f, false, "b"}),
                         [](auto& info) { return info.param.name; });

TEST_F(TabBarTest, ButtonsWithoutAScreenAreGoneAndTheOthersLeadToTheirs)
{
    EXPECT_EQ(canvas->FindDeep("ghostButton"), nullptr);
    bar->Selector("c")->Button->Click();
    PlayFrames(30);
    EXPECT_EQ(Current(), "c");
    EXPECT_FALSE(bar->ScreenNavigator.GetScreen("b")->GetNode().IsActive());
}

TEST_F(TabBarTest, TheChosenTabStaysMarkedWhenTheWindowChangesItsSize)
{
    bar->NavigateTo("c", false);
    PlayFrames(30);
    auto& highlight = *canvas->FindDeep("Highlight");
    // A reference, so the assignment below resizes the canvas and also changes the last divisor: a
    // highlight at 200 of 800 has to move to 300 of 1200. One in the middle, at 0, would prove
    // nothing, hence the check of share.
    auto& width = canvas->Rect().Size.x;
    float share = highlight.Rect().Position.x / width;
    ASSERT_GT(share, 0.1);
    width = 1200;
    PlayFrames(3);
    EXPECT_NEAR(highlight.Rect().Position.x / width, share, 0.001);
}

TEST_F(TabOfferTest, AnOfferComesWithEveryVisitAndGoesWithItsScreen)
{
    EXPECT_EQ(offer->State(), PanelState::Hide);
    // The second visit shows that leaving ends the campaign without using up the offer.
    for (int visit = 1; visit <= 2; ++visit) {
        Go("offer_screen");
        EXPECT_TRUE(offer->GetNode().IsUnder(bar->ScreenNavigator.Current()->GetNode()));
        EXPECT_EQ(offer->State(), PanelState::Show);
        EXPECT_TRUE(campaigns.service->AnyCampaignInProgress());
        Go("b");
        EXPECT_EQ(offer->State(), PanelState::Hide);
        EXPECT_FALSE(campaigns.service->AnyCampaignInProgress());
    }
}

TEST_F(TabOfferTest, AnOfferThatCameTooLateIsThereOnTheNextVisit)
{
    // This campaign is in progress first, so the tab gets no offer on its visit. Once Decline has
    // ended it, the offer must not appear while "b" is shown; the next visit brings it.
    Detach(campaigns.service->RequestCampaign("other"));
    Go("offer_screen");
    EXPECT_EQ(offer->State(), PanelState::Hide);
    Go("b");
    other->Decline();
    PlayFrames(5);
    EXPECT_EQ(offer->State(), PanelState::Hide);
    Go("offer_screen");
    EXPECT_EQ(offer->State(), PanelState::Show);
}

TEST_F(TabBarTest, BackLeadsHomeAndFromThereGoesOnToOthers)
{
    int others = 0;
    // The bar uses up the first press to go from "c" to "b". At home it lets the second one
    // through to this handler.
    auto below = navigation.Subscribe([&](int) { ++others; });
    bar->NavigateTo("c", true);
    PlayFrames(30);
    PressBack();
    PlayFrames(30);
    EXPECT_EQ(Current(), "b");
    EXPECT_EQ(others, 0);
    PressBack();
    EXPECT_EQ(others, 1);
}

TEST_F(TabBarTest, NothingMovesWhileItIsHeldAndEverythingAfterwards)
{
    // The two holds count separately: with the first released, the second still blocks the drag.
    auto first = bar->Input().InteractableElement().Disable();
    auto second = bar->Input().InteractableElement().Disable();
    first.Dispose();
    Drag({-4.8f, 0}, 0.5f, false);
    EXPECT_EQ(Current(), "b");
    second.Dispose();
    Drag({-4.8f, 0}, 0.5f, false);
    EXPECT_EQ(Current(), "c");
}

TEST_P(TabListTest, ScrollsUpAndDownAndLeavesTheTabsTheirOwnWay)
{
    // The content is 3000 high in a screen of 800, so there is enough to scroll. The first drag of
    // 2 units is 200 on the canvas, of which more than 100 must arrive.
    auto json = Json::parse(R"({
        "Name": "List", "Rect": { "Anchor": "stretch" },
        "Children": [{ "Name": "Content", "Rect": { "Anchor": "stretch-top", "Pivot": [0.5, 1], "Size": [0, 3000] } }]
    })");
    json["Components"][GetParam().list] = {{"Content", "Content"}, {"Horizontal", false}};
    json["Children"][0]["Components"] = {{"Image", Json::object()}};
    // The plain ScrollView needs this helper on its content, with ".." naming the list as its
    // parent; ScrollRectFasterEx manages without it.
    if (GetParam().contentDecides)
        json["Children"][0]["Components"]["NavigatorInputScrollHelper"] = {{"ParentScrollRects", {".."}}};
    auto& list = canvas->FindDeep("b")->AddChild(Templates::Make(json, "list")).Require<ScrollView>();
    Drag({0, 2}, 0.2f, true);
    EXPECT_GT(list.ContentPosition().y, 100);
    EXPECT_EQ(Current(), "b");
    auto scrolled = list.ContentPosition().y;
    // The sideways drag starts on the list but belongs to the tabs: the content must stay where it
    // was, and the list must be enabled again afterwards.
    Drag({-4.8f, 0}, 0.2f, true);
    EXPECT_EQ(Current(), "c");
    EXPECT_NEAR(list.ContentPosition().y, scrolled, 1);
    EXPECT_TRUE(list.IsEnabled());
}

INSTANTIATE_TEST_SUITE_P(Lists, TabListTest,
                         testing::Values(List{"ScrollRectFasterEx", false}, List{"ScrollView", true}),
                         [](auto& info) { return info.param.list; });

} // namespace Corvanne::Core
