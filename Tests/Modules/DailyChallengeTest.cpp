/*
 * Plays the daily challenge through the real menu, calendar and popups, and checks which day and
 * board follow, what a loss or a win shows, and how offers and the badge behave. The fixture
 * leaves each test on the first board of 15 January, and the tests then change profiles, session
 * or clock directly where playing would take too long. ToCalendar needs an open board, since it
 * leaves by the Pause button. WinBoard only reports the win, so a test has to play on until the
 * next board or popup is there.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// A player who has come far enough for the daily challenge, on its first board. Today is 15 January 2026.
struct DailyChallengeGameTest : GameTest {
    DailyChallengeGameTest()
    {
        WaitForBoard();
        // The count is raised before the menu opens, so that the calendar finds a player who has
        // come far enough.
        Get<GeneralProfile>().LevelPassedTotal = 10;
        ToCalendar();
        Tap("Play");
        WaitForBoard();
    }
    static void ToCalendar()
    {
        Tap("Pause");
        Tap("Menu");
        WaitFor("PimbrelDailyChallengePanel");
        Play(1);
    }
    static void WinBoard()
    {
        Get<SessionManager>().OnGameCompleted();
        Get<SessionManager>().OnGameFinished(true);
    }
};

TEST_F(DailyChallengeGameTest, ADayWaitsForThePlayerAndAnotherOneBeginsAnew)
{
    auto& progress = Get<PimbrelProgressService>();
    // This is a reference and not a copy, so the checks below read the count as it is by then: 1
    // after the win, 0 once another day is chosen.
    auto& played = Get<Core::CommonProfile>().LevelsInfo->at("daily_challenge").CompletedLevelsCount;
    int today = progress.GetRealLevelNumber();
    TouchBoard(); // lifts a sweet
    TouchBoard(); // and puts it back
    Move();
    ToCalendar();
    Tap("Play");
    WaitForBoard();
    TouchBoard();
    // The board was left after a move and opened again. A single start in the log shows that it
    // was continued, not begun a second time.
    EXPECT_THAT(Sent(R"("to":"Firebase","event":"level_started")"), testing::SizeIs(1)) << "the board went on";
    WinBoard();
    Play(2);
    WaitForBoard();
    ToCalendar();
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(progress.GetRealLevelNumber(), today + 1);
    EXPECT_EQ(played, 1);

    ToCalendar();
    // The clock goes from 15 back to 10 January. The player still stands at the second board of
    // the day that was begun.
    Time::Advance(-5 * 24 * 3600); // it stood ahead when the order began
    Play(1.5);
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(progress.GetSubLevelPosition(), 2);

    ToCalendar();
    World::FindActive("Day1")->Require<Toggle>().IsOn = true;
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(progress.GetSubLevelPosition(), 1);
    // A day takes three level numbers and "today" is the first of the 15th, so the first board of
    // the 1st lies 14 days, or 42 numbers, before it.
    EXPECT_EQ(progress.GetRealLevelNumber(), today - 14 * 3);
    EXPECT_EQ(played, 0);
}

TEST_F(DailyChallengeGameTest, WhoeverRanOutOfMovesGetsSomeForARevive)
{
    Own(BaseCurrencyType::Revive, 1);
    // The moves are gone before the loss is reported, so the popup names them as the reason.
    // Starting from zero also makes the count after the revive exactly what was given.
    Get<MovesController>().Moves() = 0;
    Get<SessionManager>().OnGameFinished(false);
    int given = Get<PimbrelSessionConfig>().ReviveAddMoves;
    auto& popup = WaitFor("GameplayLosePopup");
    EXPECT_EQ(popup.FindDeep("Title")->Require<Label>().Text, Text("lose.screen.title.moves"));
    EXPECT_THAT(popup.FindDeep("Subtitle")->Require<Label>().Text, testing::HasSubstr(std::to_string(given)));
    Tap("Revive");
    WaitForBoard();
    EXPECT_EQ(Get<MovesController>().Moves(), given);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 0);
}

TEST_F(DailyChallengeGameTest, AWonDayIsNamedWithTheWayToItsChest)
{
    Get<Core::DailyChallengeProfile>().CurrentMonthPassedDays.Reset({14, 15});
    // The panel is bound under the same id by which the next line resolves it.
    Core::BindPanel<GameplayResultPopupBase>(Module(), "Templates/DailyChallenge/MonthWin.json", "month_win");
    auto popup = Module().Resolve<Core::IPanel<GameplayResultPopupBase>>("month_win").LoadPanel().Get();
    // The answer is asked for before the tap on Next that gives it.
    auto choice = popup->ShowAndWaitForGameplayPopupResult();
    Play(3);
    auto text = [&](const char* name) { return popup->GetNode().FindDeep(name)->Require<Label>().Text; };
    EXPECT_THAT(text("Subtitle"), testing::HasSubstr(Text("calendar.january").substr(0, 3) + " <color=#E4692A>15<"));
    // The 14th and the 15th are passed, which makes two of the three days that a chest takes.
    EXPECT_EQ(popup->GetNode().FindDeep("Bar")->FindDeep("Text")->Require<Label>().Text, "2 / 3");
    Tap("Next");
    EXPECT_EQ(choice.Get(), ModuleResult::Menu);
}

TEST_F(DailyChallengeGameTest, TwoTapsInOneMomentLeaveTheVideoToItsEnd)
{
    Offer(Video("daily_challenge_start", "hop"));
    ToCalendar();
    World::FindActive("Day1")->Require<Toggle>().IsOn = true;
    auto& play = World::FindActive("Play")->Require<Button>();
    // No frame passes between the two clicks, so the second comes before the first can have
    // changed the screen.
    play.Click();
    play.Click();
    WaitFor("TestAdvertisement");
    EXPECT_TRUE(World::FindActive("PimbrelDailyChallengePanel"));
    WatchVideo();
    WaitForBoard();
}

// The third day of the month brings a chest.
TEST_F(DailyChallengeGameTest, AnOfferInThePopupHoldsUpNeitherTheNextDayNorAChest)
{
    Offer(R"({"name": "night", "spot": "win_screen_promo", "type": "mixed",
        "screen": {"type": "Custom", "screenId": "mode_promo"}, "products": [
            {"productId": "night", "productType": "Bonus",
             "productContext": {"items": [{"bonus": "hop", "count": 1}]}}]})");
    for (bool hasChest : {false, true}) {
        if (hasChest)
            Get<Core::DailyChallengeProfile>().CurrentMonthPassedDays.Reset({13, 15});
        // With three boards to a day, stage 3 makes this win the last of its day, and the next
        // board belongs to another one.
        Get<GeneralProfile>().CurrentStageNumber[Gameplay::ModesType::DailyChallenge] = 3;
        // The handle turns empty when the won board is gone. WaitForBoard alone could be content
        // with the old board, which is still there behind the popups.
        Handle won = *World::FindComponent<MovingController>();
        WinBoard();
        WaitFor("ModePromoPanel");
        Tap("Next");
        if (hasChest) {
            Tap("Open");
            Play(2);
            Tap("Claim");
        }
        PlayUntil("the next day's board", [&] { return !won; });
        WaitForBoard();
    }
}

TEST_F(DailyChallengeGameTest, ABadgeTellsOfOpenDaysAndLeadsThere)
{
    ToCalendar();
    Tap("Home");
    EXPECT_TRUE(World::FindActive("OpenDays"));
    // Every day up to today is passed, so none is open any more.
    Get<Core::DailyChallengeProfile>().CurrentMonthPassedDays.Reset(
        {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15});
    auto& badge = *World::FindActive("DailyChallengeBadge");
    // Off and on again, so that the badge is enabled anew with the changed profile.
    badge.SetActive(false);
    badge.SetActive(true);
    EXPECT_FALSE(World::FindActive("OpenDays"));
    Tap("DailyChallengeBadge");
    WaitFor("PimbrelDailyChallengePanel");
    Play(1);
    EXPECT_FALSE(Sent(R"("from":"main_menu")").empty());
}

} // namespace Corvanne::Pimbrel
