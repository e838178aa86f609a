/*
 * Plays the running game through its sessions: boards won and lost, revives, restarts, leaving and
 * coming back, boosters, pictures and offers. The fixture waits for the first board, and its
 * helpers report results straight to SessionManager instead of playing a board to its end. Tests
 * then let time run with Play, act through buttons and popups, and read the outcome from services,
 * profiles and the requests recorded for a spot. Where a restart replaces the gameplay module,
 * they hold a handle to the old MovingController and wait for it to expire before they wait for
 * the new board. Quit and Launch around a file change show what survives an update.
 */
#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Audio/PlayOperation.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Levels/DataHelper.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/Boosters/BoosterButton.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Session/UnlockItemsController.hpp"
#include "Modules/Gameplay/GameplayController.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

// From the first start on: a new player begins on the first board without a menu.
struct SessionTest : GameTest {
    SessionTest() { WaitForBoard(); }

    static std::string Board() { return Get<Gameplay::MergesGame>().State()->ToDiagnosticString(); }
    static int BoardNumber() { return Get<PimbrelProgressService>().GetSubLevelPosition(); }
    static void Lose()
    {
        Get<SessionManager>().OnGameFinished(false);
        Play(0.5);
    }
    // As the debug menu does it.
    static void Win()
    {
        // Completion is reported before the finish. Unlike Lose, this lets no time pass, so
        // callers use Play before they wait for the next board or popup.
        Get<SessionManager>().OnGameCompleted();
        Get<SessionManager>().OnGameFinished(true);
    }
    // As the makers of the boards do between two versions.
    void Change(const std::string& file, const std::function<void(Utilities::Json&)>& change) const
    {
        // The whole file is read, altered and written back. Levels and the manifest are changed
        // before the board or launch that is to use them.
        auto json = Assets::Json("Levels/common/" + file);
        change(json);
        assets.Write("Levels/common/" + file, json.dump());
    }
    // Removes exactly what is owned, so the balance is zero whatever the player started with.
    static void TakeRevives() { Get<Core::Wallet>().Remove(BaseCurrencyType::Revive, Owned(BaseCurrencyType::Revive)); }
};

TEST_F(SessionTest, BoardsFollowEachOtherUntilTheOrderIsPacked)
{
    for (int board = 1; board <= 3; ++board) {
        EXPECT_EQ(BoardNumber(), board);
        EXPECT_EQ(Get<PimbrelProgressService>().LevelPassedTotal(), board - 1);
        Win();
        // The third win ends the order and brings the win popup, so there is no further board to
        // wait for.
        if (board < 3) {
            Play(2);
            WaitForBoard();
        }
    }
    WaitFor("GameplayWinPopup");
    EXPECT_EQ(Get<PimbrelProgressService>().CurrentOrderNumber(), 2);
    Tap("Next");
    WaitFor("PimbrelMenuMainPanel");
}

TEST_F(SessionTest, AReviveIsPaidOnceAndThenOnlyARestartIsLeft)
{
    auto music = Get<Core::AudioService>().Play("LevelBasedMusic.MainTheme"); // it plays already
    Own(BaseCurrencyType::Revive, 1);
    Lose();
    Lose(); // a second report of the same loss changes nothing
    // The loss itself costs nothing; the revive is taken when the button is tapped.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 1);
    Tap("Revive");
    WaitForBoard();
    EXPECT_EQ(World::FindActive("GameplayLosePopup"), nullptr);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 0);
    EXPECT_NE(music->Command(), Core::SoundCommand::Pause);
    // An empty balance alone would not lead to RestartPopup: the next test gets GameplayLosePopup
    // without owning a revive. Here the board has already had its revive.
    Lose();
    WaitFor("RestartPopup");
    // The handle turns false when the old module's controller is destroyed. Without this wait,
    // WaitForBoard could be satisfied by the board that is about to go.
    auto old = Handle(World::FindComponent<MovingController>());
    World::FindActive("RestartPopup")->FindDeep("Restart")->Require<Button>().Click();
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();
    EXPECT_EQ(BoardNumber(), 1);
}

