/*
 * Runs the engine offscreen, puts ready-made panels on a canvas and fails when a label is empty or
 * its text outgrows its rectangle. ScreenTest sets up the application, container, camera and
 * canvas; Spawn builds a panel from its template, and Look shows it, measures it and destroys it,
 * so panels go through one at a time. SystemViewsTest repeats this for three screen sizes in two
 * languages, while PartsTest keeps one small screen to try touches on controls and the blur behind
 * the loading panel.
 */
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/Components/ProgressBar.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/InfoPanel.hpp"
#include "Core/Panels/SystemView/LoadingPanel.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Widgets/Slider.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "Tests/Core/Panels/PanelsTest.hpp"

#include <cstdlib>

namespace Corvanne::Core {

namespace {

// Every view of the framework on a real, if invisible, screen. With PANEL_SHOTS=<folder> it leaves a picture of each.
struct ScreenTest : PanelsTest {
    // Bound while the members are initialised, ahead of the constructor body; the base has made
    // the container by then, and Build follows only after the other bindings.
    StringTableLocalizer& localizer = container->Bind<StringTableLocalizer>();
    Vector2 size;
    std::string language;
    Node* canvas = nullptr;

    ScreenTest(Vector2 screen, std::string locale) : size(screen), language(std::move(locale))
    {
        Application::Start({.Width = static_cast<int>(size.x),
                            .Height = static_cast<int>(size.y),
                            .Offscreen = true,
                            .SteppedTime = true,
                            .DataFolder = data.path});
        container->Bind<CommonConfig>();
        container->Bind<SocialConfig>();
        container->Bind<ScreenBlur>();
        container->Bind<QuellonConfig>();
        container->Bind<QuellonCampaigns>();
        container->Bind<QuellonService>();
        container->Bind<NetworkService>();
        container->Build();
        Detach(localizer.LoadAsync({}));
        // Pins the language of this run, because loading the tables by itself picks one from the
        // machine's settings.
        localizer.Tables().Select(language);
        auto& camera = World::Add(Node::Create("Camera")).Add<Camera>();
        camera.Background = *Color::Parse("#f7d9b0");
        history.SetBaseCamera(&camera);
        canvas = &World::Add(Node::Create("Canvas"));
        canvas->Add<Canvas>();
    }
    ~ScreenTest() override
    {
        localizer.Dispose();
        Application::Stop();
    }

