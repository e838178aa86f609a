/*
 * Checks how a player moves through boards, orders and modes, with the real progress and level
 * services bound in a container and no game scene played. Progress lives in two places that must
 * agree: the order, stage and total in GeneralProfile, and a LevelsInfo per tag ("common",
 * "repeat", "daily_challenge") held by LevelProvider. Tests set these directly, move on with
 * CompleteSubLevel for each board and CompleteOrder after the last one, and then ask
 * PimbrelProgressService where the player stands. The debug jumps are held to the same answers as
 * real play.
 */
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/DefaultJsonSerializer.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupLoadingService.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Levels/PimbrelLevelsService.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/DebugMenu/DailyChallengeJump.hpp"
#include "Modules/DebugMenu/ProgressJump.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"

namespace Corvanne::Pimbrel {
using Gameplay::GameplayMode;
using Gameplay::ModesType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Stands in for an analytics service and keeps one parameter of what is sent. SendEvent
// dereferences the result of Find, so an event sent in these tests has to carry "level_attempts".
struct SentEvents final : Core::AnalyticsDriver {
    Core::AnalyticsDriverConfig config;
    std::vector<std::string> attempts;

    const Core::AnalyticsDriverConfig& Config() const override { return config; }
    void SetUserProperties(const Utilities::NamedValues&) override {}
    Task<> InternalLoad() override { return FinishedTask(); }
    void SendEvent(const std::string&, const Core::AnalyticsParams& params) override
    {
        attempts.push_back(*params.Find("level_attempts"));
    }
};

// A player with the levels that the game ships.
struct ProgressTest : Core::PanelsTest {
    Core::CommonProfile& common = profile;
    // Members are initialised in the order they are declared and before the constructor's body, so
    // these bindings come first and the remaining ones follow there, still ahead of Build.
    Core::DailyChallengeProfile& daily = container->Bind<Core::DailyChallengeProfile>();
    GeneralProfile& general = container->Bind<GeneralProfile>();
    SessionInfo& session = container->Bind<SessionInfo>();
    SentEvents& sent = container->Bind<SentEvents>();
    LevelProvider& provider = container->Bind<LevelProvider>();
    PimbrelGroupsProviderService& groups = container->Bind<PimbrelGroupsProviderService>();
    PimbrelGroupLoadingService& loading = container->Bind<PimbrelGroupLoadingService>();
    PimbrelLevelsService& levels = container->Bind<PimbrelLevelsService>();
    PimbrelProgressService& progress = container->Bind<PimbrelProgressService>();
    Core::CampaignClient campaigns{*this};

    ProgressTest()
    {
        container->Bind<Core::StringTableLocalizer>();
        container->Bind<Core::RefillService>();
        container->Bind<Core::PurchaseMadeHandler>();
        container->Bind<ProgressConfig>();
        container->Bind<DailyChallengeConfig>();
        container->Bind<PimbrelProfile>();
        container->Bind<SessionProfile>();
        container->Bind<MergesConfig>();
        container->Bind<UndoHistory>();
        container->Bind<PimbrelEventService>();
        container->Bind<Core::ConfigService>();
        container->Bind<Core::RemoteConfigService>();
        container->Bind<Core::DefaultJsonSerializer>();
        container->Bind<Core::DailyChallengeService>();
        container->Bind<Core::DailyChallengeEventService>();
        container->Bind<Core::DailyChallengeProcessor>();
        // Comes after the last Bind; the two lines below already use the built services, and the
        // levels of the current mode must be prepared before a test asks for a group.
        container->Build();
        Detach(sent.LoadAsync({}));
        levels.SetTagAndPrepareLevels(progress.CurrentMode());
    }
    // Hands out a reference, so a test that assigns to a field changes the provider's own record
    // for that tag.
    Core::LevelsInfo& Info(std::string tag) { return provider.GetOrCreateLevelsInfo(tag); }
    void WinOrder()
    {
        for (bool isLast = false; !isLast;) {
            // Asked before the board is completed, because completing it moves the position on. In
            // an order of three the answers are false, false, true, and the loop still completes
            // that third board. Started in the middle of an order, it plays just the rest.
            isLast = progress.IsLastSubLevel();
            progress.CompleteSubLevel();
        }
        progress.CompleteOrder();
    }
    // Everything passed once: from now on the orders of "repeat" come in random sequence.
    void PassEverything()
    {
        // The count of "repeat" has to be loaded before it is copied into PassedLevels below; a
        // fresh profile has 0 there.
        provider.UpdateLevelsCountFromLocalManifest("repeat");
        for (auto tag : {"common", "repeat"})
            Info(tag).PassedLevels = Info(tag).LevelsCount;
        levels.SetTagAndPrepareLevels(progress.CurrentMode());
    }
};

} // namespace

