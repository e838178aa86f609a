/*
 * Checks the battle pass over its whole life: taking rewards, buying premium, ending, and being
 * followed by the next pass 14 days later. The fixture opens the menu with seven stars and offers
 * helpers that tap rewards, ask for premium, sync other campaigns and restart the game on a later
 * or earlier day. Many tests compare the wallet with the pass's record of collected stages, since
 * the two must change together. Two tests copy the profile folder at each file step, to see what a
 * game killed there would find.
 */
#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Offers/BattlePass/BattlePassPanel.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Engine/Render/Label.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Pimbrel {

using testing::HasSubstr;

// The home screen of a player who knows the pass, and has stars for its first two stages.
struct PassTest : GameTest {
    // The menu is opened before the container is taken, and the members below resolve from it, so
    // this one has to come first. After a restart all three refer to the ended game, and tests
    // have to use Get.
    Container& app = (OpenMenu(), Module());
    Core::CommonProfile& profile = app.Resolve<Core::CommonProfile>();
    Core::BattlePassInfo& pass = *app.Resolve<Core::BattlePassService>().GetBattlePassInfo("star_pass_1");

    PassTest()
    {
        // Otherwise the lesson would start when the pass is opened.
        pass.IsTutorialFinished = true;
        // Later numbers build on these. The free reward of the first stage pays 2 cancel_move and
        // that of the second pays 1 hop, so taking the first brings 3 to 5.
        for (auto [currency, count] : {std::pair("stars", 7), std::pair("cancel_move", 3), std::pair("hop", 2)})
            app.Resolve<Core::Wallet>().Currencies.Set(currency, count);
    }
    // Stages count from 0 here, while the campaign's JSON starts at stage_1.
    static void TapReward(bool isPaid, int stage)
    {
        auto item = World::FindComponent<Core::BattlePassScrollView>()->GetItem(stage);
        item->Product(isPaid).GetNode().Find("Card")->Require<Button>().Click();
        Play(0.5);
    }
    // It comes to the same place, and ends earlier.
    Core::BattlePassInfo& AddSpringPass() const
    {
        // Uses the same spot and the same currency as the first pass, lasts 100 hours, and has a
        // single stage that opens at one star.
        data.Write("Campaigns.json", R"({"campaigns": [{"name": "spring", "spot": "pass_badge", "type": "mixed",
            "screen": {"type": "Custom", "screenId": "default_battle_pass", "attributes": {
                "id": "spring", "currency": "stars", "product_id": "no_ads", "stages": {"stage_1": 1}}},
            "products": [{"productId": "free", "productType": "Bonus",
                          "productContext": {"items": [{"stage": 1, "bonus": "hop", "count": 1}]}},
                         {"productId": "paid", "productType": "Bonus",
                          "productContext": {"items": [{"stage": 1, "bonus": "hop", "count": 1}]}},
                         {"productId": "no_ads", "productType": "NonConsumable"}]}],
            "offers": [{"name": "spring", "spot": "pass_badge", "hours": 100, "badgeCreative": {}}]})");
        SyncCampaigns();
        Play(1);
        return *app.Resolve<Core::BattlePassService>().GetBattlePassInfo("spring");
    }
    // Reads through the container of the first start, so it is of use only until a restart.
    int Has(const char* currency) const { return app.Resolve<Core::Wallet>().Currencies.Get(currency); }
    static void AskForPremium()
    {
        // Goes by the badge, the purchase button and the promo to the store's card, and leaves
        // that open. The callers then tap "Later", which leaves the purchase undecided.
        Tap("PassBadge");
        Play(5);
        World::FindComponent<Core::BattlePassPurchaseControlView>()->GetPurchaseButtonRect().Require<Button>().Click();
        Play(3);
        Tap("Premium");
        Play(1);
    }
    // Everything above is gone then.
    void StartAgain(double daysLater)
    {
        // Tests write into profiles directly, so everything is saved before the game quits. The
        // clock moves between the two runs, and negative days move it back.
        Get<Core::ProfileService>().SaveAll(true);
        Quit();
        Time::Advance(daysLater * 24 * 3600);
        Launch();
        OpenMenu();
    }
    // No other follows it.
    void LetItComeOnce() const
    {
        // 336 hours are the usual 14 days, but here no pass takes over at the end.
        data.Write("Campaigns.json", R"({"offers": [{"name": "star_pass", "spot": "pass_badge", "hours": 336,
            "badgeCreative": {"attributes": {"custom_prefab": "default_battle_pass_lto"}}}]})");
        SyncCampaigns();
        Play(1);
    }
};