TEST_F(SessionTest, WhoeverCannotPayForAReviveIsAskedAgain)
{
    TakeRevives();
    // A long countdown keeps Restart locked in the first popup, so that the second one, where it
    // is open at once, can be told apart.
    Get<PimbrelGameplayConfig>().ReviveTime = 10;
    Lose();
    auto first = Handle(WaitFor("GameplayLosePopup"));
    EXPECT_FALSE(first->FindDeep("Restart")->Require<Button>().IsInteractable());
    Tap("Revive");
    LeaveVideo();
    auto second = Handle(WaitFor("GameplayLosePopup"));
    // The second popup is a new object, not the first one shown again.
    EXPECT_FALSE(first);
    auto& restart = second->FindDeep("Restart")->Require<Button>();
    EXPECT_TRUE(restart.IsInteractable()); // without another countdown
    auto old = Handle(World::FindComponent<MovingController>());
    restart.Click();
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();
    // The board that was started again offers a revive again.
    Lose();
    WaitFor("GameplayLosePopup");
}

TEST_F(SessionTest, WhoeverCanHaveNoReviveIsNotAskedToUseOne)
{
    Offer(R"({"name": "revive_video"})");
    TakeRevives();
    Lose();
    WaitFor("RestartPopup");
    World::FindActive("RestartPopup")->FindDeep("Menu")->Require<Button>().Click();
    WaitFor("PimbrelMenuMainPanel");
    Play(1);
    // Going to the menu after a loss must not ask for the offer that belongs to a win.
    EXPECT_THAT(AskedAt("menu_open_win_screen"), testing::IsEmpty());
}

TEST_F(SessionTest, ABoardIsFoundAsItWasLeft)
{
    Win();
    Play(2);
    WaitForBoard();
    Win();
    Play(2);
    WaitForBoard();
    Move();
    auto board = Board();
    Play(0.2); // nothing but frames: the program may be ended at any moment
    Quit();
    Launch();
    // A player with progress arrives in the menu after a launch and has to tap Play, unlike a new
    // player, who begins on the board.
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(BoardNumber(), 3);
    EXPECT_EQ(Board(), board);

    // Leaving for the menu keeps it too; starting again does not.
    Tap("Pause");
    Tap("Menu");
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(Board(), board);
    Tap("Pause");
    auto old = Handle(World::FindComponent<MovingController>());
    World::FindActive("PimbrelPausePopup")->FindDeep("Restart")->Require<Button>().Click();
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();
    // The text was taken after a move, so board 3 in its starting position has to differ from it.
    EXPECT_NE(Board(), board);
}

// Regular boards only: a daily one has its counted moves.
TEST_F(SessionTest, ABoardThatWasMadeAnewMeanwhileIsPlayedOnAsItWasKnown)
{
    // Its oven draws at random.
    Utilities::Json oven;
    // The fresh json has no parameters yet and counts as empty, so the search starts with Level_1
    // and stops at the first level that has some.
    for (int number = 1; oven["local_drop_params"].empty(); ++number)
        oven = Assets::Json(fmt::format("Levels/common/Level_{}.json", number));
    oven["local_drop_params"] = Utilities::Json::object();
    // Written while board 1 is open, so it is in place when the two wins below lead to board 3.
    Change("Level_3.json", [&](auto& level) { level = oven; });
    for (int i = 0; i < 2; ++i) {
        Win();
        Play(2);
        WaitForBoard();
    }
    Move();
    auto board = Board();
    Quit();
    // Board 3 now has the content of Level_9 on disk, while the saved game was begun with the old
    // level. The game must resume the old one, and the search must still find a way to win it.
    Change("Level_3.json", [&](auto& level) { level = Assets::Json("Levels/common/Level_9.json"); });
    Launch();
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(Board(), board);
    auto way = Gameplay::WinSearch::Search(Get<Gameplay::MergesGame>());
    EXPECT_EQ(way.Answer, Gameplay::WinSearch::Answer::Winnable);
    Win();
    Play(2);
    WaitFor("GameplayWinPopup");
}

