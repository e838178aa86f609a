#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Template/Scripts/Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Tests/Game/GameTest.hpp"

namespace Corvanne::Pimbrel {

// The menu, reached from the first board, with a campaign that counts how often the main screen was reported.
struct MenuTest : GameTest {
    Core::QuellonService* quellon = nullptr;
    int openings = 0;

    MenuTest()
    {
        WaitForBoard();
        quellon = &Get<Core::QuellonService>();
        quellon->AddCampaign({.Placement = "main_screen_opened_trigger"}, [this](Core::CampaignHandle) {
            ++openings;
            return FinishedTask(Core::CampaignResult::Showed);
        });
        Tap("Pause");
        Tap("Menu");
        WaitFor("PimbrelMenuMainPanel");
    }
};

TEST_F(MenuTest, TheMainScreenIsReportedWhenItIsOpenedAndNotWhenItIsTouched)
{
    EXPECT_EQ(openings, 1);
    auto& panel = *World::FindComponent<PimbrelMenuMainPanel>();
    auto& tabBar = *Container::Of(panel)->Resolve<Core::IPanel<Core::TabBarPanel>>().GetPanel();
    tabBar.ScreenNavigator.ScrollToNearestScreen(); // as a short drag ends
    Play(1);
    EXPECT_EQ(openings, 1);
    Tap("Settings");
    WaitFor("SettingsPanel");
    EventSystem::PressKey(Key::Back);
    Play(1);
    EXPECT_EQ(openings, 2);
}

TEST_F(MenuTest, CampaignsThatNobodyInTheGameAsksForKnowThePlayerToo)
{
    for (std::string spot : {"session_start", "hot_session_start", "campaign_closed", "menu_after_area"}) {
        quellon->AddCampaign({.Placement = spot}, nullptr);
        EXPECT_EQ(*quellon->CampaignFor(spot)->Parameters.Find("level_number"), 1) << spot;
        EXPECT_EQ(*quellon->CampaignFor(spot, {{"level_number", 7}})->Parameters.Find("level_number"), 7) << spot;
    }
}

} // namespace Corvanne::Pimbrel