constexpr double Day = 24 * 3600;

TEST_F(PassTest, KilledWhileItTakesARewardTheGamePaysItOnce)
{
    Tap("PassBadge");
    Play(5);
    std::vector<std::filesystem::path> killed;
    {
        // Runs at each file step and copies the profiles into a folder named by the number of
        // copies so far: 0, 1, 2 and so on. The inner block ends the listening before the copies
        // are read.
        Core::FileSteps listening([&] {
            std::filesystem::copy(data.path / "profiles",
                                  killed.emplace_back(data.path / std::to_string(killed.size())),
                                  std::filesystem::copy_options::recursive);
        });
        TapReward(false, 0);
    }
    int paid = 0;
    for (auto& folder : killed) {
        Core::CommonProfile common;
        Core::BattlePassProfile passes;
        Core::ProfileFiles(folder).Load(common);
        Core::ProfileFiles(folder).Load(passes);
        // 3 owned and 2 from the reward make 5. In each copy the wallet and the pass must agree:
        // both have the reward or neither has.
        bool isPaid = common.Wallet.GetOrAdd("cancel_move") == 5;
        EXPECT_EQ(passes.PassEntries["star_pass_1"].UserInfo.IsCollected(false, 0), isPaid) << folder;
        paid += isPaid;
    }
    // Some copies must show the state after the payment and some the state before it, or the
    // moment in between was never caught.
    EXPECT_GT(paid, 0);
    EXPECT_LT(paid, static_cast<int>(killed.size()));
}

TEST_F(PassTest, ATapWhileItVanishesLeavesTheRewardThere)
{
    Tap("PassBadge");
    Play(5);
    int undos = Has("cancel_move");
    auto& panel = WaitFor("BattlePassPanel");
    // Fetched while the panel is still open, so that the card can be clicked once it is closing.
    auto& reward = World::FindComponent<Core::BattlePassScrollView>()->GetItem(0)->Product(false);
    auto& card = reward.GetNode().Find("Card")->Require<Button>();
    panel.FindDeep("Close")->Require<Button>().Click();
    // The click below only means something while the panel is hiding, so the test stops here if it
    // isn't.
    ASSERT_EQ(panel.Require<Core::BattlePassPanel>().State(), Core::PanelState::Hiding);
    card.Click();
    Play(1);
    EXPECT_EQ(Has("cancel_move"), undos);
    EXPECT_FALSE(pass.UserInfo.IsCollected(false, 0));
}

TEST_F(PassTest, ARewardThatIsTappedInTheMomentOfAPurchaseIsPaidOrStays)
{
    app.Resolve<Core::BattlePassConfig>().BattlePassPromoPopupPlacement = "{}"; // the button leads to the store
    Tap("PassBadge");
    Play(5);
    int undos = Has("cancel_move");
    auto& reward = World::FindComponent<Core::BattlePassScrollView>()->GetItem(0)->Product(false);
    World::FindComponent<Core::BattlePassPurchaseControlView>()->GetPurchaseButtonRect().Require<Button>().Click();
    // No time passes between the two clicks, so the reward is tapped while the purchase is just
    // beginning.
    reward.GetNode().Find("Card")->Require<Button>().Click();
    Play(1);
    ASSERT_TRUE(World::FindActive("StoreCard"));
    // Either outcome is fine, as long as the payment and the record of it go together.
    EXPECT_EQ(Has("cancel_move") > undos, pass.UserInfo.IsCollected(false, 0));
}

