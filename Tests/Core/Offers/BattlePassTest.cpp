/*
 * Feeds campaign files to the SDK and follows how the battle pass service turns them into passes,
 * stages and rewards. Stars live in the wallet, and the service turns them into progress and puts
 * them aside for a pass that gives way to another. A test writes a file, starts the service, sets
 * the stars and then asks for progress or for the rewards that wait to be collected. Moving the
 * clock changes which pass is active, so the order of these steps decides the result.
 */
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Preferences.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"

#include <atomic>

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::HasSubstr;

// Passes whose campaigns somebody writes, and a purse with stars.
struct BattlePassTest : PanelsTest {
    // Has to be initialised before the wallet, which is resolved and not bound here: it must be in
    // the container already.
    CampaignClient campaigns{*this};
    Wallet& wallet = container->Resolve<Wallet>();
    BattlePassConfig& config = container->Bind<BattlePassConfig>();
    BattlePassProfile& passes = container->Bind<BattlePassProfile>();
    BattlePassService& service = container->Bind<BattlePassService>();

    BattlePassTest()
    {
        Preferences::Open(data.path / "Preferences.json"); // they know when an offer was first seen
        container->Bind<StringTableLocalizer>();
        auto& currencies = container->Resolve<CommonConfig>().Currencies;
        currencies.emplace_back().Name = "stars";
        currencies.emplace_back().Name = "hop";
        container->Build();
    }
    // The service is disposed of before the members and the container it works with go away.
    ~BattlePassTest() override { service.Dispose(); }

    // One reward for each track and stage; "free" and "paid" take the place of the lists.
    static std::string Pass(const std::string& id, const std::string& stages, const std::string& free = Rewards("hop"),
                            const std::string& paid = Rewards("coins"))
    {
        // Doubled braces come out as single ones. The id serves as name, spot and offer, so
        // several passes can stand side by side. The stages go in as raw JSON, which lets a test
        // pass something that isn't an object.
        return fmt::format(R"({{ "campaigns": [ {{ "name": "{0}", "spot": "{0}_badge", "type": "mixed", "screen": {{
                "type": "Custom", "screenId": "default_battle_pass", "attributes": {{
                    "id": "{0}", "currency": "stars", "product_id": "premium", "stages": {1} }} }},
            "products": [ {{ "productId": "free", "productType": "Bonus", "productContext": {{ "items": [ {2} ] }} }},
                          {{ "productId": "paid", "productType": "Bonus", "productContext": {{ "items": [ {3} ] }} }},
                          {{ "productId": "premium", "productType": "NonConsumable" }} ]
            }} ], "offers": [ {{ "name": "{0}", "spot": "{0}_badge", "hours": 24 }} ] }})",
                           id, stages, free, paid);
    }
    // "spring", and "summer" so many hours later.
    static std::string Two(int hours)
    {
        auto both = Utilities::Json::parse(Pass("spring", R"({ "stage_1": 2, "stage_2": 9 })"));
        auto next = Utilities::Json::parse(Pass("summer", R"({ "stage_1": 1 })"));
        // The delay is counted in hours and makes the second pass start while the first is known
        // already.
        next["offers"][0]["startsAfterHours"] = hours;
        for (auto part : {"campaigns", "offers"})
            both[part].push_back(next[part][0]);
        return both.dump();
    }
    static std::string Rewards(const std::string& item)
    {
        std::string list;
        // The count equals the stage, so "hop 2" in a result can only be the reward of stage 2.
        // There are always five, even if the pass has fewer stages.
        for (int stage = 1; stage <= 5; ++stage)
            list += fmt::format(R"({}{{ "bonus": "{}", "count": {}, "stage": {} }})", stage > 1 ? "," : "", item, stage,
                                stage);
        return list;
    }
    void Write(const std::string& file)
    {
        data.Write("Campaigns.json", file);
        // Atomic, because the callback sets it while the test's thread reads it. It is declared
        // before the subscription and so outlives it.
        std::atomic_bool isRead = false; // on the SDK's own thread
        auto reading = Orbisk::OrbiskManager::OnConfigLoaded().Subscribe([&] { isRead = true; });
        // The SDK is initialised once; after that a new file is fetched by a sync.
        if (Orbisk::OrbiskManager::Initialized())
            Orbisk::OrbiskManager::Sync();
        else
            Orbisk::OrbiskManager::Initialize({.AppNameGP = "game", .ConfigPathGP = "none.json"});
        PlayFrames(10);
        EXPECT_TRUE(isRead);
    }
    void Start(const std::string& file)
    {
        // The file is read before the service loads, so the campaigns are already there when it
        // looks for them.
        Write(file);
        Detach(service.LoadAsync({}));
    }
    // Until the pass that stands then is the only one.
    void SetClock(double hours, const std::string& id)
    {
        // Negative hours turn the clock back. The frames afterwards give the service time to
        // notice and to exchange the passes.
        Time::Advance(hours * 3600);
        auto isThere = [&] {
            auto active = service.GetActiveBattlePasses();
            // The size is checked first, so an empty list is never indexed.
            return active.size() == 1 && active[0].first == id;
        };
        PlayFrames(10);
        EXPECT_TRUE(isThere()) << id;
    }
    // Sets the total and adds nothing, so tests pass the sum of all stars earned.
    void Have(int stars) { wallet.Currencies.Set("stars", stars); }
    std::vector<std::string> Available(const std::string& id)
    {
        std::vector<std::string> items;
        // A reward with several payouts gives several entries, in the order in which the service
        // returns them.
        for (auto& reward : service.GetAvailableItems(id))
            for (auto& item : reward.Payouts)
                items.push_back(fmt::format("{} {}", item.Type, item.Quantity));
        return items;
    }
};

