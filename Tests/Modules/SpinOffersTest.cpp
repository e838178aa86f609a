/*
 * Tests offers in which the player turns a wheel and each spin is one step of a list in the
 * campaign. The first tests check the turn, the run of lights and the taken rewards by themselves;
 * the others write a campaign, open the menu and tap as a player would. Progress lives in the
 * profile's BundleInfo: CurrentStep counts the spins that are done, and PaidSteps holds payments
 * that have yet to become spins. Many tests quit and launch again to see what survives, so
 * whatever they change in the record by hand has to be saved first.
 */
#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffersContainer.hpp"
#include "Core/Offers/SpinOffers/DiscoPartyPresenter.hpp"
#include "Core/Offers/SpinOffers/SpinOfferProcessors.hpp"
#include "Core/Offers/SpinOffers/WheelTurn.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(WheelTurn, EndsAtTheSectorFromWhereverItStands)
{
    // The starts 90 and -630 are the same place on the wheel, two turns apart, and both have to
    // lead to sector 5.
    for (auto [from, sector] : std::initializer_list<std::pair<float, int>>{{0, 2}, {90, 5}, {-630, 5}, {225, 0}}) {
        Core::WheelTurn turn{.Angle = 45.f * static_cast<float>(sector), .FullTurns = 1};
        // The way is relative to the start. From 0 to sector 2 at 90 degrees, -630 and -990 would
        // both pass: they end at the sector and lie within the limits below.
        float way = turn.Way(from), end = from + way - turn.Angle;
        // The remainder is the distance to the nearest whole turn, so an end at 359.99 counts as
        // -0.01. With fmod it would count as 359.99 and fail.
        EXPECT_NEAR(std::remainder(end, 360.f), 0, 0.01f) << from;
        EXPECT_THAT(way, testing::AllOf(testing::Le(-360), testing::Ge(-1080))) << from;
    }
}

TEST(DiscoParty, TheLightSkipsWhatIsTakenAndStopsAtTheReward)
{
    using Core::DiscoPartyPresenter;
    // Bit 2 is the reward itself, which the light may touch although it is marked. One round
    // passes all four places, then the light goes on to 2.
    EXPECT_THAT(DiscoPartyPresenter::MakeRun(4, 0b0100, 2, 1), ElementsAre(0, 1, 2, 3, 0, 1, 2));
    // Places 1 and 2 are skipped, so a round is only 0 and 3 before the stop at 0.
    EXPECT_THAT(DiscoPartyPresenter::MakeRun(4, 0b0111, 0, 1), ElementsAre(0, 3, 0));
    // With all the others taken, each of the two rounds is a single 3, and the stop adds the
    // third.
    EXPECT_THAT(DiscoPartyPresenter::MakeRun(4, 0b1111, 3, 2), ElementsAre(3, 3, 3));
}

TEST(LuckyWheel, EveryDesignBeginsWithNothingTaken)
{
    std::vector<Core::SpinStep> steps{{"wooden"}, {"wooden"}, {"golden"}, {"wooden"}, {"wooden"}};
    Core::BundleDataModel record;
    record.Progress = 0b101;
    std::vector<int> taken;
    // CurrentStep is the index of the step to come. At 1 it has the design of the step before it
    // and the mask stays; at 2 and 3 the design changes and the mask counts as 0. The value 5 lies
    // behind the last step and keeps the mask.
    for (record.CurrentStep = 1; record.CurrentStep <= std::ssize(steps); ++record.CurrentStep)
        taken.push_back(Core::SpinOfferProcessor::TakenRewards(record, steps));
    EXPECT_THAT(taken, ElementsAre(0b101, 0, 0, 0b101, 0b101));
}