TEST_F(PassTest, ThePremiumOfferFollowsAFreeRewardOnceADay)
{
    Tap("PassBadge");
    Play(5);
    TapReward(false, 0);
    EXPECT_FALSE(World::FindActive("BattlePassPromoPanel"));
    TapReward(false, 1);
    WaitFor("BattlePassPromoPanel").FindDeep("Close")->Require<Button>().Click();
    Play(1);
    // Makes the second stage's reward free to take again on the same day. It pays again, so the 2
    // hops of the start become 4, but the promo stays away.
    pass.UserInfo.CollectedFreeTierStages.clear();
    TapReward(false, 1);
    EXPECT_FALSE(World::FindActive("BattlePassPromoPanel"));
    EXPECT_EQ(Has("hop"), 4) << "once for each tap";
}

TEST_F(PassTest, ItsLessonPromisesOnlyAGiftThatIsWaiting)
{
    struct Lesson {
        int stars;
        bool isTaken;
        const char* key;
    };
    // No star means more have to be collected, one star opens the first reward, and the same star
    // with the reward taken names it as collected.
    for (auto& [stars, isTaken, key] : {Lesson{0, false, "battle.pass.collect.more.stars"},
                                        {1, false, "battle.pass.first.reward"},
                                        {1, true, "battle.pass.reward.collected"}}) {
        app.Resolve<Core::Wallet>().Currencies.Set("stars", stars);
        // Set back for each case, because the lesson finished in the one before. The taken stage
        // is not set back, so the case that uses it has to come last.
        pass.IsTutorialFinished = false;
        if (isTaken)
            pass.UserInfo.CollectedFreeTierStages = {0};
        Tap("PassBadge");
        Play(1);
        Tap("Ok");
        Play(4);
        EXPECT_EQ(WaitFor("Tooltip").FindDeep("Text")->Require<Label>().Text, Text(key));
        // Closes the panel so that the next case can open the pass by its badge again.
        World::FindComponent<Core::BattlePassPanel>()->Hide();
        Play(1);
    }
}

TEST_F(PassTest, WhoeverIsTakenAwayWhileItCountsHasSeenIt)
{
    profile.BoughtNonConsumables.insert("star_pass_premium"); // its locks would go next
    Tap("PassBadge");
    Play(0.5);
    // Half a second is too short for the count to end. The two stages that seven stars reach must
    // be noted as viewed all the same.
    World::FindComponent<Core::BattlePassPanel>()->Hide();
    Play(4);
    EXPECT_FALSE(World::FindActive("BattlePassPanel"));
    EXPECT_EQ(pass.UserInfo.LastViewedInternalPassLevel, 2);
    Tap("PassBadge");
    Play(3);
    // With the count already noted, the second stage's premium item has to be available soon after
    // the pass is opened again.
    EXPECT_EQ(World::FindComponent<Core::BattlePassScrollView>()->GetItem(1)->Product(true).State(),
              Core::BattlePassProductItemState::Available);
}

TEST_F(PassTest, ANewPassBesideItHasATimeOfItsOwn)
{
    auto end = pass.EndDate;
    auto& spring = AddSpringPass();
    EXPECT_EQ((spring.EndDate - spring.StartDate).TotalHours(), 100);
    EXPECT_EQ(pass.EndDate, end);
    // Both passes count in stars, but each has an amount of its own. The new one starts at 0, and
    // the 7 come back when it ends.
    EXPECT_EQ(Has("stars"), 0);
    // Exactly the 100 hours of the spring pass, and well within the 336 of the first.
    Time::Advance(100 * 3600);
    Play(1);
    EXPECT_TRUE(pass.IsActive());
    EXPECT_EQ(Has("stars"), 7) << "the longer one goes on after it";
}