// Whoever had passed all levels has begun a repeated order when an update brings more: not a move of it is lost.
TEST_F(SessionTest, NewLevelsComeAfterARepeatedOrderThatWasBegun)
{
    Quit();
    Utilities::Json all;
    // Keeps the full list for later and leaves the first three levels, which is exactly one order.
    Change("Manifest.json", [&](auto& manifest) {
        all = manifest["Levels"];
        manifest["Levels"] = Utilities::Json(all.begin(), all.begin() + 3);
    });
    Launch();
    WaitForBoard();
    // Wins three boards, passes the win popup and the menu, and ends on the first board of the
    // following order.
    auto playOrder = [&] {
        for (int i = 0; i < 3; ++i) {
            Win();
            Play(2);
        }
        WaitFor("GameplayWinPopup");
        Tap("Next");
        Tap("Play");
        WaitForBoard();
    };
    playOrder();
    ASSERT_EQ(Get<PimbrelProgressService>().CurrentModeName(), "repeat");
    Move();
    auto board = Board();
    Quit();
    Change("Manifest.json", [&](auto& manifest) { manifest["Levels"] = all; });
    Launch();
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(Board(), board);
    playOrder();
    // The repeated order has been finished, so the first level that is new to the player comes
    // next: three were known, so it is the fourth.
    EXPECT_EQ(Get<PimbrelProgressService>().GetLevelName(), "common 4");
}

// On a phone of 9:16, no sweet is narrower than 12 % of the screen but on the boards whose cells the lessons point at.
TEST_F(SessionTest, SweetsAreLargeOnEveryBoard)
{
    LaunchAsShipped();
    constexpr float sweet = 1.65f; // world units
    // The window is shared by the whole program, so its size is kept here and put back at the end.
    auto window = Screen::Size();
    Screen::SetWindow({540, 960}, {540, 960});
    Play(0.5);
    auto& camera = *World::FindComponent<CameraController>();
    auto& board = Get<BoardSettings>();
    for (int number = 1; number <= Get<PimbrelProgressService>().GetLevelsCount("common"); ++number) {
        auto path = fmt::format("Levels/common/Level_{}.json", number);
        board.Initialize(std::make_shared<Gameplay::LevelData>(
            DataHelper::DeserializeFromJson<Gameplay::LevelData>(Assets::Text(path), path)));
        // Cells count from 0, so -1 and Columns or Rows lie one cell outside the board on each
        // side. The camera has to show that margin too.
        auto low = board.GetCellPosition(board.Columns(), -1, -1);
        auto high = board.GetCellPosition(board.Columns(), static_cast<float>(board.Columns()),
                                          static_cast<float>(board.Rows()));
        // Size is half the visible height, so 2 * Size * 540 / 960 is the visible width. For 12 %
        // the width may be at most 1.65 / 0.12 = 13.75 units, which is a Size of about 12.2; the
        // 10 % limit allows 16.5 units, or about 14.7.
        float share = sweet / (2 * camera.GetCameraData(low.Flat(), high.Flat()).Size * 540 / 960);
        EXPECT_GE(share, number == 2 || number == 8 ? 0.1f : 0.12f) << path;
    }
    Screen::SetWindow(window, window);
}