// The menu with a wheel of two free spins and one for a film.
struct SpinOffersTest : GameTest {
    // Both indices count from 1: the first step takes product 1 and its third reward, six revives.
    // The last one takes product 2, the film.
    static constexpr auto Steps = R"([ { "wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 3 },
        { "wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 1 },
        { "wheel_design_id": "golden", "product_index": 2, "bonus_reward_index": 2 } ])";

    SpinOffersTest()
    {
        // The campaign must be on the disk before the menu opens, as the menu shows its badge.
        Write(Steps);
        OpenMenu();
    }
    // The kind belongs to the first product only: "Bonus" makes its spins free, "Consumable" sends
    // them through the store.
    void Write(const std::string& steps, const char* kind = "Bonus") const
    {
        // This text goes in as an argument, so its braces stay single, while those of the format
        // string are doubled. Both products get the same three rewards.
        auto items = R"("productContext": { "items": [ { "bonus": "cancel_move", "count": 1 },
            { "bonus": "hop", "count": 1 }, { "bonus": "revive", "count": 6 } ] })";
        data.Write("Campaigns.json",
                   fmt::format(R"({{ "campaigns": [ {{ "name": "turn", "spot": "wheel_badge", "type": "mixed",
            "screen": {{ "type": "Bundle", "portraitUrl": "wheel-offer.json",
                         "attributes": {{ "screen_id": "wheel_offer_bundle", "wheel_spin_list": {} }} }},
            "products": [ {{ "productId": "hops", "productType": "{}", {} }},
                          {{ "productId": "film", "productType": "Rewarded", "count": 1, {} }} ] }} ],
            "offers": [ {{ "name": "turn", "spot": "wheel_badge", "badgeCreative": {{ "hasTimer": true }} }} ] }})",
                               steps, kind, items, items));
    }
    static Core::CommonProfile& Profile() { return Get<Core::CommonProfile>(); }
    // It throws while there is no record, which is so until the wheel is first opened and again
    // once the offer is over.
    static Core::BundleDataModel& Record() { return Profile().BundleInfo.at("turn"); }
    // As for what was paid before this run.
    static void GiveSpin(const char* offer)
    {
        // This goes past the store's card and hands over the payment directly. The ResultId tells
        // which offer was paid for, and only "turn" moves this wheel on.
        Orbisk::ProductDef::Payouts revives{{"revive", 6}};
        Get<Core::PurchaseHandler>().ApplyPurchase(
            {.Product = std::make_shared<Orbisk::BonusProduct>("hops", nullptr, Utilities::BoxedMap(), revives),
             .ResultId = offer});
        Play(0.2);
    }
    static std::vector<std::string> Taken()
    {
        std::vector<std::string> names;
        // It reads the marks that the player sees, not the mask in the record, so it also shows
        // when a mark appears.
        for (auto mark : World::FindActive("Root")->GetAllInChildren<Core::RewardViewComponent>())
            if (mark->GetNode().Find("Taken")->IsActive())
                names.push_back(mark->GetNode().Name);
        return names;
    }
};

TEST_F(SpinOffersTest, WhoeverTapsOnToAcceptAPrizeStartsNoFilm)
{
    Tap("OfferBadge");
    // The place is found once and kept. Touches go to whatever lies there at the time, be it the
    // button or a prize above it, which a direct Click would pass by.
    auto place = Walkthrough::MiddleOf(WaitFor("Spin"));
    auto touch = [&] {
        EventSystem::Touch(TouchKind::Down, 0, place);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, place);
        Play(0.7);
    };
    // Forty taps of 0.7 seconds last about 28 seconds, enough for both free spins and their
    // prizes. The third spin would start a film, so it must not answer to taps that follow so
    // closely.
    for (int taps = 0; taps < 40; ++taps)
        touch();
    EXPECT_EQ(Record().CurrentStep, 2) << "free spins answer at once";
    EXPECT_EQ(World::FindActive("TestAdvertisement"), nullptr);
    // After a pause the same tap is meant for the button, and the film starts.
    Play(1);
    touch();
    WaitFor("TestAdvertisement");
}

TEST_F(SpinOffersTest, ASpinWinsItsSectorOnceAndIsRemembered)
{
    // Known amounts make the sums below plain: 1 + 6 revives after the first spin, 3 + 1 cancelled
    // moves after the second.
    Own(BaseCurrencyType::Revive, 1);
    Own(BaseCurrencyType::CancelMove, 3);
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    auto& spin = WaitFor("Spin").Require<Button>();
    spin.Click();
    // The second click comes while the wheel turns and must not use up a step, so CurrentStep is
    // still 1 below.
    spin.Click();
    Play(2);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 7) << "it is the player's before the wheel stands";
    EXPECT_THAT(Taken(), IsEmpty());
    EXPECT_FALSE(spin.Interactable);
    EXPECT_EQ(WaitFor("Won").Require<Label>().Text, Text("offer.won.revive", {6}));
    Play(6);
    EXPECT_THAT(Taken(), ElementsAre("Sector3"));
    EXPECT_EQ(Record().CurrentStep, 1);

    Tap("Leave");
    Play(1);
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    // The window is a new one, so the mark has to come from the saved progress.
    EXPECT_THAT(Taken(), ElementsAre("Sector3"));
    Tap("Spin");
    Play(8);
    EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), 4);
    EXPECT_THAT(Taken(), IsEmpty()) << "the golden wheel is new";
    Tap("Spin");
    WatchVideo();
    WaitFor("SuccessPopup");
    EXPECT_FALSE(World::FindActive("OfferBadge"));
    // Nothing of the finished offer may stay in the profile, not even the count of its watched
    // videos.
    EXPECT_THAT(Profile().BundleInfo, IsEmpty());
    EXPECT_THAT(Profile().DeleteInfo, IsEmpty());
    EXPECT_THAT(Profile().RewardedProducts, IsEmpty());
}

