/*
 * Runs the whole game with chosen files broken and checks that the player still reaches a screen
 * that works. A test damages assets or saved files first, then calls Start, and from there moves
 * time on itself through Play and Appears. A level that fails must lead to the menu and a menu
 * that fails must be tried again, while files restored during the run must be picked up. The last
 * test goes back and forth between board and menu to see that nothing piles up.
 */
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Tests/OwnAssets.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Pimbrel {

namespace {

// The whole game from its boot scene on, on an invisible screen, with assets and saved files that can be damaged.
struct AppTest : testing::Test {
    // Both outlive the application: the destructor's body stops it before these members are
    // destroyed.
    Core::TemporaryFolder data;
    Core::OwnAssets assets;

    // Without this the game would open with the question about the terms instead of a board, as
    // the test with damaged saved files shows.
    AppTest() { data.AgreeToTerms(); }
    ~AppTest() override { Application::Stop(); }
    // Left to each test rather than done in the constructor, since the damage has to be there
    // before the boot scene loads.
    void Start()
    {
        Application::Start(
            {.Width = 270, .Height = 480, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        Scenes::Load("Boot");
    }
    // An opening brace with no proper content or end, which no JSON reader can take.
    void Damage(const std::string& path) const { assets.Write(path, "{ damaged"); }
    static void Play(double seconds)
    {
        for (double played = 0; played < seconds; played += 1 / 60.0)
            Application::Frame(1 / 60.0);
    }
    // Looks every tenth of a second until the node is there or patience runs out, then plays one
    // more second and looks again. Something that shows up and vanishes within that second
    // therefore counts as missing, and a failed search lasts a second longer than its patience.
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
        // The lambda receives itself as a parameter so that it can call itself. It is copied at
        // each level, but every copy holds a reference to the same count.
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

// A script for Walkthrough: it waits for the board, then solves three times with seconds in
// between for whatever follows a solve.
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
    Damage(GetParam());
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
    Damage("Templates/Gameplay/Win.json");
    Start();
    data.Write("first.walk", FirstOrder);
    ASSERT_TRUE(Walkthrough::Play(data.path / "first.walk"));
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    // The order counts as done although its closing screen failed: the menu already shows the
    // second one.
    EXPECT_THAT(World::FindActive("Order")->Require<Label>().Text, testing::HasSubstr("2"));
}

TEST_F(AppTest, AMenuThatFailsTellsThePlayerAndCanBeTriedAgain)
{
    Damage("Scenes/Gameplay.json");
    // With the level broken the game falls back to the menu, and with the menu broken as well only
    // the error popup is left.
    Damage("Templates/Menu/Home.json");
    Start();
    ASSERT_TRUE(Appears("ErrorPanel"));
    assets.Restore("Templates/Menu/Home.json");
    // Mending the file is not enough while the popup is open; the next attempt comes once it is
    // closed.
    EXPECT_FALSE(Appears("PimbrelMenuMainPanel", 5)) << "behind the popup, which tells of the level, too";
    World::FindComponent<Core::ErrorPanel>()->Hide();
    EXPECT_TRUE(Appears("PimbrelMenuMainPanel"));
}

TEST_F(AppTest, AMenuThatFailsWithoutAWordIsTriedAgainByItself)
{
    // The error popup is broken too, so there is nothing the player could close to start another
    // attempt. Only the menu's file is restored later, and the game has to find its way there
    // unaided.
    for (auto file : {"Scenes/Gameplay.json", "Templates/Menu/Home.json", "Templates/Panels/Error.json"})
        Damage(file);
    Start();
    EXPECT_FALSE(Appears("PimbrelMenuMainPanel"));
    assets.Restore("Templates/Menu/Home.json");
    EXPECT_TRUE(Appears("PimbrelMenuMainPanel"));
}

TEST_F(AppTest, TheGameCanDoWithoutItsSplashAndLoadingScreen)
{
    Damage("Templates/Panels/AppSplash.json");
    Damage("Templates/Panels/Loading.json");
    Start();
    ASSERT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
    EXPECT_FALSE(World::FindActive("StaticSplash")); // it would cover everything
    // The way back to the menu would normally use the loading screen, so it is taken as well, and
    // the board's scene must be gone at the end.
    Press("Pause");
    ASSERT_TRUE(Appears("PimbrelPausePopup"));
    Press("Menu");
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_EQ(Scenes::Find("Gameplay"), nullptr);
}

TEST_F(AppTest, APopupThatFailedOnceCanBeOpenedLater)
{
    // Serves merely to bring the game to its menu, where Back asks whether to leave.
    Damage("Scenes/Gameplay.json");
    Damage("Templates/Panels/Exit.json");
    Start();
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    World::FindComponent<Core::ErrorPanel>()->Hide();
    // No node has this name, so the call is a plain wait of about two seconds that lets the error
    // popup go away before the key is pressed.
    Appears("nothing else", 1);
    EventSystem::PressKey(Key::Back);
    EXPECT_FALSE(Appears("ExitPopup", 1));
    assets.Restore("Templates/Panels/Exit.json");
    // The same key must now open the popup: the first failure may not be remembered.
    EventSystem::PressKey(Key::Back);
    EXPECT_TRUE(Appears("ExitPopup", 1));
}

TEST_F(AppTest, DamagedSavedFilesDoNotKeepThePlayerOut)
{
    // Overwrites the consent given in the constructor with JSON that breaks off in the middle of a
    // list, so the game has to begin as for a new player.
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
        // Measured on the second visit to the menu, when whatever is created once and then kept
        // already exists. Anything that grows with each trip shows up in the seven round trips
        // that follow.
        if (trip == 1)
            nodes = CountNodes(), flows = FlowRegistry::RunningCount();
        Press("Play");
    }
    // The loop ends by pressing "Play", so the way back to the menu is taken once more to count in
    // the same place as before.
    ASSERT_TRUE(Appears("GameplayPimbrelMechanicPanel"));
    Press("Pause");
    ASSERT_TRUE(Appears("PimbrelPausePopup"));
    Press("Menu");
    ASSERT_TRUE(Appears("PimbrelMenuMainPanel"));
    EXPECT_EQ(CountNodes(), nodes);
    EXPECT_EQ(FlowRegistry::RunningCount(), flows) << testing::PrintToString(FlowRegistry::Describe());
}

} // namespace Corvanne::Pimbrel
