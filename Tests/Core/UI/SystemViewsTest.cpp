/*
 * Spawns the system panels from their templates on an offscreen screen and checks that each label
 * has a text and room for it. The constructor starts the application at the size given by the
 * parameter, binds what the panels need and selects the language. For each panel the test calls
 * Spawn and then Look, which shows it, measures its labels, may save a picture and destroys it. A
 * final check on the collected errors covers whatever was logged on the way.
 */
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Systems/Exit/ExitPopup.hpp"
#include "Core/Systems/Localization/StringTableLocalizer.hpp"
#include "Core/UI/SystemPanels/ContactUsAlertPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Core/UI/SystemPanels/InfoPanel.hpp"
#include "Core/UI/SystemView/ScreenBlur.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Screen.hpp"
#include "Tests/Core/UI/PanelsTest.hpp"

#include <cstdlib>

namespace Corvanne::Core {

namespace {

// Every view of the framework on a real, if invisible, screen. With PANEL_SHOTS=<folder> it leaves a picture of each.
struct SystemViewsTest : PanelsTest, testing::WithParamInterface<std::tuple<Vector2, std::string>> {
    StringTableLocalizer& localizer = container->Bind<StringTableLocalizer>();
    Node* canvas = nullptr;

    SystemViewsTest()
    {
        auto [size, language] = GetParam();
        Application::Start({.Width = static_cast<int>(size.x),
                            .Height = static_cast<int>(size.y),
                            .Offscreen = true,
                            .SteppedTime = true,
                            .DataFolder = data.path});
        container->Bind<CommonConfig>();
        container->Bind<SocialConfig>();
        container->Bind<ScreenBlur>();
        container->Bind<QuellonService>();
        container->Bind<NetworkService>();
        container->Build();
        Detach(localizer.LoadAsync({}));
        // The language is selected only after the localizer has been told to load its tables.
        localizer.Tables().Select(language);
        World::Add(Node::Create("Camera")).Add<Camera>().Background = *Color::Parse("#f7d9b0");
        canvas = &World::Add(Node::Create("Canvas"));
        canvas->Add<Canvas>();
    }
    ~SystemViewsTest() override
    {
        // This runs before the base destructor, so the container that holds the localizer still
        // exists.
        localizer.Dispose();
        Application::Stop();
    }

    template <class TPanel>
    TPanel& Spawn(const std::string& name)
    {
        return Templates::Spawn("Templates/Panels/" + name + ".json", canvas, container.get()).Require<TPanel>();
    }
    // Shows it to the end, looks at every text, and takes it away again.
    void Look(Panel& panel, const std::string& name)
    {
        // Panels whose own show call takes arguments arrive here already on their way; a second
        // show from that state would be refused.
        if (panel.State() == PanelState::Hide)
            panel.Show();
        PlayFrames(40);
        EXPECT_EQ(panel.State(), PanelState::Show) << name;
        for (auto label : panel.GetNode().GetAllInChildren<Label>())
            ExpectFits(*label, name);
        if (auto folder = std::getenv("PANEL_SHOTS")) {
            for (int i = 0; i < 5; ++i)
                Application::Frame(); // until all pictures are sharp
            auto [size, language] = GetParam();
            Screen::Shot(std::filesystem::path(folder) /
                         fmt::format("{}_{}x{}_{}.png", name, size.x, size.y, language));
        }
        // The canvas is shared by all views of one run, so each is removed, with a frame to
        // follow, before the next is spawned.
        panel.GetNode().Destroy();
        PlayFrames(1);
    }
    // Compares the laid-out text with the label's own rectangle. One unit of tolerance absorbs
    // rounding: an area 300 wide accepts a text of 301 but not of 302.
    static void ExpectFits(const Label& label, const std::string& name)
    {
        auto area = label.GetNode().LocalRect();
        auto text = label.Layout().Size();
        EXPECT_FALSE(label.Text.empty()) << name << ": " << label.GetNode().Path();
        EXPECT_LE(text.x, area.width + 1) << name << ": \"" << label.Text << "\" is cut off";
        EXPECT_LE(text.y, area.height + 1) << name << ": \"" << label.Text << "\" is cut off";
    }
};

TEST_P(SystemViewsTest, HaveRoomForTheirTexts)
{
    for (auto name :
         {"StaticSplash", "AppSplash", "Loading", "Spinner", "Exit", "Rate", "Support", "ContactUsAlert", "Success"})
        Look(Spawn<Panel>(name), name);
    for (auto type : {ErrorType::Failed, ErrorType::NoInternet}) {
        auto& error = Spawn<ErrorPanel>("Error");
        error.Show(type);
        Look(error, "Error" + Utilities::EnumName(type));
    }
    auto& info = Spawn<InfoPanel>("Info");
    // The result is not awaited, because nobody presses a button here; Look only needs the panel
    // on its way.
    Detach(info.ShowAndWaitForResult({"oops", ErrorPanel::BonusWrongLinkKey, ErrorPanel::GreatButtonKey}));
    Look(info, "Info");
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Three sizes with two languages make six runs, and each builds its own application and container.
INSTANTIATE_TEST_SUITE_P(Screens, SystemViewsTest,
                         testing::Combine(testing::Values(Vector2{1080, 2340}, Vector2{720, 1280}, Vector2{1536, 2048}),
                                          testing::Values("en", "de")));

} // namespace

} // namespace Corvanne::Core
