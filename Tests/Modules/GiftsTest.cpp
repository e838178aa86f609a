/*
 * Plays the daily gift and the progress chest through the running menu and checks what wallet and
 * profile hold afterwards. GiftsTest opens the menu and sets two known balances; the tests then
 * write remote values or campaigns to the data folder, sync them, move the clock and tap the
 * panels that come up. The game and the test share wallet, profile and clock, so the steps have to
 * run in the order written. Some tests skip the screens and drive the clock or the processor
 * directly, and GiftTimerTest checks just the text of the countdown.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Offers/Bonuses/DailyGiftController.hpp"
#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Time.hpp"
#include "Game/Components/SkinsRefillObject.hpp"
#include "Game/Configs/IconsConfig.hpp"
#include "Game/Services/SkinsCollectionsService.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::DailyGiftController, Utilities::TimeSpan;

// The home screen of a player who has been there before, with gift and chest.
struct GiftsTest : GameTest {
    // The comma runs OpenMenu before Module is asked for its container. app has to stay declared
    // above profile, which is resolved from it.
    Container& app = (OpenMenu(), Module());
    Core::CommonProfile& profile = app.Resolve<Core::CommonProfile>();

    GiftsTest()
    {
        // Fixed balances to count from: the sums below, such as 3 + 2 * 3, start with these two
        // numbers.
        app.Resolve<Core::Wallet>().Currencies.Set("cancel_move", 3);
        app.Resolve<Core::Wallet>().Currencies.Set("hop", 2);
    }
    int Has(const char* currency) const { return app.Resolve<Core::Wallet>().Currencies.Get(currency); }
    // As the makers change a remote value while the game runs.
    void Configure(const std::string& values) const
    {
        data.Write("RemoteConfig.json", values);
        SyncCampaigns();
        Play(0.5);
    }
    static void LetGiftCome()
    {
        Time::Advance(600);
        WaitFor("DailyGiftPanel");
    }
    static void Take(const char* button)
    {
        Tap("Open");
        Play(2);
        Tap(button);
        Play(1);
    }
};

TEST_F(GiftsTest, TheNextGiftHoldsWhatItsMakersSayNow)
{
    // The time is in seconds and belongs to the gift of its own grade: 5 before the first, 90
    // before the second. The first adds 4 hops to the 2 in the wallet, which makes 6.
    Configure(R"({ "daily_gift_config": [
        { "daily_gift_grade": 0, "daily_gift_time": 5, "items": [ { "bonus": "hop", "count": 4 } ] },
        { "daily_gift_grade": 1, "daily_gift_time": 90, "items": [ { "bonus": "revive", "count": 1 } ] } ] })");
    LetGiftCome();
    Take("Claim");
    EXPECT_EQ(Has("hop"), 6);
    EXPECT_EQ(profile.DailyGiftGrade, 1);
    EXPECT_FALSE(World::FindActive("DailyGiftPanel"));
    // One second has passed inside Take already, so this stands at about 61 of 90 seconds, and the
    // next 30 lead to 91.
    Play(60);
    EXPECT_FALSE(World::FindActive("DailyGiftPanel"));
    Play(30);
    WaitFor("DailyGiftPanel");
}

TEST_F(GiftsTest, WithoutTheServersTimeNothingIsGiven)
{
    data.Write("Campaigns.json", R"({ "server": { "time": "withheld" } })");
    SyncCampaigns();
    Play(0.5);
    Time::Advance(601);
    Play(2);
    EXPECT_FALSE(World::FindActive("DailyGiftPanel"));
    auto& gift = World::FindActive("DailyGift")->Require<Button>();
    // Two clicks in a row may open one error panel between them: a single Close has to leave none
    // behind.
    gift.Click();
    gift.Click();
    WaitFor("ErrorPanel").FindDeep("Close")->Require<Button>().Click();
    Play(1);
    EXPECT_FALSE(World::FindActive("ErrorPanel"));
    EXPECT_FALSE(World::FindActive("DailyGiftPanel"));
    EXPECT_EQ(profile.DailyGiftGrade, 0);
}

TEST_F(GiftsTest, AClockThatIsTurnedBackAndForthBringsNoGift)
{
    LetGiftCome();
    Take("Claim");
    auto& gift = app.Resolve<Core::DailyGiftProcessor>();
    // The steps cancel out in pairs: a day behind, back at the start, 200 days behind, back again.
    // A wait measured to a fixed date alone would grow to some 200 days here.
    for (double days : {-1., 1., -200., 200.}) {
        Time::Advance(days * 86400);
        Play(0.1);
        EXPECT_FALSE(gift.IsAvailable()) << days;
        EXPECT_LE(gift.NextDateLeft(), TimeSpan::FromHours(20)) << days;
    }
}

TEST_F(GiftsTest, WhoeverHasComeBackIsNoLongerRemindedOfIt)
{
    auto reminders = [&](bool isAway) {
        Application::SetFocus(!isAway);
        Play(0.5);
        auto plan = Utilities::SafeFile::Read(data.path / "Logs/Notifications.json").value_or("");
        return std::ranges::count(Utilities::Json::parse(plan), "daily_gift_", [](auto& reminder) {
            return reminder["data"].template get<std::string>().substr(0, 11);
        });
    };
    // Leaving a second time must plan one reminder again, neither two nor none.
    EXPECT_EQ(reminders(true), 1);
    EXPECT_EQ(reminders(false), 0);
    EXPECT_EQ(reminders(true), 1);
    Application::SetFocus(true);
}

TEST_F(GiftsTest, OnceItIsPromisedNothingMovesAGiftAway)
{
    // What is expected is the smaller of the hours left and the saved wait, or the configured wait
    // if the saved one is 0: 15 and 20 give 15, 15 and 0 with 5 configured give 5, 44 and 20 give
    // 20.
    struct Case {
        const char* what;
        double left, wait, configured, expected; // hours
    };
    for (auto& [what, left, wait, configured, expected] :
         std::vector<Case>{{"its makers want a shorter wait", 15, 20, 5, 15},
                           {"or a longer one", 15, 20, 30, 15},
                           {"an old profile doesn't say how long the wait was", 15, 0, 5, 5},
                           {"or it wasn't longer", 15, 0, 30, 15},
                           {"the last one was taken while the clock stood ahead", 44, 20, 20, 20}}) {
        profile.DailyGiftAvailabilityDate = Utilities::DateTime(Time::UtcNow()).AddHours(left);
        profile.DailyGiftWait = wait * 3600;
        auto clock = app.Make<Core::DailyGiftClock>();
        clock->Follow(configured * 3600);
        // Fifty hours go past the end of the wait, and what is left counts on below zero: with 5
        // expected, the last round looks for -44.
        for (int hours = 0; hours < 50; ++hours) {
            clock->Tick();
            EXPECT_NEAR(clock->NextDateLeft().TotalHours(), expected - hours, 0.01) << what;
            Time::Advance(3600);
        }
    }
}

TEST_F(GiftsTest, KilledWhileItTakesAGiftTheGamePaysItOnce)
{
    LetGiftCome();
    std::vector<std::filesystem::path> killed;
    {
        // Copies the profiles at the steps FileSteps reports while this scope lasts. The size is
        // read before the element is added, so the folders are named 0, 1, 2 and so on.
        Core::FileSteps listening([&] {
            std::filesystem::copy(data.path / "profiles",
                                  killed.emplace_back(data.path / std::to_string(killed.size())),
                                  std::filesystem::copy_options::recursive);
        });
        Take("Claim");
    }
    int paid = 0;
    for (auto& folder : killed) {
        Core::CommonProfile common;
        Core::ProfileFiles(folder).Load(common);
        // The first gift brings 2, so 3 + 2 = 5 marks a copy in which it was paid; grade and
        // payment have to change in the same copy.
        bool isPaid = common.Wallet.GetOrAdd("cancel_move") == 5;
        EXPECT_EQ(common.DailyGiftGrade == 1, isPaid) << folder;
        paid += isPaid;
    }
    // Copies from before and from after the payment are both needed, or the comparison above would
    // say nothing about the moment between.
    EXPECT_GT(paid, 0);
    EXPECT_LT(paid, static_cast<int>(killed.size()));
}

TEST_F(GiftsTest, AVideoDoublesWhatIsInTheChest)
{
    profile.ProgressChestPoints = 60; // from a time when chests were larger
    Play(2);
    World::FindActive("ProgressChest")->Require<Button>().Click();
    WaitFor("ProgressChestPanel");
    Tap("Open");
    Play(2);
    Tap("Double");
    WatchVideo();
    Play(2);
    // The chest holds 3 and 1, and the video doubles them. The 60 points open one chest and the
    // surplus is dropped: grade 1, points 0.
    EXPECT_EQ(Has("cancel_move"), 3 + 2 * 3);
    EXPECT_EQ(Has("hop"), 2 + 2 * 1);
    EXPECT_EQ(profile.ProgressChestGrade, 1);
    EXPECT_EQ(profile.ProgressChestPoints, 0);
    EXPECT_EQ(World::FindActive("ProgressChest")->GetInChildren<Label>()->Text, "0/3");
}

TEST_F(GiftsTest, ASweetInTheChestShowsItself)
{
    Configure(R"({ "progress_chest_config": [ { "progress_chest_capacity": 3, "items": [
        { "bonus": "skins_mode_skin_collection_cell_mochi_01", "count": 1 } ] } ] })");
    profile.ProgressChestPoints = 60;
    Play(2);
    World::FindActive("ProgressChest")->Require<Button>().Click();
    WaitFor("ProgressChestPanel");
    Tap("Open");
    Play(2);
    auto& skins = app.Resolve<SkinsCollectionsService>();
    auto shown = World::FindComponent<SkinsRefillObject>()->GetNode().Find("Icon")->Require<Image>().Sprite;
    EXPECT_EQ(shown, app.Resolve<IconsConfig>().GetSkinIcon(Gameplay::SkinType::Mochi01));
    EXPECT_EQ(skins.NonApplySkinsRewardsType().size(), 1u);
    Tap("Claim");
    Play(1);
    EXPECT_THAT(skins.NonApplySkinsRewardsType(), testing::IsEmpty());
    EXPECT_FALSE(World::FindComponent<SkinsRefillObject>());
}

TEST_F(GiftsTest, AGiftMayAskForAVideo)
{
    Offer(R"({"name": "daily_gift"}, {"name": "video_gift", "spot": "daily_gift", "type": "rewarded_video",
        "screen": {"type": "Custom", "screenId": "daily_gift_reward"},
        "products": [{"productId": "video_gift", "productType": "Rewarded"}]})");
    // LetGiftCome would wait for DailyGiftPanel, but this campaign shows another screen.
    Time::Advance(600);
    WaitFor("DailyGiftRewardPanel");
    Play(2);
    Tap("Claim");
    WatchVideo();
    Play(2);
    EXPECT_EQ(Has("cancel_move"), 3 + 2);
    EXPECT_EQ(profile.DailyGiftGrade, 1);
}

TEST_F(GiftsTest, AnIdlePlayerLearnsOnceWhatTheChestIsFor)
{
    auto& bubble = WaitFor("BubbleHint");
    auto& body = *bubble.Find("Body");
    body.Require<Button>().Click(); // too early to close it
    EXPECT_EQ(AskedAt("bubble_tap").size(), 1u);
    Play(1);
    // An assertion that ends the test, as the lines below use references into the bubble.
    ASSERT_TRUE(World::FindActive("BubbleHint"));
    EXPECT_GE(body.WorldCorners()[0].y, bubble.Parent()->Find("Picture")->WorldCorners()[2].y) << "it hides the chest";
    body.Require<Button>().Click();
    Play(20);
    EXPECT_FALSE(World::FindActive("BubbleHint"));
}

TEST_F(GiftsTest, GiftsFollowEachOther)
{
    auto campaign = std::make_shared<Orbisk::BonusCampaign>();
    auto screen = std::make_shared<Orbisk::CustomCreative>();
    screen->ScreenId = "daily_gift";
    campaign->Creative = screen;
    auto product = std::make_shared<Orbisk::BonusProduct>("gift");
    // The map runs last_reward before loop, by the order of its keys. After grade 2, loop goes on
    // to 0 and last_reward stays at 2.
    for (auto& [mode, expected] :
         std::map<std::string, std::vector<int>>{{"loop", {1, 2, 0, 1}}, {"last_reward", {1, 2, 2, 2}}}) {
        Configure(R"({ "daily_gift_config": { "daily_gift_mode": ")" + mode + R"(", "grades": [
            { "daily_gift_grade": 0, "daily_gift_time": 5, "items": [ { "bonus": "hop", "count": 1 } ] },
            { "daily_gift_grade": 1, "daily_gift_time": 5, "items": [ { "bonus": "hop", "count": 1 } ] },
            { "daily_gift_grade": 2, "daily_gift_time": 60, "items": [ { "bonus": "hop", "count": 1 } ] } ] } })");
        auto gift = app.Make<Core::DailyGiftProcessor>();
        profile.DailyGiftGrade = 0;
        std::vector<int> grades;
        for (std::size_t i = 0; i < expected.size(); ++i) {
            gift->ApplyPurchase({product, "daily_gift", campaign});
            grades.push_back(profile.DailyGiftGrade);
            // The new grade decides the wait: 60 seconds for grade 2, 5 for the others. No frame
            // is played in between.
            EXPECT_EQ(gift->NextDateLeft().TotalSeconds() > 5, grades.back() == 2) << "the wait is the next gift's";
        }
        EXPECT_EQ(grades, expected) << mode;
    }
}

TEST(GiftTimerTest, IsShortAndNeverSaysLess)
{
    // Under a day the text goes to the second; from a day on the hours are rounded up: 25.5 become
    // 26, shown as 1d 2h, and 47.2 become 48, shown as 2d 0h.
    for (auto& [hours, text] : std::map<double, std::string>{{0.118056, "07:05"},
                                                             {1 + 1 / 3600.0, "01:00:01"},
                                                             {23.5, "23:30:00"},
                                                             {25.5, "1d 2h"},
                                                             {47.2, "2d 0h"},
                                                             {48, "2d 0h"}})
        EXPECT_EQ(DailyGiftController::GetFormattedTimer(TimeSpan::FromHours(hours)), text);
}

} // namespace Corvanne::Pimbrel