TEST_F(SessionTest, BoostersMayBePressedAtAnyMoment)
{
    auto& config = Get<PimbrelGameplayConfig>();
    config.CancelMoveShowLevel = config.TransferShowLevel = 1;
    auto& wallet = Get<Core::Wallet>();
    // Each of the 300 steps below presses at most one booster, so 500 of either kind cannot run
    // out.
    wallet.Add(BaseCurrencyType::CancelMove, 500);
    wallet.Add(BaseCurrencyType::Transfer, 500);
    for (int order = 0; order < 8; ++order) { // to boards that are rarely won by chance
        for (int i = 0; i < 3; ++i)
            Get<PimbrelProgressService>().CompleteSubLevel();
        Get<PimbrelProgressService>().CompleteOrder();
    }
    // The 24 boards were passed in the progress service alone, and the open module still shows the
    // old one. A restart loads the board that is now due.
    auto old = Handle(World::FindComponent<MovingController>());
    Tap("Restart");
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();

    auto tiles = [] {
        auto& cells = Get<Gameplay::MergesGame>().State()->Cells.Storage();
        return std::ranges::count_if(cells, &Gameplay::MergesCell::IsTile);
    };
    auto before = tiles();
    int undos = Owned(BaseCurrencyType::CancelMove), shifts = Owned(BaseCurrencyType::Transfer);
    // The fixed seed repeats the same steps in every run, so a failure can be reproduced.
    Utilities::Random random(7);
    for (int i = 0; i < 300; ++i) {
        auto name = std::array{"Undo", "Shift", "Board"}[static_cast<std::size_t>(random.Next(3))];
        auto& button = *World::FindActive(name);
        // The board has no button to press and gets a touch instead, as does a booster that is
        // locked or not drawn. Two names out of three and one chance in three make at most about
        // 67 presses in 300 steps.
        if (auto booster = button.Get<Button>(); booster && booster->IsInteractable() && random.Next(3) == 0) {
            booster->Click();
        } else {
            auto coords = Get<Gameplay::MergesGame>().State()->GetPlayableCoords();
            auto screen = BoardWalk::PlaceOf(Get<MergesBoard>(), *Utilities::GetRandom(coords, random));
            EventSystem::Touch(TouchKind::Down, 0, screen);
            Application::Frame();
            EventSystem::Touch(TouchKind::Up, 0, screen);
        }
        // A pause of 0 to 0.35 lets the next press fall into a movement that is still running, or
        // into the very same moment.
        Play(random.Next(8) * 0.05);
        if (Get<Gameplay::MergesGame>().IsCompleted()) { // the next one follows
            Play(2);
            WaitForBoard();
            // Another board may hold another number of tiles, so the number to compare with is
            // taken anew.
            before = tiles();
        }
    }
    // The last random step may have left an operation open, which would disturb the comparison.
    Get<InputManager>().TryCancelCurrentOperation();
    Play(3);
    WaitForBoard();
    EXPECT_THAT(BoardCheck::FindDifferences(Get<MergesBoard>()), testing::IsEmpty());
    EXPECT_EQ(tiles(), before);
    // Both balances must have dropped, or the run would prove nothing about one of the boosters.
    EXPECT_LT(Owned(BaseCurrencyType::CancelMove), undos);
    EXPECT_LT(Owned(BaseCurrencyType::Transfer), shifts);
}

TEST_F(SessionTest, OrdersLeaveNothingBehind)
{
    // Counts a node together with everything below it: one with two childless children gives 3.
    // The lambda takes itself as a parameter in order to recurse.
    auto count = [](this auto self, const Node& node) -> int {
        int nodes = 1;
        for (auto& child : node.Children())
            nodes += self(*child);
        return nodes;
    };
    Get<DailyChallengeConfig>().LevelLockCount = 100; // else the menu gets another screen meanwhile
    std::vector<std::array<int, 3>> left;             // in the menu after each order: nodes, flows, tweens
    for (int order = 0; order < 4; ++order) {
        while (!World::FindActive("GameplayWinPopup")) {
            // A board that is already completed is not won a second time while the game moves on.
            if (!Get<Gameplay::MergesGame>().IsCompleted())
                Win();
            Play(2);
            if (!World::FindActive("GameplayWinPopup"))
                WaitForBoard();
        }
        Tap("Next");
        WaitFor("PimbrelMenuMainPanel");
        Play(3);
        // The chest panel may or may not come up. It is closed so that the menu is counted in the
        // same state.
        if (auto chest = World::FindActive("ProgressChestPanel"))
            chest->FindDeep("Close")->Require<Button>().Click();
        Play(2);
        int nodes = 0;
        for (auto& root : World::Roots())
            nodes += count(*root);
        left.push_back({nodes, FlowRegistry::RunningCount(), Tweens::RunningCount()});
        Tap("Play");
        WaitForBoard();
    }
    // The two counts lie two orders apart, so a single node, flow or tween left behind per order
    // would make a difference of 2. The first order is not compared.
    EXPECT_EQ(left[1], left[3]);
}

TEST_F(SessionTest, WhereLeavingCostsTheOrderThePlayerIsAskedFirst)
{
    Get<PimbrelSessionConfig>().FullRestart = true;
    Win();
    Play(2);
    WaitForBoard();
    Tap("Pause");
    World::FindActive("Menu")->Require<Button>().Click();
    PlayUntil("the question", [] { return World::FindActive("GameplayLoseProgressPopup") != nullptr; });
    // Both clicks come without a frame between them. The popup must still close properly and leave
    // the player on board 2.
    for (int taps = 2; taps > 0; --taps) // in one moment, while it still grows
        World::FindActive("Continue")->Require<Button>().Click();
    Play(2);
    EXPECT_EQ(World::FindActive("GameplayLoseProgressPopup"), nullptr);
    EXPECT_EQ(BoardNumber(), 2);
    // The same question is now answered with Exit, which gives up the order: play begins again at
    // board 1.
    Tap("Pause");
    Tap("Menu");
    Tap("Exit");
    Tap("Play");
    WaitForBoard();
    EXPECT_EQ(BoardNumber(), 1);
}