TEST_F(PassTest, StarsThatCameAfterItsEndOpenNothingWhateverTheClockSays)
{
    LetItComeOnce();
    constexpr double month = 30 * Day;
    // Steps are relative to the time before, so the calls stand at days -90, 0, 30 and -60. By day
    // 30 the 14 days are over, and the 20 stars set then must not open a stage when the clock goes
    // back.
    auto stageAfter = [&](double seconds) {
        Time::Advance(seconds);
        Play(1);
        return app.Resolve<Core::BattlePassService>().GetPassProgress(pass.Id).Stage;
    };
    EXPECT_EQ(stageAfter(-3 * month), 2) << "it stands then, too";
    EXPECT_EQ(stageAfter(3 * month), 2);
    EXPECT_EQ(stageAfter(month), 2);
    app.Resolve<Core::Wallet>().Currencies.Set("stars", 20);
    EXPECT_EQ(stageAfter(-3 * month), 2) << "it is over again";
}

TEST_F(PassTest, PremiumThatIsApprovedAfterTheEndGivesWhatWasReached)
{
    LetItComeOnce();
    auto gifts = [&] { return pass.GetNotCollectedItems().size(); };
    // Acts as the store does on approval. The premium product is noted in the profile before it is
    // applied; the subscription is only applied.
    auto approve = [&](Orbisk::ProductPtr product) {
        if (product->Id == "star_pass_premium")
            profile.BoughtNonConsumables.insert(product->Id);
        app.Resolve<Core::PurchaseHandler>().ApplyPurchase({.Product = product, .ResultId = "star_pass"});
        Play(1);
    };
    auto premium = std::make_shared<Orbisk::InAppProduct>("star_pass_premium", false);
    // Both free rewards are taken, so anything that waits later can only come from premium.
    pass.UserInfo.CollectedFreeTierStages = {0, 1};
    Time::Advance(14 * 24 * 3600);
    Play(1);
    EXPECT_FALSE(World::FindActive("PassBadge"));
    approve(std::make_shared<Orbisk::SubscriptionProduct>("month"));
    // Another product that is bought after the end must not open the paid stages.
    EXPECT_EQ(gifts(), 0u);
    approve(premium);
    EXPECT_EQ(gifts(), 2u);
    // The badge returns so that the two paid rewards can be collected.
    EXPECT_TRUE(World::FindActive("PassBadge"));

    pass.UserInfo.LastOpenedStageWithActivePremium = 0;
    // A new pass now holds the spot, so the old one can't be opened there. The approval has to pay
    // into the wallet and leave nothing waiting.
    AddSpringPass();
    int undos = Has("cancel_move"), hops = Has("hop");
    approve(premium);
    EXPECT_EQ(gifts(), 0u) << "nobody would find them any more";
    EXPECT_GT(Has("cancel_move") + Has("hop"), undos + hops);
}

TEST_F(PassTest, TheNextPassBeginsAnewAndALatePaymentIsForTheOneThatWasOffered)
{
    profile.BoughtNonConsumables.insert("star_pass_premium");
    int undos = Has("cancel_move");
    StartAgain(14);
    auto& passes = Get<Core::BattlePassService>();
    auto& next = *passes.GetBattlePassAt("pass_badge");
    // The id of a following pass is the first one's id with the date on which it begins behind an
    // @.
    EXPECT_EQ(next.Id, "star_pass_1@2026-01-29");
    auto& currencies = Get<Core::Wallet>().Currencies;
    EXPECT_EQ(currencies.Get("stars"), 0);
    // Rewards that were reached but not taken are paid when the next pass begins, and nothing of
    // the old pass is left waiting.
    EXPECT_GT(currencies.Get("cancel_move"), undos);
    EXPECT_EQ(passes.GetNumberOfAvailableItems("star_pass_1"), 0);
    EXPECT_TRUE(next.IsTutorialFinished);
    // Premium belongs to one pass and doesn't carry over to the next.
    EXPECT_FALSE(passes.IsPremiumActive(next.NonConsumableProductId));

    currencies.Set("stars", 7);
    AskForPremium();
    // The product's id carries the date as well, but the player reads the plain product name.
    EXPECT_EQ(WaitFor("StoreCard").FindDeep("Product")->Require<Label>().Text, Text("product.star_pass_premium"));
    Tap("Later");
    // 28 days are two lengths of a pass. The late approval must go to the pass in which it was
    // asked for, whose two paid stages are collected, and not to the running one.
    StartAgain(28); // a whole pass was missed
    auto& later = Get<Core::BattlePassService>();
    EXPECT_TRUE(later.IsPremiumActive("star_pass_premium@2026-01-29"));
    EXPECT_EQ(later.GetBattlePassInfo("star_pass_1@2026-01-29")->UserInfo.CollectedPaidTierStages.size(), 2u);
    EXPECT_FALSE(later.IsPremiumActive(later.GetBattlePassAt("pass_badge")->NonConsumableProductId));
}