TEST_F(SpinOffersTest, AWheelThatComesAfterTheEndOfItsOfferHasNoEmptyTimer)
{
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    Tap("Spin");
    Play(8);
    // The offer's time runs out while its wheel is open. The player may still spin, and the next
    // wheel shows a fixed text in place of the time.
    Time::Advance(25 * 3600);
    Tap("Spin");
    Play(8);
    EXPECT_EQ(WaitFor("Golden").FindDeep("Time")->FindDeep("Text")->Require<Label>().Text,
              Text("endless.offer.limited.offer"));
}

TEST_F(SpinOffersTest, WhatIsWrongIsFoundBeforeThePlayerPays)
{
    // The map sorts the cases by their text, so "tin" comes first and the empty list last. Product
    // 3 and reward 4 are each one past the end.
    for (auto& [steps, problem] : std::map<std::string, std::string>{
             {"[]", "wheel_spin_list"},
             {R"([ { "wheel_design_id": "wooden", "product_index": 3, "bonus_reward_index": 1 } ])", "product_index"},
             {R"([ { "wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 4 } ])", "bonus_reward"},
             {R"([ { "wheel_design_id": "tin", "product_index": 1, "bonus_reward_index": 1 } ])", "tin"}}) {
        Write(steps);
        SyncCampaigns();
        Play(0.5);
        Tap("OfferBadge");
        Play(1);
        EXPECT_FALSE(World::FindActive("WheelOfferPresenter")) << steps;
        EXPECT_THAT(warnings, testing::Contains(HasSubstr(problem)));
        // Otherwise a later case might pass on the warning of an earlier one.
        warnings.clear();
    }
}

// The store tells at the start what was paid before the program ended. It may end again before the campaigns are there.
TEST_F(SpinOffersTest, WhatWasPaidLateCountsAsASpinOnce)
{
    // Opening the wheel makes the record that the payments are counted in, and leaving it lets
    // them arrive while it is closed.
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    Tap("Leave");
    Play(1);
    GiveSpin("another");
    EXPECT_EQ(Record().CurrentStep, 0);
    GiveSpin("turn");
    EXPECT_EQ(Record().CurrentStep, 1);
    // This is a payment that was noted but not yet counted. The first start turns step 1 into 2
    // with it; the second must find it used up, or the step would be 3.
    Record().PaidSteps = {{"hops", {{"cancel_move", 1}}}};
    Profile().Save(true);
    for (int start = 1; start <= 2; ++start) {
        Quit();
        Launch();
        OpenMenu();
        EXPECT_EQ(Record().CurrentStep, 2) << "start " << start;
    }
}

TEST_F(SpinOffersTest, ASpinThatIsPaidAfterTheEndBringsTheFreeOneBehindIt)
{
    int undos = Owned(BaseCurrencyType::CancelMove);
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    Tap("Leave");
    Time::Advance(25 * 3600);
    Play(1);
    GiveSpin("turn");
    // The payment counts for the first step, and the second costs nothing, so it is given along
    // with it. It stops there because the third needs a film.
    EXPECT_EQ(Record().CurrentStep, 2);
    EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), undos + 1);
}

// The program may have ended between the last spin and the end of its offer.
TEST_F(SpinOffersTest, AnOfferWithNothingLeftIsGoneAtTheNextStart)
{
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    Tap("Leave");
    Play(1);
    // Three is the number of steps, so no spin is left.
    Record().CurrentStep = 3;
    Profile().Save(true);
    Quit();
    Launch();
    OpenMenu();
    EXPECT_FALSE(World::FindActive("OfferBadge"));
    EXPECT_THAT(Profile().BundleInfo, IsEmpty());
}

