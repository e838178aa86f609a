/*
 * Plays bundle offers whose products stand in several places of one panel: chains that move up,
 * offers that open in order, and offers that are free to choose. Write puts the offer into the
 * campaign file and syncs it, the badge opens it, and Places reads the visible places from top to
 * bottom, so that tests speak of them by index. The tests watch the wallet and the bundle's record
 * in the profile, across impatient taps, restarts, late payments and a clock that is moved. The
 * record is there while an offer is under way and is gone when everything has been taken.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProductPanel.hpp"
#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffersContainer.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The menu with one offer of several products.
struct EndlessPromoTest : GameTest {
    static constexpr auto Chain = R"({ "portraitUrl": "treat-chain.json",
        "attributes": { "screen_id": "endless_promo_chain_offers" } })";
    static constexpr auto Film = R"({ "productId": "film", "productType": "Rewarded",
        "productContext": { "items": [ { "bonus": "hop", "count": 1 } ] } })";

    EndlessPromoTest() { OpenMenu(); }
    // "more" is put in front of "items" as it stands, so it has to end with a comma, as in
    // "progress_bar_points": 1, and may be empty.
    static std::string Free(const std::string& id, const std::string& item, int count, const std::string& more = "")
    {
        return fmt::format(R"({{ "productId": "{}", "productType": "Bonus",
            "productContext": {{ {} "items": [ {{ "bonus": "{}", "count": {} }} ] }} }})",
                           id, more, item, count);
    }
    void Write(std::string screen, const std::vector<std::string>& products) const
    {
        // The type goes in right after the opening brace, so a screen has to start with that brace
        // and hold at least one member.
        screen.insert(1, R"("type": "Bundle", )");
        data.Write("Campaigns.json", fmt::format(R"({{ "campaigns": [ {{ "name": "promo", "spot": "chain_badge",
            "type": "mixed", "screen": {}, "products": [ {} ] }} ],
            "offers": [ {{ "name": "promo", "spot": "chain_badge", "badgeCreative": {{ "hasTimer": true }} }} ] }})",
                                                 screen, fmt::join(products, ", ")));
        SyncCampaigns();
        Play(0.5);
    }
    // A reference to the profile's own map, so it shows the present state. The offer's name is the
    // key.
    static auto& Records() { return Get<Core::CommonProfile>().BundleInfo; }

    // From top to bottom, what the places that are seen sell.
    static std::vector<Core::EndlessPromoProductPanel*> Places()
    {
        auto places = WaitFor("BundledTemplate").GetAllInChildren<Core::EndlessPromoProductPanel>();
        // A place that has nothing to sell stays in the scene with its body faded out, so it is
        // left out by its alpha.
        std::erase_if(
            places, [](auto place) { return place->GetNode().Find("Body")->template Get<CanvasGroup>()->Alpha == 0; });
        // The higher place comes first, so index 0 is the top. Places change their order when a
        // chain moves, which is why they are looked up anew for each choice.
        std::ranges::sort(places, std::greater(), [](auto place) { return place->GetNode().WorldPosition().y; });
        return places;
    }
    static std::vector<std::string> Sold()
    {
        std::vector<std::string> ids;
        for (auto place : Places())
            ids.push_back(place->Product()->Id);
        return ids;
    }
    static void Choose(int place)
    {
        Places()[place]->ButtonViewComponent->Button->Click();
        // Three seconds let the chain come to rest. Tests that look at the movement itself click
        // the button directly instead.
        Play(3);
    }
};

TEST_F(EndlessPromoTest, AChainMovesUpAndIsRemembered)
{
    Write(Chain, {Free("a", "hop", 1), Free("b", "hop", 1), Free("c", "revive", 1), Free("d", "hop", 1)});
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("OfferBadge");
    // The panel shows three places at a time, so "d" waits until the first product is taken.
    EXPECT_THAT(Sold(), ElementsAre("a", "b", "c"));
    Choose(1);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops) << "it is locked";
    auto& locked = *Places()[1]->ButtonViewComponent->Button;
    for (int taps = 0; taps < 20; ++taps) {
        locked.Click();
        Play(0.3);
    }
    EXPECT_THAT(warnings, IsEmpty()) << "it says no as often as somebody asks";
    // This click and the one in Choose come without a frame between them, and just one of them may
    // count.
    Places()[0]->ButtonViewComponent->Button->Click();
    Choose(0);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 1) << "a second tap buys nothing";
    EXPECT_THAT(Sold(), ElementsAre("b", "c", "d"));
    // A reference to the living list of children, so the conditions below see what comes and goes.
    auto& rising = WaitFor("BuyAnimationsRoot").Children();
    EXPECT_THAT(rising, IsEmpty());
    Places()[0]->ButtonViewComponent->Button->Click();
    PlayUntil("what was bought rises", [&] { return rising.size() == 1; });
    Play(3);
    EXPECT_THAT(rising, IsEmpty());
    EXPECT_THAT(Sold(), ElementsAre("c", "d"));

    Quit();
    Launch();
    OpenMenu();
    Tap("OfferBadge");
    // The step was saved, so the next run goes on with "c" and doesn't begin at "a".
    EXPECT_THAT(Sold(), ElementsAre("c", "d"));
    Choose(0);
    Choose(0);
    WaitFor("SuccessPopup");
    EXPECT_THAT(Records(), IsEmpty());
    EXPECT_FALSE(World::FindActive("OfferBadge"));
}

TEST_F(EndlessPromoTest, WhoeverTapsOnAfterTheLastProductGetsNoMore)
{
    Write(Chain, {Free("a", "hop", 1), Free("b", "hop", 1)});
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("OfferBadge");
    auto isGone = [] {
        auto bundle = World::FindActive("BundledTemplate");
        if (bundle)
            for (auto place : bundle->GetAllInChildren<Core::EndlessPromoProductPanel>())
                place->ButtonViewComponent->Button->Click(); // also those that have left
        // PlayUntil asks this again and again, so every place is clicked each time until the panel
        // is gone. Two products must still bring exactly two hops.
        return !bundle;
    };
    PlayUntil("the end of the offer", isGone);
    WaitFor("SuccessPopup");
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 2);
}

TEST_F(EndlessPromoTest, WhoeverTapsOnStartsNoFilmThatMovedUp)
{
    Write(Chain, {Free("a", "hop", 1), Film});
    Tap("OfferBadge");
    // The point is taken once, before anything moves. A touch there reaches whatever lies under it
    // at that time, as a finger would, while Click would stay with one button.
    auto first = Walkthrough::MiddleOf(Places()[0]->ButtonViewComponent->GetNode());
    auto touch = [&] {
        EventSystem::Touch(TouchKind::Down, 0, first);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, first);
        Play(0.6);
    };
    // The first touch takes "a" and the film moves up under the finger. The others follow every
    // 0.6 seconds and must not start it.
    for (int taps = 0; taps < 10; ++taps)
        touch();
    EXPECT_THAT(Sold(), ElementsAre("film"));
    EXPECT_FALSE(World::FindActive("TestAdvertisement"));
    // Once the finger has rested for this second on top of the last 0.6, a touch counts as a
    // choice again.
    Play(1);
    touch();
    WaitFor("TestAdvertisement");
}

TEST_F(EndlessPromoTest, WhoeverTapsALockUntilItOpensStartsNoFilm)
{
    Write(R"({ "portraitUrl": "step-by-step.json",
               "attributes": { "screen_id": "endless_promo_order_open_offers" } })",
          {Free("a", "hop", 1), Film});
    Tap("OfferBadge");
    auto places = Places();
    // Here the places don't move, so the point stays on the second product, which opens when the
    // first has been taken.
    auto lock = Walkthrough::MiddleOf(places[1]->ButtonViewComponent->GetNode());
    auto touch = [&] {
        EventSystem::Touch(TouchKind::Down, 0, lock);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, lock);
        Play(0.2);
    };
    places[0]->ButtonViewComponent->Button->Click();
    Play(0.5);
    // Fifteen touches with 0.2 seconds between them go on for about three seconds, across the
    // moment in which the lock opens. None of them may be taken for a wish to see the film.
    for (int taps = 0; taps < 15; ++taps)
        touch();
    EXPECT_FALSE(World::FindActive("TestAdvertisement"));
    Play(1);
    touch();
    WaitFor("TestAdvertisement");
}

TEST_F(EndlessPromoTest, WhatAChainGivesTwiceRisesFromWhereItWasChosen)
{
    // The product "a" stands in the chain three times. After two choices the two last ones are
    // left, which have the same id and differ only by their place.
    Write(Chain, {Free("a", "hop", 1), Free("b", "hop", 1), Free("a", "hop", 1), Free("a", "hop", 1)});
    Tap("OfferBadge");
    Choose(0);
    Choose(0);
    auto places = Places();
    places[0]->ButtonViewComponent->Button->Click();
    auto& rising = World::FindActive("BuyAnimationsRoot")->Children();
    PlayUntil("what was chosen", [&] { return rising.size() == 1; });
    // This is checked as soon as the picture appears: it has to start at the top place that was
    // chosen, above the second one with the same id.
    EXPECT_GT(rising.front()->WorldPosition().y, places[1]->GetNode().WorldPosition().y);
}

TEST_F(EndlessPromoTest, APurchaseThatIsApprovedInTheNextRunMovesTheChain)
{
    Write(Chain, {R"({ "productId": "hops", "productType": "Consumable",
                       "productContext": { "items": [ { "bonus": "hop", "count": 3 } ] } })",
                  Free("b", "hop", 1), Free("c", "hop", 1)});
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("OfferBadge");
    Places()[0]->ButtonViewComponent->Button->Click();
    // Later leaves the payment open, so the game quits with a purchase that is neither approved
    // nor refused.
    WaitFor("StoreCard").FindDeep("Later")->Require<Button>().Click();
    Play(1);
    Quit();
    Launch();
    OpenMenu();
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);
    // The approval comes within these 32 seconds of the new run. Until then nothing is given, as
    // the line above checks.
    Play(32);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 3);
    // The step moved without the panel being open and without another tap.
    EXPECT_EQ(Records().at("promo").CurrentStep, 1);
    Tap("OfferBadge");
    EXPECT_THAT(Sold(), ElementsAre("b", "c"));
}

// Nobody can take them any more: two free products, and the stage that is complete with their points.
TEST_F(EndlessPromoTest, APurchaseThatIsApprovedAfterTheEndBringsItsPresentsOnce)
{
    // The first stage takes 3 points: "hops" brings 2 and "c" brings 1. The revives are then 1
    // from "b", 2 from "c" and 10 for the stage, 13 in all. The second stage lacks its point, and
    // "d" stays behind the film, which nobody has watched.
    Write(R"({ "portraitUrl": "treat-chain.json", "attributes": { "screen_id": "endless_promo_chain_offers",
        "stages": { "stage_1": 3, "stage_2": 1 } } })",
          {R"({ "productId": "stars", "productType": "Bonus", "productContext": { "items": [
              { "bonus": "revive", "count": 10, "stage": 1 }, { "bonus": "revive", "count": 50, "stage": 2 } ] } })",
           R"({ "productId": "hops", "productType": "Consumable", "productContext": { "progress_bar_points": 2,
              "items": [ { "bonus": "hop", "count": 3 } ] } })",
           Free("b", "revive", 1), Free("c", "revive", 2, R"("progress_bar_points": 1, )"),
           R"({ "productId": "film", "productType": "Rewarded" })", Free("d", "revive", 100)});
    int hops = Owned(BaseCurrencyType::Transfer), revives = Owned(BaseCurrencyType::Revive);
    Tap("OfferBadge");
    Places()[0]->ButtonViewComponent->Button->Click();
    WaitFor("StoreCard").FindDeep("Later")->Require<Button>().Click();
    Play(1);
    Quit();
    std::set<std::pair<int, int>> onDisk;
    {
        // While this object lives, the profile is loaded from disk at the file steps it reports,
        // just as a run after a sudden end would find it.
        Core::FileSteps listening([&] {
            Core::CommonProfile killed;
            Core::ProfileFiles(data.path / "profiles").Load(killed);
            bool isWaiting = !killed.BundleInfo.at("promo").PaidSteps.empty();
            // A paid step that is still waiting counts as its 13 revives, since the next run would
            // give them. Hops without revives and without a waiting step would be (3, 0), and
            // presents given while the step still waits would be (3, 26).
            onDisk.emplace(killed.Wallet.GetOrAdd("hop") - hops,
                           killed.Wallet.GetOrAdd("revive") - revives + 13 * isWaiting);
        });
        Launch();
        // A day and an hour later the offer is over, and the purchase is still not approved.
        Time::Advance(25 * 3600);
        OpenMenu();
        Play(32);
    }
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 3);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 13);
    // Just two states may ever be on disk: nothing given yet, or the hops together with the
    // presents that belong to them.
    EXPECT_THAT(onDisk, ElementsAre(std::pair(0, 0), std::pair(3, 13))) << "whenever the program is killed";
    Time::Advance(-25 * 3600); // the clock was wrong
    Play(1);
    Tap("OfferBadge");
    // With the clock set back the offer runs again, and what was given after its end isn't sold a
    // second time.
    EXPECT_THAT(Sold(), ElementsAre("film", "d"));
}

TEST_F(EndlessPromoTest, APurchaseThatIsApprovedInTheMomentOfTheEndBringsItsPresents)
{
    Write(Chain, {R"({ "productId": "hops", "productType": "Consumable", "productContext": {
                      "items": [ { "bonus": "hop", "count": 3 } ] } })",
                  Free("b", "revive", 1)});
    Tap("OfferBadge");
    WaitFor("BundledTemplate").FindDeep("Leave")->Require<Button>().Click();
    Play(1);
    int revives = Owned(BaseCurrencyType::Revive);
    Time::Advance(25 * 3600);
    // The purchase is applied with no frame after the change of the clock, so the game has had no
    // time to deal with the end of the offer. ResultId names the offer it belongs to.
    Get<Core::PurchaseHandler>().ApplyPurchase(
        {.Product = std::make_shared<Orbisk::InAppProduct>("hops", true), .ResultId = "promo"});
    Play(1);
    // The free product behind the purchase can't be taken by hand any more, so it comes along.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 1);
    Time::Advance(-25 * 3600); // the clock was wrong
    Play(2);
    EXPECT_FALSE(World::FindActive("OfferBadge")) << "nothing is left there";
}

TEST_F(EndlessPromoTest, EachPurchaseThatIsApprovedAfterTheEndFillsTheBar)
{
    auto pack = [](const char* id, int points) {
        return fmt::format(R"({{ "productId": "{}", "productType": "Consumable", "productContext": {{
            "progress_bar_points": {}, "items": [ {{ "bonus": "hop", "count": 1 }} ] }} }})",
                           id, points);
    };
    // The stages add up: the first is complete at 1 point, the second at 3 and the third at 4. The
    // two packs bring 2 and 1, so 3 points pay 1 and 10 revives but not the 100. The fourth point
    // belongs to "b", a free product that has to be chosen.
    Write(R"({ "portraitUrl": "pick-and-mix.json", "attributes": { "screen_id": "endless_promo_independent_offers",
        "stages": { "stage_1": 1, "stage_2": 2, "stage_3": 1 } } })",
          {R"({ "productId": "stars", "productType": "Bonus", "productContext": { "items": [
              { "bonus": "revive", "count": 1, "stage": 1 }, { "bonus": "revive", "count": 10, "stage": 2 },
              { "bonus": "revive", "count": 100, "stage": 3 } ] } })",
           pack("hops", 2), pack("undos", 1), Free("b", "cancel_move", 1, R"("progress_bar_points": 1, )")});
    int hops = Owned(BaseCurrencyType::Transfer), revives = Owned(BaseCurrencyType::Revive);
    Tap("OfferBadge");
    for (int place : {0, 1}) {
        // Both payments are left open before the offer ends, so each approval has to add its own
        // points to the bar.
        Places()[place]->ButtonViewComponent->Button->Click();
        WaitFor("StoreCard").FindDeep("Later")->Require<Button>().Click();
        Tap("Action"); // it was told that the payment waits
        Play(1);
    }
    Time::Advance(25 * 3600);
    Play(32);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 2);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 11) << "nobody has taken what brings the last point";
}

TEST_F(EndlessPromoTest, WhatThePlayerOwnsForEverIsPassedOver)
{
    auto noAds = [](const char* id) {
        return fmt::format(R"({{ "productId": "{}", "productType": "NonConsumable",
            "productContext": {{ "items": [ {{ "bonus": "no_ads", "count": 1 }} ] }} }})",
                           id);
    };
    data.Write("Store.json", R"({ "quiet": { "kind": "NonConsumable", "price": 1, "currency": "EUR" },
                                  "silence": { "kind": "NonConsumable", "price": 1, "currency": "EUR" } })");
    Get<Core::Wallet>().Set(Core::NonConsumableType::NoAds, true, "Test");
    // Three of the five products are the same thing that the player has. They are passed over when
    // their turn comes, not removed from the list beforehand.
    Write(Chain, {noAds("quiet"), Free("a", "hop", 1), noAds("no_ads"), Free("b", "hop", 1), noAds("silence")});
    Tap("OfferBadge");
    // "quiet" stood first and is skipped at once, while "no_ads" is still shown because it isn't
    // its turn yet.
    EXPECT_THAT(Sold(), ElementsAre("a", "no_ads", "b"));
    Choose(0);
    Play(3);
    // Taking "a" brings the turn to "no_ads", which is skipped too, so the chain goes on with "b".
    EXPECT_THAT(Sold(), ElementsAre("b", "silence"));
    Choose(0);
    // After "b" just "silence" is left, which the player has, so the offer ends without another
    // choice.
    WaitFor("SuccessPopup");
    EXPECT_THAT(Records(), IsEmpty());
}

TEST_F(EndlessPromoTest, AnOfferOfWhatThePlayerOwnsGoesWhenItIsTapped)
{
    Get<Core::Wallet>().Set(Core::NonConsumableType::NoAds, true, "Test");
    // The chain has nothing but a product the player owns, so there is nothing to show and the
    // offer ends with the tap.
    Write(Chain, {R"({ "productId": "no_ads", "productType": "NonConsumable",
                       "productContext": { "items": [ { "bonus": "no_ads", "count": 1 } ] } })"});
    Tap("OfferBadge");
    PlayUntil("the badge gone", [] { return !World::FindActive("OfferBadge"); }); // the campaigns have a thread
}

TEST_F(EndlessPromoTest, EveryCompleteStageIsPaidAndNothingTwice)
{
    // The stages take 2 and 3 points, and "much" brings 5 and completes both at once: 1 revive for
    // the first and, out of the set, 2 for the second. "twice" may be taken two times before it is
    // used up.
    Write(R"({ "portraitUrl": "pick-and-mix.json", "attributes": { "screen_id": "endless_promo_independent_offers",
        "stages": { "stage_1": 2, "stage_2": 3 } } })",
          {R"({ "productId": "stars", "productType": "Bonus", "productContext": { "items": [
              { "bonus": "revive", "count": 1, "stage": 1 },
              { "bonus": "set", "stage": 2, "items": [ { "bonus": "revive", "count": 2 }, { "bonus": "hop", "count": 1 } ] } ] } })",
           Free("twice", "cancel_move", 1, R"("progress_bar_points": 1, "available_for_getting": 2, )"),
           Free("much", "cancel_move", 1, R"("progress_bar_points": 5, )")});
    int undos = Owned(BaseCurrencyType::CancelMove), revives = Owned(BaseCurrencyType::Revive);
    Tap("OfferBadge");
    EXPECT_THAT(Sold(), ElementsAre("twice", "much"));
    Choose(1);
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 3);
    // The place of "much" is still second but it is used up, so this choice gives nothing.
    Choose(1);
    EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), undos + 1) << "it is taken";
    Choose(0);
    // In this kind of offer the step is a set of bits, one for each product that is used up,
    // counted without "stars". "much" is bit 1, and bit 0 stays clear because "twice" can be had
    // once more.
    EXPECT_EQ(Records().at("promo").CurrentStep, 0b10);
    // The bar stops at its end, 2 + 3 = 5, although 5 + 1 points have been earned.
    EXPECT_EQ(Records().at("promo").Progress, 5);
    Choose(0);
    WaitFor("SuccessPopup");
    // The further points come after both stages were paid and bring no revives again.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), revives + 3);
    EXPECT_THAT(Records(), IsEmpty());
}

TEST_F(EndlessPromoTest, WhatIsWrongIsFoundBeforeThePlayerPays)
{
    // The text is added inside "attributes", so it is either empty or begins with a comma.
    auto choice = [](const std::string& stages) {
        return R"({ "portraitUrl": "pick-and-mix.json", "attributes": { "screen_id": "endless_promo_independent_offers")" +
               stages + " } }";
    };
    auto points = Free("a", "hop", 1, R"("progress_bar_points": 1, )"), free = Free("b", "hop", 1);
    struct Case {
        std::string screen;
        std::vector<std::string> products;
        const char* problem;
    };
    // Each case has one mistake: points without stages, a stage without its one present, presents
    // in a product that isn't a Bonus, the same product two times, four products for too few
    // places, and a list for the delay. All of them must keep the panel shut and leave a warning
    // that tells the reason.
    for (auto& [screen, products, problem] : std::vector<Case>{
             {choice(""), {free, points}, "stages"},
             {choice(R"(, "stages": { "stage_1": 2 })"), {free, points}, "only one item for stage=1"},
             {choice(R"(, "stages": { "stage_1": 2 })"),
              {R"({ "productId": "v", "productType": "Rewarded" })", points},
              "must be Bonus"},
             {choice(""), {free, free}, "twice"},
             {choice(""), {free, Free("c", "hop", 1), Free("d", "hop", 1), Free("e", "hop", 1)}, "too few places"},
             {R"({ "portraitUrl": "step-by-step.json", "attributes": { "screen_id": "endless_promo_order_open_offers",
                "delay_close_after_getting_product": [ 1 ] } })",
              {free},
              "delay_close_after_getting_product"}}) {
        Write(screen, products);
        // Emptied in every round, so that a warning from the case before can't pass for this one.
        warnings.clear();
        Tap("OfferBadge");
        Play(1);
        EXPECT_FALSE(World::FindActive("BundledTemplate")) << problem;
        EXPECT_THAT(warnings, testing::Contains(HasSubstr(problem)));
    }
}

} // namespace Corvanne::Pimbrel