TEST_F(PassTest, PremiumThatComesTooLateToOpenAnythingIsForTheNextPassInWhichSomethingIsReached)
{
    // Asks the service each time, because a restart replaces both the service and the passes.
    auto present = [] { return Get<Core::BattlePassService>().GetBattlePassAt("pass_badge"); };
    auto hasPremium = [&] { return Get<Core::BattlePassService>().IsPremiumActive(present()->NonConsumableProductId); };
    auto reachTwoStages = [&] {
        Get<Core::Wallet>().Currencies.Set("stars", 7);
        // Seven stars open two stages: 2 rewards without premium, 4 with it.
        return present()->GetNotCollectedItems().size();
    };
    // With no star and no opened stage the first pass has nothing that its premium could open, so
    // the premium moves on. It moves once more, as nothing is reached in the second pass either.
    app.Resolve<Core::Wallet>().Currencies.Set("stars", 0);
    pass.UserInfo.LastOpenedStage = 0;
    AskForPremium();
    Tap("Later");
    StartAgain(14);
    EXPECT_TRUE(hasPremium());
    StartAgain(14);
    EXPECT_TRUE(hasPremium()) << "nothing was reached";
    EXPECT_EQ(reachTwoStages(), 4u);
    // Its own was paid as well: the store's card was still open.
    auto own = std::make_shared<Orbisk::InAppProduct>(present()->NonConsumableProductId, false);
    Get<Core::CommonProfile>().BoughtNonConsumables.insert(own->Id);
    // The third pass now has two payments, the one that moved on and its own. One is left for the
    // fourth pass, and the fifth has none, which shows as 2 rewards in place of 4.
    Get<Core::PurchaseHandler>().ApplyPurchase({.Product = own, .ResultId = present()->OfferName});
    StartAgain(14);
    EXPECT_TRUE(hasPremium());
    EXPECT_EQ(reachTwoStages(), 4u);
    StartAgain(14);
    EXPECT_FALSE(hasPremium());
    EXPECT_EQ(reachTwoStages(), 2u);
}

TEST_F(PassTest, KilledWhileTheNextOneBeginsTheGamePaysWhatWaitedOnce)
{
    Play(1);
    int undos = Has("cancel_move"), hops = Has("hop");
    Time::Advance(14 * Day);
    std::vector<std::filesystem::path> killed;
    {
        Core::FileSteps listening([&] {
            std::filesystem::copy(data.path / "profiles",
                                  killed.emplace_back(data.path / std::to_string(killed.size())),
                                  std::filesystem::copy_options::recursive);
        });
        // The new pass begins within this second, with each file step copied.
        Play(1);
    }
    int begun = 0;
    for (auto& folder : killed) {
        Core::CommonProfile common;
        Core::BattlePassProfile passes;
        Core::ProfileFiles(folder).Load(common);
        Core::ProfileFiles(folder).Load(passes);
        // The entry of the new pass marks the change. All else has to turn with it in the same
        // copy: two waiting rewards become none, 7 stars become 0, and the wallet gains 2
        // cancel_move and 1 hop.
        bool hasBegun = passes.PassEntries.contains("star_pass_1@2026-01-29");
        EXPECT_EQ(passes.PassEntries["star_pass_1"].GetNotCollectedItems().size(), hasBegun ? 0u : 2u) << folder;
        EXPECT_EQ(common.Wallet.GetOrAdd("stars"), hasBegun ? 0 : 7) << folder;
        EXPECT_EQ(common.Wallet.GetOrAdd("cancel_move"), undos + 2 * hasBegun) << folder;
        EXPECT_EQ(common.Wallet.GetOrAdd("hop"), hops + hasBegun) << folder;
        begun += hasBegun;
    }
    EXPECT_GT(begun, 0);
    EXPECT_LT(begun, static_cast<int>(killed.size()));
}