TEST_F(BattlePassTest, StarsFillOneStageAfterTheOther)
{
    Start(Pass("spring", R"({ "stage_1": 10, "stage_2": 10, "stage_3": 10 })"));
    using Progress = BattlePassService::PassProgress;
    int saves = 0; // the pass is written together with the stars
    auto saving = passes.OnSaveRequested().Subscribe([&](auto&&...) { ++saves; });
    // The first number is what is left over, the second how many stages are full: 25 stars fill
    // two stages of 10 and leave 5. With 45 all three are full, and the surplus isn't shown.
    for (auto& [stars, progress] :
         std::map<int, Progress>{{0, {0, 0}}, {9, {9, 0}}, {10, {0, 1}}, {25, {5, 2}}, {30, {0, 3}}, {45, {0, 3}}}) {
        saves = 0;
        Have(stars);
        EXPECT_EQ(service.GetPassProgress("spring"), progress) << stars;
        // The purse starts at 0, so setting 0 is no change and nothing is saved.
        EXPECT_EQ(saves > 0, stars > 0) << stars;
    }
    EXPECT_EQ(service.GetPassProgress("unknown"), Progress());
}

TEST_F(BattlePassTest, WhatPremiumOpenedStaysOpen)
{
    Start(Pass("spring", R"({ "stage_1": 1, "stage_2": 1, "stage_3": 1 })"));
    Have(1);
    EXPECT_THAT(Available("spring"), ElementsAre("hop 1"));
    profile.BoughtNonConsumables = {"premium"};
    // The purchase is written straight into the profile, so the service has to be told to look
    // again.
    service.RecordActiveBattlePassProgress();
    EXPECT_THAT(Available("spring"), ElementsAre("hop 1", "coins 1"));
    profile.BoughtNonConsumables.clear();
    Have(2);
    // Collected stages are counted from 0, so this takes away "hop 1". "coins 1" stays although
    // premium is gone, but "coins 2" is missing because stage 2 was reached without it.
    service.GetBattlePassInfo("spring")->UserInfo.CollectedFreeTierStages = {0};
    EXPECT_THAT(Available("spring"), ElementsAre("coins 1", "hop 2"));

    profile.SubscriptionStatus = Orbisk::SubscriptionStatus::Trial; // any subscription will do
    Have(3);
    // The subscription opens the paid track for all three stages: coins 1 + 2 + 3 = 6. Of the hops
    // the first is collected, which leaves 2 + 3 = 5.
    EXPECT_THAT(service.GetAvailableItemsMerged("spring"), ElementsAre(std::pair("coins", 6.f), std::pair("hop", 5.f)));
}

