#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Pimbrel {

namespace {

// The whole game from its boot scene on, on an invisible screen, with assets and saved files that can be damaged.
struct AppTest : testing::Test {
    Core::TemporaryFolder data, assets;
    std::filesystem::path original = Assets::Folder();

    AppTest() { data.AgreeToTerms(); }
    ~AppTest() override
    {
        Application::Stop();
        Assets::SetFolder(original);
        Templates::ForgetFiles();
    }
    void Start()
    {
        Application::Start(
            {.Width = 270, .Height = 480, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        Scenes::Load("Boot");
    }
    // From now on the game reads this in place of the asset.
    void Replace(const std::string& path, std::string_view content)
    {
        if (Assets::Folder() != assets.path)
            for (auto& entry : std::filesystem::recursive_directory_iterator(original)) {
                auto copy = assets.path / entry.path().lexically_relative(original);
                entry.is_directory() ? void(std::filesystem::create_directory(copy))
                                     : std::filesystem::create_symlink(entry.path(), copy);
            }
        std::filesystem::remove(assets.path / path);
        assets.Write(path, content);
        Assets::SetFolder(assets.path);
        Templates::ForgetFiles();
    }
    void Repair(const std::string& path)
    {
        std::filesystem::remove(assets.path / path);
        std::filesystem::copy_file(original / path, assets.path / path);
        Templates::ForgetFiles();
    }
    static void Play(double seconds)
    {
        for (double played = 0; played < seconds; played += 1 / 60.0)
            Application::Frame(1 / 60.0);
    }
    static bool Appears(const char* name, double patience = 8)
    {
        for (double waited = 0; waited < patience && !World::FindActive(name); waited += 0.1)
            Play(0.1);
        Play(1); // until it answers
        return World::FindActive(name);
    }
    static void Press(const char* name) { World::FindActive(name)->Require<Button>().Click(); }
    static int CountNodes()
    {
        int count = 0;
        auto visit = [&](this auto self, Node& node) -> void {
            ++count;
            for (auto& child : node.Children())
                self(*child);
        };
        for (auto& root : World::Roots())
            visit(*root);
        return count;
    }
};

struct DamageTest : AppTest, testing::WithParamInterface<const char*> {};

constexpr auto FirstOrder = R"(
wait-for GameplayPimbrelMechanicPanel
wait 2
solve
wait 7
solve
wait 7
solve
)";

} // namespace

TEST_P(DamageTest, ALevelThatFailsLeadsToTheMenu)
{
    Replace(GetParam(), "{ damaged");
    Start();
    EXPECT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_TRUE(Appears("ErrorPanel")); // else "Play" would seem to do nothing
}

INSTANTIATE_TEST_SUITE_P(Assets, DamageTest,
                         testing::Values("Scenes/Gameplay.json", "Templates/Gameplay/Hud.json",
                                         "Templates/Gameplay/Mechanic.json", "Templates/Board/Box.json",
                                         "Levels/common/Level_1.json"));

TEST_F(AppTest, AnOrderWhoseEndCannotBeShownLeadsToTheMenu)
{
    Replace("Templates/Gameplay/Win.json", "{ damaged");
    Start();
    data.Write("first.walk", FirstOrder);
    ASSERT_TRUE(Walkthrough::Play(data.path / "first.walk"));
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_EQ(World::FindActive("Order")->Require<Label>().Text, "Order 2");
}

TEST_F(AppTest, AMenuThatFailsTellsThePlayerAndCanBeTriedAgain)
{
    Replace("Scenes/Gameplay.json", "{ damaged");
    Replace("Templates/Menu/Home.json", "{ damaged");
    Start();
    ASSERT_TRUE(Appears("ErrorPanel"));
    Repair("Templates/Menu/Home.json");
    EXPECT_FALSE(Appears("PimbrelMenuMainPanel", 5)) << "behind the popup, which tells of the level, too";
    World::FindComponent<Core::ErrorPanel>()->Hide();
    EXPECT_TRUE(Appears("PimbrelMenuMainPanel"));
}

TEST_F(AppTest, AMenuThatFailsWithoutAWordIsTriedAgainByItself)
{
    for (auto file : {"Scenes/Gameplay.json", "Templates/Menu/Home.json", "Templates/Panels/Error.json"})
        Replace(file, "{ damaged");
    Start();
    EXPECT_FALSE(Appears("PimbrelMenuMainPanel"));
    Repair("Templates/Menu/Home.json");
    EXPECT_TRUE(Appears("PimbrelMenuMainPanel"));
}

TEST_F(AppTest, TheGameCanDoWithoutItsSplashAndLoadingScreen)
{
    Replace("Templates/Panels/AppSplash.json", "{ damaged");
    Replace("Templates/Panels/Loading.json", "{ damaged");
    Start();
    ASSERT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
    EXPECT_FALSE(World::FindActive("StaticSplash")); // it would cover everything
    Press("Pause");
    ASSERT_TRUE(Appears("PimbrelPausePopup"));
    Press("Menu");
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_EQ(Scenes::Find("Gameplay"), nullptr);
}

TEST_F(AppTest, APopupThatFailedOnceCanBeOpenedLater)
{
    Replace("Scenes/Gameplay.json", "{ damaged");
    Replace("Templates/Panels/Exit.json", "{ damaged");
    Start();
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    World::FindComponent<Core::ErrorPanel>()->Hide();
    Appears("nothing else", 1);
    EventSystem::PressKey(Key::Back);
    EXPECT_FALSE(Appears("ExitPopup", 1));
    Repair("Templates/Panels/Exit.json");
    EventSystem::PressKey(Key::Back);
    EXPECT_TRUE(Appears("ExitPopup", 1));
}

TEST_F(AppTest, DamagedSavedFilesDoNotKeepThePlayerOut)
{
    for (auto section : {"SessionProfile", "GeneralProfile", "PimbrelProfile", "Common"})
        data.Write(std::string("profiles/") + section + ".json", R"({"RecordedStates": 7, "Version": [)");
    Start();
    ASSERT_TRUE(Appears("GdprPanel")) << "the answer was lost too";
    Press("Play");
    EXPECT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
}

TEST_F(AppTest, GoingToAndFroLeavesNothingBehind)
{
    Start();
    int nodes = 0, flows = 0;
    for (int trip = 0; trip < 8; ++trip) {
        ASSERT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
        Press("Pause");
        ASSERT_TRUE(Appears("PimbrelPausePopup"));
        Press("Menu");
        ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
        if (trip == 1)
            nodes = CountNodes(), flows = FlowRegistry::RunningCount();
        Press("Play");
    }
    ASSERT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
    Press("Pause");
    ASSERT_TRUE(Appears("PimbrelPausePopup"));
    Press("Menu");
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_EQ(CountNodes(), nodes);
    EXPECT_EQ(FlowRegistry::RunningCount(), flows) << testing::PrintToString(FlowRegistry::Describe());
}

} // namespace Corvanne::Pimbrel