TEST_F(SessionTest, WhoeverLeavesTheProgramComesBackToAPausedBoard)
{
    auto lookAway = [] {
        Application::SetFocus(false);
        Play(0.5);
        Application::SetFocus(true);
        Play(0.5);
    };
    auto isPaused = [] { return World::FindActive("PimbrelPausePopup") != nullptr; };
    auto& config = Get<PimbrelGameplayConfig>();
    config.AutoPauseEnabled = false;
    lookAway();
    EXPECT_FALSE(isPaused());
    config.AutoPauseEnabled = true;
    lookAway();
    EXPECT_TRUE(isPaused());
    // The pause popup is already open when the player leaves again. The reported time must start
    // with 3: neither 3.7 rounded up to 4 nor the sum with the earlier 0.5, which is 4.2, would
    // match.
    Application::SetFocus(false);
    Play(3.7);
    Application::SetFocus(true);
    Tap("Resume");
    EXPECT_THAT(AskedAt("pause_screen_resume").back(), testing::HasSubstr(R"("away_time":3)"));
    Play(1);
    EXPECT_FALSE(isPaused());
    Lose();
    WaitFor("GameplayLosePopup");
    // The lose popup is open, so coming back must not put a pause popup on top of it.
    lookAway();
    EXPECT_FALSE(isPaused());
}

// An item's picture may come up from its level on, and for the first levels after that it must.
TEST_F(SessionTest, EarnedPicturesComeToTheBoards)
{
    using enum Gameplay::SkinType;
    constexpr auto Regular = Gameplay::GameplayMode::Regular;
    auto& config = Get<PimbrelSessionConfig>();
    // An entry becomes available at the sum of its two numbers: the donut at 5 + 5 = 10, the
    // eclair at 10 + 5 = 15. It is required for three levels, so the donut is forced at 10 to 12
    // and no longer at 13. The unknown name would be due at 5 + 1 = 6 and must be passed over.
    config.RequiredSkinLevels = 3;
    config.ItemUnlockProgressNew = {
        {5, "cell_of_a_newer_version", 1}, {5, "cell_donut_03", 5}, {10, "cell_eclair_02", 5}};
    struct Case {
        int maxLevel;
        std::vector<Gameplay::SkinType> available, shown;
    };
    for (auto& [maxLevel, available, shown] : std::vector<Case>{
             {6, {}, {Muffin01, Eclair01}},
             {9, {}, {Muffin01, Eclair01}},
             {10, {Donut03}, {Donut03, Eclair01}},
             {12, {Donut03}, {Donut03, Eclair01}},
             {13, {Donut03}, {Muffin01, Eclair01}},
             {15, {Donut03, Eclair02}, {Muffin01, Eclair02}}, // two cells for two cells
         }) {
        Get<GeneralProfile>().LevelPassedTotal = maxLevel - 1;
        // A reference into the profile, so the comparison below sees what the controller has
        // written there.
        auto& skins = Get<SessionProfile>().SessionSkinTypes[Regular] = {Muffin01, Eclair01};
        auto& items = Get<UnlockItemsController>();
        Gameplay::SkinType required;
        EXPECT_EQ(items.GetAvailableSkins(), available) << maxLevel;
        EXPECT_EQ(items.TryApplyRequiredSkin(Regular, required), required != None) << maxLevel;
        EXPECT_EQ(skins, shown) << maxLevel;
    }
}

