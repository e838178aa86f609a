/*
 * Starts the shipped Boot scene offscreen, with a small app and installer in place of the game's,
 * and steps it frame by frame until the game begins. The whole start is one test that runs once
 * for each build type, since the version label depends on it. Any error or warning logged on the
 * way fails it.
 */
#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/Bootstrapper.hpp"
#include "Core/App/Bootstrap/Installer.hpp"
#include "Core/Info/BuildInfo.hpp"
#include "Core/UI/SystemView/SystemView.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "Tests/Core/CoreTest.hpp"

#include <cstdlib>

namespace Corvanne::Core {

namespace {

// Stands in the game's place in the shipped boot scene.
struct PimbrelApp final : BaseApp {
    // Static because the scene creates the app itself and the test holds no pointer to it; the
    // fixture sets it back to 0 for each run.
    static inline int started = 0;
    void StartGame() override { ++started; }
};
SCENE_COMPONENT(PimbrelApp);
struct PimbrelInstaller final : Installer {
    void InstallBindings(Container&) override {}
};
SCENE_COMPONENT(PimbrelInstaller);

// The scene, settings, panels and services that are shipped, on an invisible screen. With BOOT_SHOTS=<folder> it leaves
// pictures of the start.
struct BootSceneTest : CoreTest, testing::WithParamInterface<std::string> {
    BootSceneTest()
    {
        Application::Start({.Width = 540, .Height = 1170, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        BuildInfo::Load(R"({"VERSION": "1.8.0-r", "NUMBER": 412, "BUILD_TYPE": ")" + GetParam() + "\"}");
        PimbrelApp::started = 0;
    }
    ~BootSceneTest() override
    {
        Application::Stop();
        BuildInfo::Forget();
    }
    // Does nothing unless BOOT_SHOTS is set. The build type goes into the file name, so the two
    // runs don't overwrite each other's pictures.
    static void Shot(const std::string& name)
    {
        if (auto folder = std::getenv("BOOT_SHOTS"))
            Screen::Shot(std::filesystem::path(folder) / (GetParam() + "_" + name + ".png"));
    }
};

} // namespace

TEST_P(BootSceneTest, EveryServiceLoadsBehindTheSplashAndTheGameStarts)
{
    Scenes::Load("Boot");
    Application::Frame();
    Shot("first");
    EXPECT_NE(World::FindActive("StaticSplash"), nullptr);
    // Services load over several frames, so this gives them up to 600 and stops as soon as the
    // game has started.
    for (int i = 0; i < 600 && !PimbrelApp::started; ++i)
        Application::Frame();
    Application::Frame();
    Shot("started");
    EXPECT_EQ(PimbrelApp::started, 1);
    for (auto service : World::FindComponent<Bootstrapper>()->Services())
        EXPECT_EQ(service->State(), ServiceState::Ready) << service->LogTag();
    EXPECT_NE(World::FindActive("AppSplash"), nullptr);
    auto version = World::FindActive("Version");
    // A release shows no version, whether the label is missing or empty. Otherwise the text joins
    // the mark DEV, the NUMBER and the VERSION given above.
    EXPECT_EQ(version ? version->Require<Label>().Text : "", GetParam() == "Release" ? "" : "DEV 412 1.8.0-r");
    EXPECT_THAT(errors, testing::IsEmpty());
    EXPECT_THAT(warnings, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Builds, BootSceneTest, testing::Values("Release", "Development"));

} // namespace Corvanne::Core