// Offers may share their progress. What is over may only seem so.
TEST_F(SpinOffersTest, EachOfferFindsItsProgressWhateverTheClockSays)
{
    auto file = Utilities::Json::parse(*Utilities::SafeFile::Read(data.path / "Campaigns.json"));
    // Starts the program again with the offer under the given name and the clock moved, and
    // returns the progress it finds. Campaign and offer are renamed together, and
    // campaign_result_cache leads every name to the record "turn".
    auto openAfter = [&](double hours, const char* name) {
        file["campaigns"][0]["name"] = file["offers"][0]["name"] = name;
        file["campaigns"][0]["screen"]["attributes"]["campaign_result_cache"] = "turn";
        data.Write("Campaigns.json", file.dump());
        // This keeps what the test has set in the record, which the restart would lose.
        Profile().Save(true);
        Quit();
        Launch();
        Time::Advance(hours * 3600);
        OpenMenu();
        Tap("OfferBadge");
        WaitFor("WheelOfferPresenter");
        Tap("Leave");
        Play(1);
        return Record().CurrentStep;
    };
    EXPECT_EQ(openAfter(0, "turn"), 0);
    Record().CurrentStep = 1;
    // The clock goes far past the end, then 4999 hours back. The offer is there again and must
    // still know its step.
    Time::Advance(5000 * 3600);
    Play(1);
    EXPECT_FALSE(Orbisk::OrbiskManager::Lto::GetOfferAt("wheel_badge"));
    EXPECT_EQ(openAfter(-4999, "turn"), 1);
    EXPECT_EQ(openAfter(1, "in its place"), 1);
    Record().CurrentStep = 2;
    // A later round begins at 0 under the same key but must not destroy the earlier one: when the
    // clock goes back, its 2 is found again.
    EXPECT_EQ(openAfter(100, "next week"), 0);
    EXPECT_EQ(openAfter(-100, "in its place"), 2);
}

TEST_F(SpinOffersTest, OnlyTheLatestRoundsOfAnOfferKeepTheirProgress)
{
    // Of six rounds the three that ended last stay, 4 to 6. The second stays for its paid step,
    // while 1 and 3 go.
    for (int day = 1; day <= 6; ++day)
        Profile().BundleInfo[fmt::format("old@2025-12-0{}", day)].OfferEnd = Utilities::DateTime(2025, 12, day);
    Profile().BundleInfo.at("old@2025-12-02").PaidSteps.emplace_back("hops");
    Profile().Save(true);
    Quit();
    Launch();
    OpenMenu();
    // The last letter of each name is its day. No "turn" is among them, as its wheel was not
    // opened here.
    std::vector<std::string> kept;
    for (auto& [name, record] : Profile().BundleInfo)
        kept.push_back(name.substr(name.size() - 1));
    EXPECT_THAT(kept, ElementsAre("2", "4", "5", "6")) << "the second waits for what was paid";
}

// Whoever has paid for a spin twice, once on another device, has its reward twice; the next spin is still to come.
TEST_F(SpinOffersTest, ASpinThatWasBoughtMeanwhileIsNotTheNextOne)
{
    Write(Steps, "Consumable");
    SyncCampaigns();
    Play(0.5);
    int revives = Owned(BaseCurrencyType::Revive);
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    Tap("Spin");
    WaitFor("StoreCard").FindDeep("Later")->Require<Button>().Click();
    Tap("Action"); // it was told that the payment waits
    // This payment takes the first step while the one in the store still waits.
    GiveSpin("turn");
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 6);
    // After 32 seconds the waiting payment has been approved. It brings its six revives too but
    // belongs to the same step, so CurrentStep stays at 1 and the second reward isn't given.
    Play(32);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 12);
    EXPECT_EQ(Record().CurrentStep, 1);
}