// What the clock does meanwhile is no reason to lose a star, or to get a reward twice.
TEST_F(PassTest, EachPassKeepsItsStarsWhereverTheClockGoes)
{
    auto& passes = app.Resolve<Core::BattlePassService>();
    int undos = Has("cancel_move"), hops = Has("hop");
    // The stars expected for each pass, by id. A pass seen for the first time has no entry and
    // reads as 0, which is what a new pass must start with.
    std::map<std::string, int> stars{{"star_pass_1", 7}};
    double day = 0;
    // These are days from the start, not steps. The exchange gives the day before, so going from
    // 14 to 13.9 moves the clock back by 0.1 of a day.
    for (double next : {14., 13.9, 14.1, 28., 0.1, -1., -400., 27.9, 400., 13.9, 28.}) {
        Time::Advance((next - std::exchange(day, next)) * Day);
        Play(1);
        auto& present = *passes.GetBattlePassAt("pass_badge");
        EXPECT_TRUE(present.IsActive());
        EXPECT_EQ(Has("stars"), stars[present.Id]) << "day " << next;
        // Sets the expectation and the wallet in one go, so that a later visit to the same pass
        // must find 7 again.
        app.Resolve<Core::Wallet>().Currencies.Set("stars", stars[present.Id] = 7);
    }
    // The days fall into six passes: days 14, 14.1 and 27.9 share one, both visits to 28 another,
    // and 0.1 and 13.9 lie in the first. Days -1, -400 and 400 each have their own.
    EXPECT_EQ(stars.size(), 6u);
    constexpr int paid = 5; // that of day 400 comes again
    // Five passes pay once each, 2 cancel_move and 1 hop, however often the clock returned to
    // them.
    EXPECT_EQ(Has("cancel_move"), undos + 2 * paid);
    EXPECT_EQ(Has("hop"), hops + paid);
}

TEST_F(PassTest, APaymentThatComesWithTheRightTimeLeavesTheRunningPassAlone)
{
    auto& passes = app.Resolve<Core::BattlePassService>();
    Time::Advance(14 * Day);
    Play(1);
    app.Resolve<Core::Wallet>().Currencies.Set("stars", 7);
    // The second pass, running since day 14. Its waiting rewards and its stars must be the same at
    // the end.
    auto id = passes.GetBattlePassAt("pass_badge")->Id;
    int waiting = passes.GetNumberOfAvailableItems(id);
    EXPECT_GT(waiting, 0);
    Time::Advance(-14 * Day);
    Play(1);
    // No time is played between this jump and the purchase, so the payment for the first pass
    // arrives before the game has looked at the new time.
    Time::Advance(14 * Day);
    profile.BoughtNonConsumables.insert("star_pass_premium");
    app.Resolve<Core::PurchaseHandler>().ApplyPurchase(
        {.Product = std::make_shared<Orbisk::InAppProduct>("star_pass_premium", false), .ResultId = "star_pass"});
    Play(1);
    EXPECT_EQ(passes.GetNumberOfAvailableItems(id), waiting);
    EXPECT_EQ(Has("stars"), 7);
}