TEST_F(SessionTest, OnlyRetriesDrawOtherPicturesAndNeverTheSameTwice)
{
    using enum Gameplay::SkinType;
    constexpr auto Regular = Gameplay::GameplayMode::Regular;
    Get<PimbrelSessionConfig>().ItemUnlockProgressNew = {};
    auto& profile = Get<SessionProfile>();
    // With the marks cleared, the first call of start counts as a first entry and the later ones
    // as retries.
    profile.IsEntryOnGameScene.clear();
    Gameplay::LevelData level;
    // The flag says whether a picture may be exchanged: Muffin01 has false and stays in every
    // draw.
    level.SkinsParams = {{Donut01, true}, {Eclair01, true}, {Muffin01, false}};
    level.RandomSkinsTypes = {Donut02, Donut03, Eclair02};
    // Returns a copy of the list, so second keeps its pictures when third is drawn.
    auto start = [&] {
        Get<UnlockItemsController>().PopulateSkins(Regular, level);
        return profile.SessionSkinTypes[Regular];
    };
    EXPECT_THAT(start(), testing::ElementsAre(Donut01, Eclair01, Muffin01));
    auto second = start(), third = start();
    // The order of the draw is random, but between them the two retries use up both donuts.
    EXPECT_THAT((std::vector{second[0], third[0]}), testing::UnorderedElementsAre(Donut02, Donut03));
    EXPECT_THAT(second, testing::ElementsAre(testing::_, Eclair02, Muffin01)); // two cells stay two cells
    EXPECT_THAT(start(), testing::ElementsAre(Donut01, Eclair01, Muffin01));   // nothing is left to draw
}

// A campaign may take its time. Meanwhile it alone can be touched: a board that was given up can't be won any more.
TEST_F(SessionTest, WhileAnOfferIsAskedForItCanBeAnsweredAndTheBoardIsClosed)
{
    // Without revives and with the bare revive_video entry below, a loss leads to RestartPopup
    // instead of an offer to revive.
    TakeRevives();
    auto restartIn = [](const char* popup) { WaitFor(popup).FindDeep("Restart")->Require<Button>().Click(); };
    auto tapRestartTwice = [] {
        Tap("Restart");
        Tap("Restart");
    };
    auto restartFromPause = [=] {
        Tap("Pause");
        restartIn("PimbrelPausePopup");
    };
    auto restartAfterLoss = [=] {
        Lose();
        restartIn("RestartPopup");
    };
    for (auto& [spot, lead] :
         std::vector<std::pair<const char*, std::function<void()>>>{{"game_screen_restart", tapRestartTwice},
                                                                    {"pause_screen_restart", restartFromPause},
                                                                    {"lose_screen_restart", restartAfterLoss},
                                                                    {"lose_screen_open", Lose}}) {
        Offer(R"({"name": "revive_video"}, )" + Video(spot, "hop", "mixed"));
        // Taken before the lead, since a spot may have been asked for in an earlier round: Lose
        // also runs in the third one, before lose_screen_open has its turn.
        auto requests = AskedAt(spot).size();
        lead();
        Play(1);
        // Exactly one request more, even where Restart was tapped twice.
        EXPECT_EQ(AskedAt(spot).size(), requests + 1) << spot;
        EXPECT_FALSE(EventSystem::IsBlocked()) << spot;
        EXPECT_FALSE(Get<InputManager>().CanPerformActions()) << spot;
        auto& undo = *World::FindActive("Undo");
        // Any booster press that gets through while the offer is open fails the test at once.
        auto presses =
            undo.Require<BoosterButton>().OnBoosterClick().Subscribe([&](auto&&...) { ADD_FAILURE() << spot; });
        undo.Require<Button>().Click();
        auto old = Handle(World::FindComponent<MovingController>());
        LeaveVideo();
        // Here the offer came before the popup, so the restart is still to be chosen. In the other
        // rounds it was chosen before the offer.
        if (spot == std::string("lose_screen_open"))
            restartIn("RestartPopup");
        PlayUntil("the next module", [&] { return !old; });
        WaitForBoard();
        EXPECT_TRUE(Get<InputManager>().CanPerformActions()) << spot;
    }
}

TEST_F(SessionTest, TwoTapsOnPauseOpenOnePopup)
{
    auto& controller = Get<GameplayController>();
    controller.OnGameplayPause();
    controller.OnGameplayPause();
    // One Resume has to be enough: a second popup underneath would still be found active
    // afterwards.
    Tap("Resume");
    Play(1);
    EXPECT_EQ(World::FindActive("PimbrelPausePopup"), nullptr);
}

} // namespace Corvanne::Pimbrel