TEST_F(BattlePassTest, ANewPassEndsTheOneBeforeUnlessItIsBroken)
{
    Start(Pass("spring", R"({ "stage_1": 2 })"));
    Have(3);
    // A refused campaign must leave no pass behind, keep spring active and take no stars. The
    // errors are cleared so that the next case has to bring its own.
    auto refuse = [&](const std::string& id, const std::string& broken, const std::string& why) {
        Write(broken);
        EXPECT_THAT(errors, Contains(HasSubstr(why)));
        errors.clear();
        EXPECT_FALSE(service.GetBattlePassInfo(id));
        EXPECT_TRUE(service.GetBattlePassInfo("spring")->IsActive());
        EXPECT_EQ(wallet.Currencies.Get("stars"), 3);
    };
    std::string costs = R"({ "stage_1": 2 })", late = R"({ "bonus": "hop", "count": 1, "stage": 2 })";
    // The only paid reward belongs to stage 2, so stage 1 has none.
    refuse("unpaid", Pass("unpaid", costs, Rewards("hop"), late),
           "There should be only one item for stage=1 but get 0");
    refuse("empty", Pass("empty", "{}"), "Required correct argument stages");
    refuse("listed", Pass("listed", "[ 2 ]"), "Required correct argument stages");
    auto unsold = Pass("unsold", costs);
    // The 13 is the length of "NonConsumable". With premium turned into a bonus, nothing in the
    // pass can be bought.
    refuse("unsold", unsold.replace(unsold.find("NonConsumable"), 13, "Bonus"), "requires one purchasable product");

    // A valid pass ends spring: the stars go back to 0, and the reward of the filled stage goes
    // straight to the wallet instead of waiting to be collected.
    Write(Pass("summer", R"({ "stage_1": 2 })"));
    EXPECT_EQ(wallet.Currencies.Get("stars"), 0);
    EXPECT_THAT(service.GetNotActiveBattlePasses(), ElementsAre("spring"));
    EXPECT_THAT(Available("spring"), testing::IsEmpty());
    EXPECT_EQ(wallet.Currencies.Get("hop"), 1) << "it was earned";

    config.BattlePassAllowMultiple = true;
    Write(Pass("autumn", R"({ "stage_1": 2 })"));
    EXPECT_EQ(service.GetActiveBattlePasses().size(), 2u);
    // With several passes allowed, summer and autumn run together until one reaches its end; an
    // end of now already counts as over.
    service.GetBattlePassInfo("summer")->EndDate = Time::UtcNow();
    EXPECT_EQ(service.GetActiveBattlePasses().size(), 1u);
}

TEST_F(BattlePassTest, APassThatShowsTooEarlyTakesNoStars)
{
    Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 5));
    Start(Two(100));
    Have(3);
    // Each pass gets back its own stars. In the second round summer finds the 1 it had before and
    // spring 3 + 1 = 4, so an exchange in either direction must not mix them.
    for (int times = 0; times < 2; ++times) {
        SetClock(101, "summer");
        EXPECT_EQ(wallet.Currencies.Get("stars"), times);
        Have(times + 1);
        SetClock(-101, "spring");
        EXPECT_EQ(wallet.Currencies.Get("stars"), 3 + times);
        Have(4 + times);
    }
    EXPECT_EQ(wallet.Currencies.Get("hop"), 1) << "each reward once";
    // Stages of 2 and 9 are both full with 11 stars. Only "hop 2" waits, because the first reward
    // was paid out when spring gave way.
    Have(11);
    EXPECT_THAT(Available("spring"), ElementsAre("hop 2"));
    SetClock(101, "summer");
    EXPECT_EQ(wallet.Currencies.Get("hop"), 1 + 2);
    // Summer's own reward is still waiting: turning the clock back to spring did not pay it out.
    EXPECT_THAT(Available("summer"), ElementsAre("hop 1"));
}