TEST_F(ProgressTest, NewPlayerStartsAtTheFirstBoard)
{
    EXPECT_EQ(progress.CurrentMode(), ModesType::Common);
    EXPECT_EQ(progress.GetRealLevelNumber(), 1);
    EXPECT_EQ(progress.GetCurrentGroup(), std::pair(1, Gameplay::LevelGroup{{}, {1, 2, 3}}));
    EXPECT_EQ(progress.GetSubLevelPosition(), 1);
    EXPECT_EQ(progress.LevelAttempts(), 1);
    EXPECT_FALSE(progress.FtuePassed());
    progress.CompleteSubLevel();
    // One board done means the second of the group, index 1, is due; with three boards it is not
    // the last yet.
    EXPECT_EQ(progress.GetLevelData(), progress.GetCurrentGroupsLevels()[1]);
    EXPECT_FALSE(progress.IsLastSubLevel());
}

TEST_F(ProgressTest, ADebugJumpLeadsWhereThePlayerWouldHaveComeByPlaying)
{
    provider.UpdateLevelsCountFromLocalManifest("repeat");
    auto place = [&] {
        return std::tuple(progress.LevelPassedTotal(), progress.CurrentOrderNumber(), progress.GetSubLevelPosition(),
                          progress.GetRealLevelNumber(), progress.CurrentMode());
    };
    // Filled by playing: places[n] is where the player stands with n boards passed, so places[0]
    // is the very start.
    std::vector<decltype(place())> places;
    std::map<int, int> firstBoards; // by order
    for (int boards = Info("common").LevelsCount + Info("repeat").LevelsCount; boards > 0; --boards) {
        places.push_back(place());
        // try_emplace keeps the first entry, so an order maps to the total at its first board:
        // order 1 to 0, and order 2 to 3, as the first order has three boards.
        firstBoards.try_emplace(progress.CurrentOrderNumber(), progress.LevelPassedTotal());
        bool isLast = progress.IsLastSubLevel();
        progress.CompleteSubLevel();
        if (isLast)
            progress.CompleteOrder();
    }
    auto jump = container->Make<ProgressJump>();
    for (std::size_t passed = 0; passed < places.size(); ++passed) {
        Info("repeat").LevelsCount = 0; // as in a fresh profile
        // Levels count from 1 and places from 0: with 3 boards passed the player is on level 4.
        jump->ToLevel(static_cast<int>(passed) + 1);
        EXPECT_EQ(place(), places[passed]) << passed;
    }
    for (auto [order, passed] : firstBoards) {
        jump->ToOrder(order);
        EXPECT_EQ(place(), places[static_cast<std::size_t>(passed)]) << order;
    }
    // Beyond the last pack its orders come again, in any sequence.
    for (int beyond : {2, 186}) {
        int level = static_cast<int>(places.size()) + beyond;
        jump->ToLevel(level);
        // The random sequence leaves no recorded place to compare with, so the total and the mode
        // are checked, and then that the level number is the one the current group holds at this
        // position. Positions start at 1, GroupData at 0.
        EXPECT_EQ(progress.LevelPassedTotal(), level - 1);
        EXPECT_EQ(progress.CurrentMode(), ModesType::Repeat);
        EXPECT_EQ(
            progress.GetRealLevelNumber(),
            progress.GetCurrentGroup().second.GroupData[static_cast<std::size_t>(progress.GetSubLevelPosition() - 1)]);
    }
}

TEST_F(ProgressTest, AttemptsAreReportedBeforeTheyAreCounted)
{
    progress.OnLevelLose();
    progress.OnLevelLose();
    // Each loss sends the running attempt and then raises it: 1 goes out, then 2, and 3 is left
    // for the next try. Completing a board starts again at 1.
    EXPECT_THAT(sent.attempts, ElementsAre("1", "2"));
    EXPECT_EQ(progress.LevelAttempts(), 3);
    progress.CompleteSubLevel();
    EXPECT_EQ(progress.LevelAttempts(), 1);
}

