/*
 * Checks what a link does, first as bare text and then in a running game. The first test compares
 * the targets that LinkNavigatorInstruction::Read gives for links from inside and outside. The
 * others send links through Application::OpenLink or a campaign's destination, let the game play
 * on, and look at active panels, requested spots and what the player owns.
 */
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Game/Services/LaunchSourceHelper.hpp"
#include "Game/Services/LinkNavigatorInstruction.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

TEST(LinkTest, LeadsWhereItsWordsSay)
{
    using enum LinkTarget::Place;
    // An empty optional means that Read finds no target. fromInside belongs to a second argument
    // of true, fromOutside to false.
    struct Case {
        std::string link;
        std::optional<LinkTarget> fromInside, fromOutside;
    };
    // The link is moved into the target first, so the Case has to take its text back from
    // target.Link.
    auto spot = [](std::string link, std::string spot) {
        LinkTarget target{Spot, std::move(link), std::move(spot)};
        return Case{target.Link, target, target};
    };
    // The marker is cut out wherever it stands, so "promo/open_spot_x" gives "promo/x". In
    // capitals it still makes a spot link but stays in the name. "shop" and the empty link lead
    // home from inside only.
    for (auto& [link, fromInside, fromOutside] :
         {spot("open_spot_daily_gift", "daily_gift"), spot("promo/open_spot_x", "promo/x"),
          spot("open_spot_modes_offer", "modes_offer"), spot("OPEN_SPOT_x", "OPEN_SPOT_x"),
          Case{"Daily_Challenge?from=mail", LinkTarget{DailyChallenge, "Daily_Challenge?from=mail"},
               LinkTarget{DailyChallenge, "Daily_Challenge?from=mail"}},
          Case{"modes/daily_challenge", {}, {}}, Case{"shop", LinkTarget{Home, "shop"}, {}},
          Case{"", LinkTarget{Home, ""}, {}}}) {
        EXPECT_EQ(LinkNavigatorInstruction::Read(link, true), fromInside) << link;
        EXPECT_EQ(LinkNavigatorInstruction::Read(link, false), fromOutside) << link;
    }
}

TEST_F(GameTest, ALinkLeavesTheLevelAndOpensItsOfferInTheMenu)
{
    WaitForBoard();
    Application::OpenLink("https://");
    Application::OpenLink("no link");
    Play(1);
    EXPECT_FALSE(World::FindActive("PimbrelMenuMainPanel"));
    // The second visit sends the link with the menu already open. The store is closed each time,
    // else WaitFor would be content with the old panel.
    for (std::size_t visit = 1; visit <= 2; ++visit) {
        Application::OpenLink("pimbrel://open_spot_home_coins");
        WaitFor("PimbrelMenuMainPanel");
        WaitFor("StorePanel").FindDeep("Close")->Require<Button>().Click();
        Play(1);
        EXPECT_EQ(AskedAt("home_coins").size(), visit);
    }
}

TEST_F(GameTest, ALinkDoesNotWaitForTheOfferInAPopup)
{
    WaitForBoard();
    Offer(Video("pause_screen_promo", "hop")
              .insert(1, R"("screen": {"type": "Custom", "screenId": "currency_promo"}, )"));
    Tap("Pause");
    WaitFor("PromoCurrencyPanel");
    Application::OpenLink("pimbrel://open_spot_home_coins");
    WaitFor("PimbrelMenuMainPanel");
    WaitFor("StorePanel");
}

TEST_F(GameTest, ACampaignLeadsIntoThisGameAndNoOtherProgram)
{
    OpenMenu();
    // "other" goes first, as a store opened by "pimbrel" would still be there when none is
    // expected.
    for (auto scheme : {"other", "pimbrel"}) {
        Offer(fmt::format(R"({{"name": "{0}", "spot": "test", "type": "external",
                               "destination": {{"type": "Link", "value": "{0}://open_spot_home_coins"}}}})",
                          scheme));
        Detach(Ignore(Get<Core::QuellonService>().RequestCampaign("test")));
        Play(1);
        // Comparing with a std::string compares the letters, not two pointers.
        EXPECT_EQ(World::FindActive("StorePanel") != nullptr, scheme == std::string("pimbrel"));
    }
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre(testing::HasSubstr("leads to no page: \"other://")));
}

TEST_F(GameTest, ALinkWinsNoStars)
{
    OpenMenu();
    Application::OpenLink("pimbrel://open_spot_level_completed");
    PlayUntil("the request", [&] { return AskedAt("level_completed").size() == 1; });
    Play(1);
    EXPECT_EQ(Get<Core::Wallet>().Currencies.Get("stars"), 0);
}

TEST_F(GameTest, AGiftBehindALinkIsGivenOnceWhicheverCampaignBringsIt)
{
    WaitForBoard();
    Own(BaseCurrencyType::Transfer, 2);
    // The link comes before either campaign is offered, so it has to be remembered. Both then
    // bring the product "gift": the first raises 2 to 3, the second leaves 3.
    Application::OpenLink("pimbrel://letter");
    for (auto campaign : {"spring", "summer"}) {
        Offer(fmt::format(R"({{"name": "{}", "spot": "test", "type": "mixed", "products": [
            {{"productId": "gift", "productType": "Bonus", "productContext": {{"required_deep_link": "pimbrel://letter",
              "items": [{{"bonus": "hop", "count": 1}}]}}}}]}})",
                          campaign));
        Detach(Ignore(Get<Core::QuellonService>().RequestCampaign("test")));
        Play(1);
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 3) << campaign;
    }
    Tap("Action"); // "You already have this gift."
}

} // namespace Corvanne::Pimbrel