    // The name is the template's file name, so "Exit" reads Templates/Panels/Exit.json. The canvas
    // holds the new panel until Look destroys it.
    template <class TPanel>
    TPanel& Spawn(const std::string& name)
    {
        return Templates::Spawn("Templates/Panels/" + name + ".json", canvas, container.get()).Require<TPanel>();
    }
    // Shows it to the end, looks at every text, and takes it away again.
    void Look(Panel& panel, const std::string& name)
    {
        // A panel that needs arguments is shown by its test beforehand, and a second, plain Show
        // is skipped for it.
        if (panel.State() == PanelState::Hide)
            panel.Show();
        PlayFrames(40);
        EXPECT_EQ(panel.State(), PanelState::Show) << name;
        for (auto label : panel.GetNode().GetAllInChildren<Label>())
            ExpectFits(*label, name);
        if (auto folder = std::getenv("PANEL_SHOTS")) {
            for (int i = 0; i < 5; ++i)
                Application::Frame(); // until all pictures are sharp
            // Size and language are part of the name, so the runs of one panel on different
            // devices don't overwrite each other's pictures.
            Screen::Shot(std::filesystem::path(folder) /
                         fmt::format("{}_{}x{}_{}.png", name, size.x, size.y, language));
        }
        // The caller's reference is dead from here on.
        panel.GetNode().Destroy();
        PlayFrames(1);
    }
    // One unit of slack absorbs rounding: in an area 300 wide a text of 300.5 passes and one of
    // 301.5 fails.
    static void ExpectFits(const Label& label, const std::string& name)
    {
        auto area = label.GetNode().LocalRect();
        auto text = label.Layout().Size();
        EXPECT_FALSE(label.Text.empty()) << name << ": " << label.GetNode().Path();
        EXPECT_LE(text.x, area.width + 1) << name << ": \"" << label.Text << "\" is cut off";
        EXPECT_LE(text.y, area.height + 1) << name << ": \"" << label.Text << "\" is cut off";
    }
};

// The name ends up in the name of the test case, so it has to be unique and made of letters,
// digits or underscores.
struct Device {
    const char* name;
    Vector2 size;
    const char* language;
};
// GoogleTest finds this by argument-dependent lookup and prints the name in place of the raw bytes
// of the struct.
void PrintTo(const Device& device, std::ostream* out) { *out << device.name; }
// GetParam is static, so it can be read here although the ScreenTest base is built before the
// parameter interface.
struct SystemViewsTest : ScreenTest, testing::WithParamInterface<Device> {
    SystemViewsTest() : ScreenTest(GetParam().size, GetParam().language) {}
};

TEST_P(SystemViewsTest, HaveRoomForTheirTexts)
{
    for (auto name : {"StaticSplash", "AppSplash", "Loading", "Spinner", "Exit", "Rate", "Support", "ContactUsAlert",
                      "Success", "ConsentBackground"})
        Look(Spawn<Panel>(name), name);
    for (auto type : {ErrorType::Failed, ErrorType::NoInternet}) {
        auto& error = Spawn<ErrorPanel>("Error");
        error.Show(type);
        Look(error, "Error" + Utilities::EnumName(type));
    }
    auto& info = Spawn<InfoPanel>("Info");
    // Nobody answers this popup, so waiting for its result would never end; the task is let go and
    // Look takes the panel away.
    Detach(info.ShowAndWaitForResult({"oops", ErrorPanel::BonusWrongLinkKey, ErrorPanel::GreatButtonKey}));
    Look(info, "Info");
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Each size runs in English and in German, six runs in all, with names that end like
// "/GermanTablet".
INSTANTIATE_TEST_SUITE_P(
    Screens, SystemViewsTest,
    testing::Values(Device{"LongPhone", {1080, 2340}, "en"}, Device{"GermanLongPhone", {1080, 2340}, "de"},
                    Device{"ShortPhone", {720, 1280}, "en"}, Device{"GermanShortPhone", {720, 1280}, "de"},
                    Device{"Tablet", {1536, 2048}, "en"}, Device{"GermanTablet", {1536, 2048}, "de"}),
    [](auto& device) { return device.param.name; });

// The slider and blur numbers in the tests below hold for this screen size only.
struct PartsTest : ScreenTest {
    PartsTest() : ScreenTest({720, 1280}, "en") {}
};

TEST_F(PartsTest, ControlsOfAllScreensAnswerToTouches)
{
    auto& panel = canvas->AddChild("Parts").Add<Panel>();
    panel.GetNode().Rect() = RectTransform::Stretch();
    // This panel is put together by hand, not by Templates::Spawn, so it has to be given its
    // dependencies here.
    panel.GetNode().InjectAll(*container);
    // Anchors and pivot all go to the middle, which makes x and y the distance between the centre
    // of the part and the centre of the panel.
    auto put = [&](const char* name, float x, float y) -> Node& {
        auto& node = Templates::Spawn(fmt::format("Templates/UI/{}.json", name), &panel.GetNode(), container.get());
        auto& rect = node.Rect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = {0.5f, 0.5f};
        rect.Position = {x, y};
        return node;
    };
    auto& ribbon = put("Ribbon", 0, 800);
    ribbon.Rect().Size.x += 800; // it is as much wider than its window
    ribbon.Find("Title")->Require<Label>().Text = "Order 12";
    auto& counter = put("Counter", -250, 600);
    counter.Find("Text")->Require<Label>().Text = "1 250";
    auto& badge = put("Badge", -100, 650);
    badge.Find("Count")->Require<Label>().Text = "3";
    auto& toggle = put("Toggle", 250, 600).Require<Toggle>();
    put("Toggle", 250, 460).Require<Toggle>().IsOn = true;
    auto& slider = put("Slider", 0, 300).Require<Slider>();
    slider.Value = 0.25f;
    // Four bars from empty to full: 0, 1, 2 and 3 steps done out of 3.
    for (auto [done, y] : {std::pair(0, 180.f), std::pair(1, 90.f), std::pair(2, 0.f), std::pair(3, -90.f)})
        put("ProgressBar", 0, y).Require<ProgressBar>().Show(done, 3);
    auto& button = put("PrimaryButton", 0, -300);
    button.Find("Text")->Require<Label>().Text = "Play";
    put("SecondButton", 0, -520).Find("Text")->Require<Label>().Text = "Menu";
    put("CloseButton", 400, -520);

    int clicks = 0;
    auto hearing = button.Require<Button>().Clicked().Subscribe([&] { ++clicks; });
    Application::Frame();
    auto camera = Camera::Main();
    // The offset is in screen pixels, added after the conversion from the world. The frame after
    // each event lets the controls react before the next one.
    auto touch = [&](Node& node, Vector2 offset, TouchKind kind) {
        EventSystem::Touch(kind, 0, camera->WorldToScreen(node.WorldPosition()) + offset);
        Application::Frame();
    };
    touch(toggle.GetNode(), {}, TouchKind::Down);
    touch(toggle.GetNode(), {}, TouchKind::Up);
    EXPECT_TRUE(toggle.IsOn);
    touch(slider.GetNode(), {100, 0}, TouchKind::Down);
    touch(slider.GetNode(), {100, 0}, TouchKind::Up);
    // 0.5 + 150 / 472 is about 0.82: the value follows the place of the finger, right of the
    // middle, and owes nothing to the 0.25 it had before.
    EXPECT_NEAR(slider.Value, 0.5f + 150 / 472.f, 0.01f);
    auto rest = button.Find("Text")->Rect().Position.y;
    // The finger goes down and is never lifted. The text must sink with the button, the picture
    // shows it pressed, and no click may be counted at the end.
    touch(button, {}, TouchKind::Down);
    EXPECT_LT(button.Find("Text")->Rect().Position.y, rest);
    Look(panel, "Parts");
    EXPECT_EQ(clicks, 0);
}

struct LeavingToken final : ModuleTokenWith<int> {};

TEST_F(PartsTest, AQuickLoadShowsTheBlurredScreenWithoutItsButtons)
{
    // The fixture has built the container already, so this binding comes late, but still before
    // Spawn hands the container to the template.
    container->BindNamed<LeavingToken>("ModuleTokenId");
    auto& config = container->Resolve<CommonConfig>();
    config.BlurIgnoreLayers = {"UI"};
    auto& picture = canvas->AddChild("Picture");
    picture.Rect() = RectTransform::Stretch();
    picture.Add<Image>().Sprite = "Art/UI/splash.svg";
    auto& card = canvas->AddChild("Card");
    card.Layer = Layers::Index("UI");
    card.Rect().Size = {800, 800};
    card.Add<Image>();
    Application::Frame();
    // Kept to prove that showing the panel leaves the camera drawing the same layers as before,
    // even with a layer named to be ignored.
    auto mask = Camera::Main()->CullingMask;
    auto& loading = Spawn<LoadingPanel>("Loading");
    loading.Show();
    EXPECT_EQ(loading.State(), PanelState::Show) << "at once";
    EXPECT_EQ(Camera::Main()->CullingMask, mask);
    auto& blur = loading.GetNode().Find("Blur")->Require<Image>();
    EXPECT_FALSE(blur.Sprite) << "most loads are over before it would be more than a flash";
    // 40 steps of 1/60 s make two thirds of a second, enough for the blur to appear and become
    // fully opaque.
    for (int i = 0; i < 40; ++i)
        Application::Frame(1.0 / 60);
    // An eighth of the screen each way: 720 / 8 = 90 and 1280 / 8 = 160.
    EXPECT_EQ(blur.Sprite.NaturalSize(), Vector2(90, 160));
    EXPECT_EQ(blur.Color.a, 1);
    Look(loading, "LoadingBlur");
}

} // namespace

} // namespace Corvanne::Core
