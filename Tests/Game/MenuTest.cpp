/*
 * Walks from the first board through the pause into the menu and counts what is asked of the
 * campaign service on the way. Opening the main screen, or coming back to it from the settings,
 * must ask once, while a touch that leaves it in place must not. The last test looks at the
 * parameters that campaigns are given when the caller names none.
 */
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Template/Scripts/Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Tests/Game/GameTest.hpp"

namespace Corvanne::Pimbrel {

// The menu, reached from the first board.
struct MenuTest : GameTest {
    Core::QuellonService* quellon = nullptr;

    MenuTest()
    {
        WaitForBoard();
        quellon = &Get<Core::QuellonService>();
        Tap("Pause");
        Tap("Menu");
        WaitFor("PimbrelMenuMainPanel");
    }
    // Counts since the start of the test, so each check compares with the total so far.
    std::size_t Openings() const { return AskedAt("main_screen_opened_trigger").size(); }
};

TEST_F(MenuTest, TheMainScreenIsReportedWhenItIsOpenedAndNotWhenItIsTouched)
{
    EXPECT_EQ(Openings(), 1u);
    auto& panel = *World::FindComponent<PimbrelMenuMainPanel>();
    auto& tabBar = *Container::Of(panel)->Resolve<Core::IPanel<Core::TabBarPanel>>().GetPanel();
    tabBar.ScreenNavigator.ScrollToNearestScreen(); // as a short drag ends
    Play(1);
    EXPECT_EQ(Openings(), 1u);
    Tap("Settings");
    WaitFor("SettingsPanel");
    EventSystem::PressKey(Key::Back);
    Play(1);
    EXPECT_EQ(Openings(), 2u);
}

TEST_F(MenuTest, CampaignsThatNobodyInTheGameAsksForKnowThePlayerToo)
{
    for (std::string spot : {"session_start", "hot_session_start", "campaign_closed", "menu_after_area"}) {
        Offer(Video(spot, "hop"));
        // Without parameters the player's own level, 1, is filled in. A caller's own value of 7 is
        // kept.
        EXPECT_EQ(*quellon->CampaignFor(spot)->Parameters.Find("level_number"), 1) << spot;
        EXPECT_EQ(*quellon->CampaignFor(spot, {{"level_number", 7}})->Parameters.Find("level_number"), 7) << spot;
    }
}

} // namespace Corvanne::Pimbrel