TEST_F(ProgressTest, RestartedOrderIsTakenBack)
{
    WinOrder();
    progress.CompleteSubLevel();
    progress.CompleteSubLevel();
    progress.ResetOrderProgress();
    EXPECT_EQ(progress.GetRealLevelNumber(), 4);
    EXPECT_EQ(progress.GetSubLevelPosition(), 1);
    EXPECT_EQ(Info("common").CompletedLevelsCount, 3);
    // The total is not taken back: 3 boards of the first order and 2 of the restarted one remain
    // counted, while CompletedLevelsCount returns to 3.
    EXPECT_EQ(progress.LevelPassedTotal(), 5);
}

// What a build left that was killed between writing the order and writing the passed levels.
TEST_F(ProgressTest, AnOldProfileThatIsOutOfStepGoesOnWithTheBoardThatIsDue)
{
    // The side that is further ahead wins. Order and stage stand for 3 * (order - 1) + stage - 1
    // boards, and the due level is the larger of that and the passed levels, plus one. In {1, 3,
    // 3} the order says 2 and the levels say 3, so level 4 is due, the first board of order 2.
    struct {
        int order, stage, passed; // as saved
        int dueOrder, dueStage, dueLevel;
    } cases[] = {
        {2, 1, 3, 2, 1, 4},                     // in step
        {2, 1, 2, 2, 1, 4}, {2, 2, 3, 2, 2, 5}, // the passed levels are old
        {1, 3, 3, 2, 1, 4}, {2, 1, 4, 2, 2, 5}, // the order is old
    };
    for (auto& [order, stage, passed, dueOrder, dueStage, dueLevel] : cases) {
        general.CurrentOrderNumber = order;
        general.CurrentStageNumber[ModesType::Common] = stage;
        general.LevelPassedTotal = 3 * (order - 1) + stage - 1;
        Info("common").PassedLevels = passed;
        progress.BringInStep();
        EXPECT_EQ(progress.CurrentOrderNumber(), dueOrder) << order << ' ' << stage << ' ' << passed;
        EXPECT_EQ(progress.GetSubLevelPosition(), dueStage) << order << ' ' << stage << ' ' << passed;
        EXPECT_EQ(progress.GetRealLevelNumber(), dueLevel) << order << ' ' << stage << ' ' << passed;
        // The total is brought along too: for {1, 3, 3} it was saved as 2 and must become 3.
        EXPECT_EQ(progress.LevelPassedTotal(), dueLevel - 1) << order << ' ' << stage << ' ' << passed;
    }
}

TEST_F(ProgressTest, AfterTheLastCommonOrderComesTheRepeatedPack)
{
    Info("common").LevelsCount = 30; // in an old build
    // Leaves 28, 29 and 30 to play, so one WinOrder finishes the common levels.
    Info("common").PassedLevels = 27;
    WinOrder();
    EXPECT_EQ(general.CurrentModeType, ModesType::Repeat); // before anybody asks
    EXPECT_EQ(progress.CurrentMode(), ModesType::Repeat);
    EXPECT_FALSE(progress.StayOnRepeat);
    EXPECT_EQ(progress.GetRealLevelNumber(), 1);
    EXPECT_EQ(progress.GetCurrentGroupsLevels().size(), 3u);

    // A build with more common levels takes the player back, but not in the middle of an order.
    progress.CompleteSubLevel();
    // Loading again brings the common count above 30 while one board of the repeated order is
    // done. The mode must hold until CompleteOrder and only then return to common, at level 31.
    Detach(progress.LoadAsync({}));
    EXPECT_GT(progress.GetLevelsCount("common"), 30);
    EXPECT_EQ(progress.CurrentMode(), ModesType::Repeat);
    progress.CompleteSubLevel();
    progress.CompleteSubLevel();
    progress.CompleteOrder();
    EXPECT_EQ(progress.CurrentMode(), ModesType::Common);
    EXPECT_EQ(progress.GetRealLevelNumber(), 31);
}

TEST_F(ProgressTest, RepeatedOrdersStayWholeThroughRestarts)
{
    PassEverything();
    auto [number, order] = progress.GetCurrentGroup();
    // A copy, to compare with after the restart: the sequence must survive it, or the player would
    // get other boards in the same order.
    auto chain = Info("repeat").RandomLevelsChain;
    EXPECT_EQ(chain.size(), static_cast<std::size_t>(Info("repeat").LevelsCount));
    progress.CompleteSubLevel();
    progress.CompleteSubLevel();
    EXPECT_EQ(progress.GetCurrentGroup().first, number);
    progress.ResetOrderProgress();
    EXPECT_EQ(Info("repeat").RandomLevelsChain, chain);
    EXPECT_EQ(Info("repeat").CompletedLevelsCount, 0);
    // Restarting gives back the two boards of this order only; the pack still counts as passed,
    // which keeps its orders coming in random sequence.
    EXPECT_EQ(Info("repeat").PassedLevels, Info("repeat").LevelsCount);
    WinOrder();
    EXPECT_NE(progress.GetCurrentGroup().first, number);
}