TEST_F(PassTest, OldOnesGoAndNeverPayAgain)
{
    auto size = [this] { return std::filesystem::file_size(data.path / "profiles/BattlePass.json"); };
    Play(1);
    // The size of the file with a single pass in it, as a measure for the growth below.
    auto one = size();
    for (int round = 1; round <= 6; ++round) {
        StartAgain(14);
        Get<Core::Wallet>().Currencies.Set("stars", 7);
    }
    StartAgain(0);
    EXPECT_EQ(Get<Core::Wallet>().Currencies.Get("stars"), 7);
    // Seven passes have been there by now. Fewer than five times the size shows that old entries
    // are dropped.
    EXPECT_LT(size(), 5 * one);
    auto& passes = Get<Core::BattlePassService>();
    EXPECT_FALSE(passes.GetBattlePassInfo("star_pass_1"));
    // The present pass is the one of day 84. This one began on day 56, two before it, and is still
    // kept, while the first is gone.
    EXPECT_TRUE(passes.GetBattlePassInfo("star_pass_1@2026-03-12"));

    // Back on day 0 the first pass would run again. Its entry is gone, but it must not come back
    // as a new one.
    StartAgain(-6 * 14);
    EXPECT_FALSE(World::FindActive("PassBadge")) << "it was had";
    // Day 56 again, in the pass that was kept, with the seven stars set for it in the fourth
    // round.
    StartAgain(4 * 14);
    EXPECT_EQ(Get<Core::Wallet>().Currencies.Get("stars"), 7) << "the clock may have been wrong until now";
}

TEST_F(PassTest, AnOldOneStaysUntilItsPremiumIsDecided)
{
    AskForPremium();
    Tap("Later");
    Play(1);
    auto account = Utilities::SafeFile::Read(data.path / "StoreAccount.json").value();
    // Finds the first date behind ApprovedAt. The assertion comes before the replace, which throws
    // for a position beyond the end of the text.
    auto approval = account.find("2026", account.find("ApprovedAt"));
    ASSERT_NE(approval, std::string::npos);
    data.Write("StoreAccount.json", account.replace(approval, 4, "2027"));
    // 70 days go by, and the first pass has to be kept all the while because its purchase is still
    // undecided.
    for (int round = 1; round <= 5; ++round)
        StartAgain(14);
    int undos = Get<Core::Wallet>().Currencies.Get("cancel_move"), hops = Get<Core::Wallet>().Currencies.Get("hop");
    Play(35);
    EXPECT_TRUE(Get<Core::CommonProfile>().BoughtNonConsumables.contains("star_pass_premium"));
    // Once the purchase is decided, the first pass pays its rewards into the wallet. After that
    // its entry may go, as the last check shows.
    EXPECT_GT(Get<Core::Wallet>().Currencies.Get("cancel_move") + Get<Core::Wallet>().Currencies.Get("hop"),
              undos + hops);
    StartAgain(0);
    EXPECT_FALSE(Get<Core::BattlePassService>().GetBattlePassInfo("star_pass_1"));
}

