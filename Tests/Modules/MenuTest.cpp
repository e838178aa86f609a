/*
 * Plays through the main menu: when its opening is reported, what the settings offer on each
 * platform, when the pointing hand appears, and which parameters campaigns get. MenuTest brings
 * each of its tests from the first board into the menu. The test of the daily challenge hand
 * starts from GameTest instead, because it has to change the configuration before the menu opens
 * for the first time.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Modules/Menu/PlayRegularTutorial.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// The menu, reached from the first board.
struct MenuTest : GameTest {
    Core::QuellonService* quellon = nullptr;

    // The menu is opened last, so a test body starts with one opening already counted.
    MenuTest()
    {
        WaitForBoard();
        quellon = &Get<Core::QuellonService>();
        OpenMenu();
    }
    // Counts the requests for the campaign of this spot, which stand for reports of the main
    // screen.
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
    // Coming back from the settings counts as a new opening, unlike the scroll above.
    EXPECT_EQ(Openings(), 2u);
}

// Other stores bring everything back by themselves.
TEST_F(MenuTest, OnlyAnIPhonePlayerRestoresPurchases)
{
    for (auto platform : {PlatformKind::Android, PlatformKind::IPhone}) {
        // The platform is set before the settings open, so the panel is looked at only after the
        // change.
        Application::SetPlatform(platform);
        Tap("Settings");
        if (platform == PlatformKind::Android) {
            EXPECT_EQ(World::FindActive("Restore"), nullptr);
        } else {
            Tap("Restore");
            auto& notice = WaitFor("InfoPanel");
            EXPECT_EQ(notice.FindDeep("Message")->Require<Label>().Text, Text("nothing.to.restore"));
            Tap("Ok");
        }
        EventSystem::PressKey(Key::Back);
        Play(1);
    }
}

// The hand waits on the home screen for players who have come far enough, and leaves Play alone.
TEST_F(GameTest, AHandShowsTheWayToTheDailyChallengeOnce)
{
    WaitForBoard();
    auto& tutorials = Get<TutorialProfile>();
    auto& common = Get<Core::CommonProfile>();
    Get<DailyChallengeConfig>().DCFirstOpen.Enable = false; // else the menu opens on it
    auto isTaught = [&] { return tutorials.IsCompleted(TutorialType::PlayDailyChallengeTutorial); };
    OpenMenu();
    EXPECT_EQ(World::FindActive("PointingHand"), nullptr) << "too early";
    EXPECT_EQ(World::FindActive("DailyChallengeBadge"), nullptr) << "locked";
    Tap("Play");
    WaitForBoard();

    (*common.LevelsInfo)["common"].PassedLevels = Get<DailyChallengeConfig>().LevelLockCount;
    // Reaching the lock count exactly is enough. The levels of the "common" mode and the total are
    // both raised to it.
    Get<GeneralProfile>().LevelPassedTotal = Get<DailyChallengeConfig>().LevelLockCount;
    OpenMenu();
    EXPECT_NE(World::FindActive("PointingHand"), nullptr);
    Tap("Settings");
    EXPECT_EQ(World::FindActive("PointingHand"), nullptr);
    EventSystem::PressKey(Key::Back);
    Play(1);
    EXPECT_NE(World::FindActive("PointingHand"), nullptr);
    Tap("Play");
    WaitForBoard();
    // Leaving through Play teaches nothing, so the hand may come again. Only the tap on
    // DailyChallenge below completes the tutorial.
    EXPECT_FALSE(isTaught());

    OpenMenu();
    Tap("DailyChallenge");
    EXPECT_TRUE(isTaught());
    EXPECT_EQ(World::FindActive("PointingHand"), nullptr);
}

TEST_F(MenuTest, AHandTapsPlayUntilThePlayerDoes)
{
    auto& menu = *Container::Of(*World::FindComponent<PimbrelMenuMainPanel>());
    auto tutorial = menu.Make<PlayRegularTutorial>(TutorialType::FirstMovingTutorial);
    tutorial->Apply();
    Play(0.1);
    EXPECT_NE(World::FindActive("PointingHand"), nullptr);
    // Hiding only takes the hand away. The tutorial itself ends with the tap on Play.
    tutorial->IsTemporaryHide = true;
    Play(0.1);
    EXPECT_EQ(World::FindActive("PointingHand"), nullptr);
    tutorial->IsTemporaryHide = false;
    Tap("Play");
    EXPECT_FALSE(tutorial->IsPlaying());
}

TEST_F(MenuTest, CampaignsThatNobodyInTheGameAsksForKnowThePlayerToo)
{
    for (std::string spot : {"session_start", "hot_session_start", "campaign_closed", "menu_after_area"}) {
        Offer(Video(spot, "hop"));
        // Without parameters from the caller the level is filled in, here 1. A value that the
        // caller gives wins, so 7 stays 7.
        EXPECT_EQ(*quellon->CampaignFor(spot)->Parameters.Find("level_number"), 1) << spot;
        EXPECT_EQ(*quellon->CampaignFor(spot, {{"level_number", 7}})->Parameters.Find("level_number"), 7) << spot;
    }
}

} // namespace Corvanne::Pimbrel