TEST_F(SpinOffersTest, KilledWhileAnOfferEndsItDoesntBeginAgain)
{
    // With a single step the first spin also ends the offer.
    Write(R"([ { "wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 3 } ])");
    SyncCampaigns();
    Play(0.5);
    Tap("OfferBadge");
    WaitFor("WheelOfferPresenter");
    std::vector<std::filesystem::path> killed;
    {
        // Each call copies the profiles and the preferences as a program killed at that moment
        // would leave them. The block ends the listening before the copies are read.
        Core::FileSteps listening([&] {
            auto& folder = killed.emplace_back(data.path / std::to_string(killed.size()));
            std::filesystem::copy(data.path / "profiles", folder, std::filesystem::copy_options::recursive);
            std::filesystem::copy(data.path / "Preferences.json", folder);
        });
        Tap("Spin");
        WaitFor("SuccessPopup");
        Play(1);
    }
    int ended = 0;
    for (auto& folder : killed) {
        Core::CommonProfile common;
        Core::ProfileFiles(folder).Load(common);
        bool isKept = common.BundleInfo.contains("turn") && !common.DeleteInfo.contains("turn");
        bool isOver = Utilities::SafeFile::Read(folder / "Preferences.json")->contains("OfferDone.turn");
        // Both may be true at once, but one of them must be: with neither the record nor the mark,
        // the offer would start afresh with a full wheel.
        EXPECT_TRUE(isKept || isOver) << folder;
        ended += !isKept;
    }
    // At least one copy must lack the record, or the moment in question was never tested.
    EXPECT_GT(ended, 0);
}

// The menu with a wheel of discounts.
struct DiscountWheelTest : SpinOffersTest {
    // Eight rewards, of which only the first is a discount.
    static constexpr auto Prizes = R"({ "reward_type": "discount", "value": 50 }, { "reward_type": "more_chance" },
        { "reward_type": "more_chance" }, { "reward_type": "more_chance" }, { "reward_type": "more_chance" },
        { "reward_type": "more_chance" }, { "reward_type": "more_chance" }, { "reward_type": "more_chance" })";

    // The base has already opened the menu with its own wheel, so this campaign replaces that one
    // and is synced.
    DiscountWheelTest() { Offer("Bonus", Prizes, 1); }
    void Offer(const char* kind, const char* prizes, int prize) const
    {
        data.Write("Campaigns.json",
                   fmt::format(R"({{ "campaigns": [ {{ "name": "turn", "spot": "wheel_badge", "type": "mixed",
            "screen": {{ "type": "Bundle", "portraitUrl": "wheel-discount.json",
                         "attributes": {{ "screen_id": "wheel_discount_bundle", "wheel_spin_list": [
                             {{ "product_index": 1, "bonus_reward_index": {} }},
                             {{ "product_index": 1, "bonus_reward_index": 2 }} ] }} }},
            "products": [ {{ "productId": "hops", "productType": "{}",
                             "productContext": {{ "wheel_rewards": [ {} ] }} }} ] }} ],
            "offers": [ {{ "name": "turn", "spot": "wheel_badge", "badgeCreative": {{ "hasTimer": true }} }} ] }})",
                               prize, kind, prizes));
        SyncCampaigns();
        Play(0.5);
    }
};

TEST_F(DiscountWheelTest, ADiscountIsUsedOnce)
{
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("OfferBadge");
    WaitFor("WheelDiscountPresenter");
    Tap("Spin");
    WaitFor("BundleCreativePanel");
    // On this wheel Progress holds the discount itself, not a mask of taken sectors.
    EXPECT_EQ(Record().Progress, 50);
    Tap("Get");
    WaitFor("StoreCard").FindDeep("Buy")->Require<Button>().Click();
    PlayUntil("what was bought", [&] { return Owned(BaseCurrencyType::Transfer) > hops; });
    // Quitting here shows that the discount goes with the purchase and doesn't wait for the offer
    // to close.
    Quit(); // before the offer has closed
    Launch();
    OpenMenu();
    EXPECT_EQ(Record().Progress, 0);
}

TEST_F(DiscountWheelTest, APaidSpinWaitsWhileItsPrizeIsUnknown)
{
    Offer("Consumable", Prizes, 2);
    Tap("OfferBadge");
    WaitFor("WheelDiscountPresenter");
    Tap("Leave");
    Play(1);
    Record().PaidSteps = {{"hops"}};
    Profile().Save(true);
    // Without the list the second reward can't be found. The payment has to stay in PaidSteps, and
    // the step stays at 0.
    Offer("Consumable", "", 2); // by mistake
    Quit();
    Launch();
    OpenMenu();
    EXPECT_EQ(Record().CurrentStep, 0);
    errors.clear();
    Offer("Consumable", Prizes, 2);
    Tap("OfferBadge");
    WaitFor("WheelDiscountPresenter");
    // Once the list is right again, the payment that waited becomes the spin.
    EXPECT_EQ(Record().CurrentStep, 1);
}

} // namespace Corvanne::Pimbrel
