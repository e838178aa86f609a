/*
 * Boots the shipped scene offscreen and checks that its services load, that the game starts, and
 * that faults in files, services or debug pages stay contained. Components declared here take
 * places in that scene: one counts the starts of the game, another lets a test add bindings to the
 * container. A test sets such a binding before it loads the scene, then runs frames until the
 * start is counted or a limit is reached. The general tests run for both build types, those that
 * work the debug menu for Development alone.
 */
#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/Bootstrapper.hpp"
#include "Core/App/Bootstrap/Installer.hpp"
#include "Core/App/DebugMenu/DebugInstaller.hpp"
#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Input/Accelerometer.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "SceneUtilities/GUITools.hpp"
#include "Tests/CoreTest.hpp"

#include <csignal>
#include <cstdlib>
#include <imgui.h>
#include <sys/resource.h>

namespace Corvanne::Core {

namespace {

// Stands in the game's place in the shipped boot scene.
struct PimbrelApp final : BaseApp {
    // Static because the scene makes the instance; the fixture sets it back to 0 for each test.
    static inline int started = 0;
    void StartGame() override { ++started; }
};
SCENE_COMPONENT(PimbrelApp);
struct PimbrelInstaller final : Installer {
    // Set by a test before the scene loads. Being static it would reach the next test, so the
    // fixture clears it.
    static inline std::function<void(Container&)> bind;
    void InstallBindings(Container& container) override
    {
        if (bind)
            bind(container);
    }
};
SCENE_COMPONENT(PimbrelInstaller);
struct LevelBasedPanelsInstaller final : Installer {
    void InstallBindings(Container&) override {}
};
SCENE_COMPONENT(LevelBasedPanelsInstaller);
struct PimbrelDebugInstaller final : DebugInstaller {};
SCENE_COMPONENT(PimbrelDebugInstaller);

// While it lives, no file takes a single byte.
struct FullDisk {
    FullDisk()
    {
        // Just the soft limit falls to 0. The hard limit stays, since a process without privileges
        // couldn't raise it again afterwards.
        getrlimit(RLIMIT_FSIZE, &before);
        rlimit full{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk()
    {
        // The limit goes first: with the old signal handling back while it still held, a write
        // could end the process.
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, signalBefore);
    }

    rlimit before{};
    // Runs as a member initialiser, so the signal is ignored before the constructor's body sets
    // the limit.
    void (*signalBefore)(int) = std::signal(SIGXFSZ, SIG_IGN); // writing fails instead of ending the process
};

// The scene, settings, panels and services that are shipped, on an invisible screen. With BOOT_SHOTS=<folder> it leaves
// pictures of the start.
struct BootSceneTest : CoreTest, testing::WithParamInterface<std::string> {
    BootSceneTest()
    {
        // Without this the consent panel would hold up the start, as it does where the profile is
        // damaged.
        data.AgreeToTerms();
        Application::Start(
            {.Width = 540, .Height = 1170, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        BuildInfo::Load(R"({"VERSION": "1.8.0-r", "NUMBER": 412, "BUILD_TYPE": ")" + GetParam() + "\"}");
        PimbrelApp::started = 0;
    }
    ~BootSceneTest() override
    {
        Application::Stop();
        BuildInfo::Forget();
        PimbrelInstaller::bind = {};
    }
    // The framework alone hasn't all that the shipped campaigns name.
    static std::vector<std::string> Own(std::vector<std::string> messages)
    {
        std::erase_if(messages, [](auto& message) {
            return message.contains("the game has no offer") || message.contains("no moment of the game tells this") ||
                   message.contains("the game knows no setting") || message.contains("neither the game nor an offer") ||
                   message.contains("the game knows no such place");
        });
        return messages;
    }
    static void Shot(const std::string& name)
    {
        if (auto folder = std::getenv("BOOT_SHOTS"))
            Screen::Shot(std::filesystem::path(folder) / (GetParam() + "_" + name + ".png"));
    }
};

// Its debug menu is used as by a tester.
struct DevelopmentStartTest : BootSceneTest {
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            Application::Frame();
    }
    static void Tap(Vector2 place)
    {
        EventSystem::Touch(TouchKind::Down, 0, place);
        EventSystem::Touch(TouchKind::Up, 0, place);
        Frames(4);
    }
    static void OpenMenuWithAllPages()
    {
        EventSystem::PressKey(Key::F8);
        Frames(4);
        // Each heading is looked up just before its tap, because pages opened earlier may have
        // moved it. The lookup's value() throws if a heading isn't on the screen.
        for (auto page : Container::Of(*World::FindComponent<BaseApp>())->ResolveAll<IDebugEntry>())
            if (page->Foldable())
                Tap(GuiPass::Find("▶ " + page->Name()).value());
    }
};

struct StuckService final : Service {
    Task<> InitializeAsync(std::stop_token token) override
    {
        // The condition stays true, so only the token can end the wait.
        return WaitWhile([] { return true; }, token);
    }
    // Puts it behind the profile, so that the menu has ready services to show before it.
    After<ProfileService> _after{this};
};

struct FailingPage final : Object, IDebugEntry {
    std::string Name() const override { return "Failing"; }
    float SortingWeight() const override { return -1; }
    DebugEntryResult Draw(Utilities::Prefs&) override
    {
        using Utilities::GUITools;
        // Section and scope are objects that close themselves as the exception unwinds. The
        // disabled state, table, child, colour, style, group and ID below stay open, so the menu
        // has to close them before it can draw the other pages.
        GUITools::Section section("Section");
        ImGui::BeginDisabled();
        ImGui::BeginTable("Table", 2);
        ImGui::TableNextColumn();
        GUITools::Scope scope("Scope");
        ImGui::BeginChild("Child", {0, 50});
        ImGui::PushStyleColor(ImGuiCol_Text, 0);
        ImGui::PushStyleVar(ImGuiStyleVar_Alpha, 0.1f);
        ImGui::BeginGroup();
        ImGui::PushID(1);
        throw std::runtime_error("It always fails");
    }
};

} // namespace

TEST_P(BootSceneTest, EveryServiceLoadsBehindTheSplashAndTheGameStarts)
{
    Scenes::Load("Boot");
    Application::Frame();
    Shot("first");
    EXPECT_NE(World::FindActive("StaticSplash"), nullptr);
    // Ends at the frame in which the game starts; 600 is just the bound for a start that doesn't
    // come.
    for (int i = 0; i < 600 && !PimbrelApp::started; ++i)
        Application::Frame();
    Application::Frame();
    Shot("started");
    EXPECT_EQ(PimbrelApp::started, 1);
    for (auto service : World::FindComponent<Bootstrapper>()->Services())
        EXPECT_EQ(service->State(), ServiceState::Ready) << service->LogTag();
    EXPECT_NE(World::FindActive("AppSplash"), nullptr);
    // A release build shows no version text; a development build shows DEV, the number and the
    // version from BuildInfo.
    auto version = World::FindActive("Version");
    EXPECT_EQ(version ? version->Require<Label>().Text : "", GetParam() == "Release" ? "" : "DEV 412 1.8.0-r");
    EXPECT_THAT(Own(errors), testing::IsEmpty());
    EXPECT_THAT(Own(warnings), testing::IsEmpty());
}

TEST_P(BootSceneTest, ASlipInTheFileOfCampaignsCostsOneLineThatNamesThePlace)
{
    data.Write("Campaigns.json", "{\n  \"campaigns\": [ oops ]\n}");
    Scenes::Load("Boot");
    for (int i = 0; i < 600 && !PimbrelApp::started; ++i)
        Application::Frame();
    PlayFrames(3);
    EXPECT_EQ(PimbrelApp::started, 1);
    EXPECT_THAT(Own(errors), testing::ElementsAre(testing::HasSubstr("Campaigns.json: line 2")));
}

TEST_P(BootSceneTest, TheGameStartsOnAFullDiskWithADamagedProfile)
{
    auto path = ProfileService::GetSectionPath("Common");
    Utilities::SafeFile::Write(path, R"({"Level)");
    {
        FullDisk disk;
        Scenes::Load("Boot");
        for (int i = 0; i < 600 && !PimbrelApp::started; ++i) {
            if (World::FindActive("GdprPanel")) // the answer was lost with the profile
                EventSystem::PressKey(Key::Back);
            Application::Frame();
        }
        PlayFrames(3);
    }
    EXPECT_EQ(PimbrelApp::started, 1);
    EXPECT_THAT(Own(errors), testing::Contains(testing::HasSubstr("Common.json")));
    // The damaged text survives under both names, so nothing is lost by starting without it.
    EXPECT_EQ(Utilities::SafeFile::Read(path), R"({"Level)");
    EXPECT_EQ(Utilities::SafeFile::Read(path.string() + ".damaged"), R"({"Level)");

    // Once there is room again, everything is written without being asked for.
    auto isSaved = [&] { return Utilities::SafeFile::Read(path)->ends_with('}'); };
    for (int i = 0; i < 10 && !isSaved(); ++i) {
        PlayFrames(1000);
        Aside::Finish();
    }
    EXPECT_TRUE(isSaved());
    PlayFrames(1); // the preferences follow
    EXPECT_TRUE(std::filesystem::exists(data.path / "Preferences.json"));
}

TEST_P(BootSceneTest, AShakeOpensTheDebugMenuForWhoeverWantsThat)
{
    auto isOpenAfterShaking = [] {
        // The sideways pull changes sign three times and ends at rest, with gravity on the third
        // axis throughout.
        for (float strength : {3, -3, 3, -3, 0}) {
            Accelerometer::Put({strength, 0, -1});
            Application::Frame();
        }
        return GuiPass::Find("Close").has_value();
    };
    Scenes::Load("Boot");
    for (int i = 0; i < 600 && !PimbrelApp::started; ++i)
        Application::Frame();
    EXPECT_FALSE(isOpenAfterShaking());
    {
        auto loading = DebugMenu::TemporaryEnableOpeningByShake();
        EXPECT_TRUE(DebugMenu::DetectShakeEnabled());
    }
    EXPECT_FALSE(DebugMenu::DetectShakeEnabled()) << "nothing was stored";
    DebugMenu::SetDetectShakeEnabled(true);
    // The stored wish is the same in both builds, yet a release build ignores it.
    EXPECT_EQ(isOpenAfterShaking(), GetParam() == "Development");
}

TEST_P(DevelopmentStartTest, TheDebugMenuTellsWhichServiceHoldsUpTheStart)
{
    PimbrelInstaller::bind = [](Container& container) { container.Bind<StuckService>(); };
    Scenes::Load("Boot");
    // A fixed count, because the stuck service keeps the start from being counted.
    Frames(200);
    OpenMenuWithAllPages();
    auto& services = World::FindComponent<Bootstrapper>()->Services();
    // The reference gives typeid the object's actual class instead of the base Service.
    auto nameOf = [](auto& service) { return TypeName(typeid(service)); };
    auto stuck = std::ranges::find(services, "StuckService", [&](auto service) { return nameOf(*service); });
    // Stops the test if nothing was found or the stuck service is the last, as stuck[1] is read
    // below.
    ASSERT_LT(stuck - services.begin(), std::ssize(services) - 1);
    EXPECT_TRUE(GuiPass::Find("Initializing: StuckService"));
    EXPECT_TRUE(GuiPass::Find("Ready: " + nameOf(*services.front())));
    EXPECT_TRUE(GuiPass::Find("WaitingForDependencies: " + nameOf(*stuck[1])));
    EXPECT_THAT(Own(errors), testing::IsEmpty()) << "pages whose services don't run yet";
    EXPECT_EQ(PimbrelApp::started, 0);
}

TEST_P(DevelopmentStartTest, ADebugPageThatAlwaysFailsLeavesTheOthersAndTheWayOut)
{
    PimbrelInstaller::bind = [](Container& container) { container.Bind<FailingPage>(); };
    Scenes::Load("Boot");
    for (int i = 0; i < 600 && !PimbrelApp::started; ++i)
        Application::Frame();
    OpenMenuWithAllPages();
    // Many frames draw the page, yet one message is expected: the failure isn't told again in each
    // frame.
    Frames(10);
    EXPECT_THAT(Own(errors), testing::ElementsAre(testing::HasSubstr("It always fails")));
    EXPECT_TRUE(GuiPass::Find("ResetCurrentConfigToDefault")) << "on a page below it";
    Tap(GuiPass::Find("Close").value());
    EXPECT_FALSE(GuiPass::Find("Close"));
    EXPECT_FALSE(EventSystem::IsBlocked());
}

// GoogleTest doesn't hand tests down to a derived fixture, so the first line runs two tests once
// and the second runs four tests for both builds.
INSTANTIATE_TEST_SUITE_P(Builds, DevelopmentStartTest, testing::Values("Development"));
INSTANTIATE_TEST_SUITE_P(Builds, BootSceneTest, testing::Values("Release", "Development"));

} // namespace Corvanne::Core