// The clock is set to a day between the two: else a killed game would give one the other's stars.
TEST_F(BattlePassTest, APassThatGivesWayIsSavedWithTheStars)
{
    Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 5));
    Start(Two(100));
    Have(3);
    SetClock(101, "summer");
    Have(1);
    int saves = 0;
    // Subscribed after the stars were set, so that just the exchange of passes is counted.
    auto saving = passes.OnSaveRequested().Subscribe([&](auto&&...) { ++saves; });
    // From 101 hours back to 51, which is before the start of summer at 100. Spring returns with
    // its 3 stars.
    Time::Advance(-50 * 3600);
    PlayFrames(10);
    EXPECT_EQ(wallet.Currencies.Get("stars"), 3);
    EXPECT_GT(saves, 0);
}

TEST_F(BattlePassTest, StagesThatWereReachedNeverChange)
{
    Start(Pass("spring", R"({ "stage_1": 1, "stage_2": 2, "stage_3": 3 })"));
    Have(1);
    auto& pass = *service.GetBattlePassInfo("spring");
    auto update = [&](const Utilities::BoxedMap& costs, const std::string& reward) {
        Orbisk::ProductDef::Payouts payouts;
        // Each stage from 1 to 4 gets the new reward, and the same product serves both tracks.
        for (int stage = 1; stage <= 4; ++stage)
            payouts.push_back({reward, 1, {{"stage", stage}}});
        auto product = std::make_shared<Orbisk::BonusProduct>("bonus", nullptr, Utilities::BoxedMap(), payouts);
        service.UpdateBattlePassStages({{"stages", costs}}, {product, product}, true, pass);
    };
    // One star has filled stage 1, so stage 2 is being filled. Both keep cost and reward, while
    // stage 3 keeps just its cost of 3 and takes the new reward. Stage 4 is added with 9, and
    // "other" is ignored.
    update({{"stage_1", 9}, {"stage_2", 9}, {"stage_4", 9}, {"other", 9}}, "revive");
    EXPECT_THAT(pass.StageCosts(), ElementsAre(1, 2, 3, 9)) << "the third has no new cost";
    EXPECT_THAT(errors, ElementsAre(HasSubstr("stage_3 is not available. Using latest value = 3")));
    errors.clear();
    EXPECT_EQ(pass.Stages[1].FreeProduct.Payouts[0].Type, "hop");
    EXPECT_EQ(pass.Stages[2].FreeProduct.Payouts[0].Type, "revive");

    // Missing stages throw before anything is changed, so the four stages stay.
    EXPECT_THROW(service.UpdateBattlePassStages({}, {}, true, pass), std::invalid_argument);
    EXPECT_EQ(pass.Stages.size(), 4u);
}

TEST_F(BattlePassTest, AStageMayGiveSeveralThings)
{
    Start(Pass("spring", R"({ "stage_1": 1, "stage_2": 1 })",
               R"({ "bonus": "chest", "count": 1, "stage": 1,
                    "items": [ { "bonus": "coins", "count": 50 }, { "bonus": "hop", "count": 1 }, "no item" ] },
                  { "bonus": "chest", "count": 1, "stage": 2, "items": [ { "bonus": "hop", "count": 2 } ] })"));
    auto& stages = service.GetBattlePassInfo("spring")->Stages;
    // Entries that aren't objects, like "no item", are skipped, which leaves two payouts. With
    // more than one the name of the chest is kept as the type.
    EXPECT_EQ(stages[0].FreeProduct.Type, "chest");
    EXPECT_EQ(stages[0].FreeProduct.Payouts.size(), 2u);
    EXPECT_EQ(stages[1].FreeProduct.Type, "") << "a single thing speaks for itself";
    Have(2);
    // What counts is the content, not the chest: both stages are listed by their payouts, and the
    // paid track stays out without premium.
    EXPECT_THAT(Available("spring"), ElementsAre("coins 50", "hop 1", "hop 2"));
}

} // namespace Corvanne::Core