// Older versions had a single one.
TEST_F(PassTest, WhateverAPlayerHadOfTheOnlyPassIsKeptOrPaidWhenPassesComeAgain)
{
    struct Only {
        double age; // in days
        bool isPaid, isTaken;
        std::string present = "star_pass_1";
    };
    // The ages lie on both sides of the 14 days: at 13.9 the pass still runs, at 14 the next has
    // begun. In 300 days 21 whole passes fit, which are 294 days, and the pass that begins then is
    // the one of 2026-11-05.
    for (auto& [age, isPaid, isTaken, present] : std::vector<Only>{{5, false, false},
                                                                   {13.9, true, true},
                                                                   {14, false, false, "star_pass_1@2026-01-29"},
                                                                   {20, true, false, "star_pass_1@2026-01-29"},
                                                                   {20, true, true, "star_pass_1@2026-01-29"},
                                                                   {300, true, false, "star_pass_1@2026-11-05"}}) {
        SCOPED_TRACE(fmt::format("{} {} {}", age, isPaid, isTaken));
        Quit();
        // Each case is a new player. The terms have to be agreed to again, because that went with
        // the deleted files.
        for (auto file : {"profiles", "Preferences.json", "StoreAccount.json"})
            std::filesystem::remove_all(data.path / file);
        data.AgreeToTerms();
        Launch();
        OpenMenu();
        // This and the service below are pointers, so that they can be fetched anew after a
        // restart; the service is.
        auto bought = &Get<Core::CommonProfile>().BoughtNonConsumables;
        if (isPaid)
            bought->insert("star_pass_premium");
        Get<Core::Wallet>().Currencies.Set("stars", 7);
        auto passes = &Get<Core::BattlePassService>();
        auto& user = passes->GetBattlePassInfo("star_pass_1")->UserInfo;
        if (isTaken)
            user.CollectedFreeTierStages = user.CollectedPaidTierStages = {0, 1};
        // What waits before the restart, summed up for each item. With premium it holds the paid
        // rewards as well.
        auto waiting = passes->GetAvailableItemsMerged("star_pass_1");
        EXPECT_EQ(waiting.empty(), isTaken);
        std::map<std::string, int> had;
        for (auto& [item, count] : waiting)
            had[item] = Get<Core::Wallet>().Currencies.Get(item);

        StartAgain(age);
        passes = &Get<Core::BattlePassService>();
        auto& pass = *passes->GetBattlePassAt("pass_badge");
        bool goesOn = age < 14;
        EXPECT_EQ(pass.Id, present);
        EXPECT_EQ(Get<Core::Wallet>().Currencies.Get("stars"), goesOn ? 7 : 0);
        EXPECT_EQ(passes->IsPremiumActive(pass.NonConsumableProductId), isPaid && goesOn);
        EXPECT_EQ(passes->GetAvailableItemsMerged("star_pass_1").empty(), isTaken || !goesOn);
        // A pass that ended must have paid exactly these amounts; one that goes on must have paid
        // nothing yet.
        for (auto& [item, count] : waiting)
            EXPECT_EQ(Get<Core::Wallet>().Currencies.Get(item), had[item] + (goesOn ? 0 : count)) << item;
        // The next case has to start on day 0 again.
        Time::Advance(-age * Day);
    }
}

TEST_F(GameTest, TheStarsOutliveADamagedFileOfThePass)
{
    OpenMenu();
    Get<Core::Wallet>().Currencies.Set("stars", 7);
    Play(0.5);
    Quit();
    // Cut off in the middle, so the file can't be parsed at all. The stars are kept in the wallet
    // of the common profile, and with them the two stages are reached again.
    data.Write("profiles/BattlePass.json", R"({"PassEntries": {"star_pass_1")");
    Launch();
    WaitForBoard();
    EXPECT_EQ(Get<Core::BattlePassService>().GetNumberOfAvailableItems("star_pass_1"), 2);
    // Takes the errors away and checks that the damage was reported.
    EXPECT_FALSE(std::exchange(errors, {}).empty());
}

TEST_F(PassTest, ABrokenPassClosesAgain)
{
    Orbisk::CampaignCheck::Game = {}; // as from a server that doesn't know the game
    // Has no stages and only one of the two bonus products that a pass needs, yet uses the id of
    // the running pass.
    Offer(R"({ "name": "star_pass", "spot": "pass_badge", "type": "mixed", "screen": { "type": "Custom",
        "screenId": "default_battle_pass", "attributes": { "id": "star_pass_1", "stages": {} } },
        "products": [ { "productId": "free", "productType": "Bonus" } ] })");
    Play(0.5);
    Tap("PassBadge");
    Play(1);
    EXPECT_FALSE(World::FindActive("BattlePassPanel"));
    EXPECT_THAT(errors, testing::Contains(HasSubstr("two bonus products")));
    errors.clear();
    Tap("Play"); // nothing holds the touches
    WaitForBoard();
    // The broken offer must not overwrite the stages that the pass already had.
    EXPECT_EQ(pass.Stages.size(), 12u);
}

} // namespace Corvanne::Pimbrel