TEST_F(ProgressTest, DaysOfTwoMonthsHaveOrdersOfTheirOwn)
{
    // The numbers below hang on this date: the month before, April, has 30 days, and its days take
    // the first 30 orders.
    Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 5 / 15) + std::chrono::hours(12));
    daily.CurrentDay = Core::DailyChallengeProfile::DeviceDay();
    session.GameplayMode = GameplayMode::DailyChallenge;
    progress.TryChangeCurrentMode(ModesType::DailyChallenge);
    daily.SelectedDay = {2026, 5, 5};
    EXPECT_EQ(progress.GetCurrentGroup().first, 35); // after the 30 days of April
    // 5 May is order 30 + 5 = 35. The 34 orders before it have 3 boards each, 102 in all, so its
    // first board is 103.
    EXPECT_EQ(progress.GetRealLevelNumber(), 34 * 3 + 1);
    daily.SelectedDay = {2026, 4, 5};
    EXPECT_EQ(progress.GetCurrentGroup().first, 5);
    // Order 5 holds boards 13 to 15, and this call is expected to give the last one, 5 * 3.
    EXPECT_EQ(progress.GetDailyChallengeRealLevelNumber(daily.SelectedDay, 1, true), 15);

    auto jump = container->Make<DailyChallengeJump>();
    jump->OpenAllDays();
    EXPECT_EQ(daily.RewardedDays.size(), 30u + 14);
    daily.CurrentMonthPassedDays.Reset({15});
    jump->PassAllDaysExceptOne();
    EXPECT_EQ(daily.SelectedDay, Utilities::DateTime(2026, 5, 14));
    EXPECT_EQ(daily.CurrentMonthPassedDays.Size(), 14u);
    EXPECT_EQ(daily.PrevMonthPassedDays.Size(), 30u);
    // 30 days of April and 14 of May are passed, at 3 boards a day: 132.
    EXPECT_EQ(Info("daily_challenge").CompletedLevelsCount, 44 * 3);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ProgressTest, LevelsWithoutAnOrderGetOne)
{
    Gameplay::LevelsGroupsData known;
    known.LevelsGroups = {{10, {{}, {28, 29, 30}}}, {11, {}}};
    Info("common").LevelsCount = 35;
    // Order 10 ends at level 30 and the count is 35, so 31 to 35 are without an order. The empty
    // order 11 is filled with three of them first, and a new order 12 takes the two that remain.
    loading.OnCompareFailed(known, "common", false);
    ASSERT_EQ(known.LevelsGroups.size(), 3u);
    EXPECT_THAT(known.Find(11)->GroupData, ElementsAre(31, 32, 33));
    EXPECT_THAT(known.Find(12)->GroupData, ElementsAre(34, 35));
    // A stage past the end gives the last level of the group, here 3, and reports nothing; an
    // unknown group gives 0 and the single error expected below.
    EXPECT_EQ(groups.GetLevelsNumberFromGroup(ModesType::Common, 1, 5), 3);
    EXPECT_EQ(groups.GetLevelsNumberFromGroup(ModesType::Common, 999, 1), 0);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Can't Find LevelNumber for Mode:common Group:999 Stage 1")));
}

TEST_F(ProgressTest, PacksArePreparedBeforeThePlayerReachesThem)
{
    levels.TryStartPrepareLevels();
    EXPECT_EQ(provider.GetLevelsCount("repeat"), 0);
    EXPECT_EQ(provider.GetLevelsCount("daily_challenge"), 0);
    general.LevelPassedTotal = 6;
    // Six common boards are left to play, and six are passed in total. With this state the same
    // call that prepared nothing for a new player has to load the counts of both packs.
    Info("common").PassedLevels = Info("common").LevelsCount - 6;
    levels.TryStartPrepareLevels();
    EXPECT_GT(provider.GetLevelsCount("repeat"), 0);
    EXPECT_GT(provider.GetLevelsCount("daily_challenge"), 0);
}

} // namespace Corvanne::Pimbrel
