/*
 * Plays through offers of boosters over a board: a campaign is put together as JSON, requested
 * directly or through the event service, and answered by tapping its popup and watching a video.
 * The tests follow the reward into the wallet and onto the counters, and check what the popup says
 * on the way. Wallet amounts are set to zero first, so the final number is exactly what the offer
 * brought.
 */
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// Offers of boosters over a board.
struct BoosterOffersTest : GameTest {
    BoosterOffersTest() { WaitForBoard(); }

    // The spot serves as the campaign's name too, and it is what a request asks for. The products
    // go in as finished JSON; several campaigns are joined with commas by the caller.
    static std::string Campaign(const std::string& spot, const std::string& screen, const std::string& products)
    {
        return R"({"name": ")" + spot + R"(", "spot": ")" + spot +
               R"(", "type": "rewarded_video", "screen": {"type": "Custom", "screenId": ")" + screen +
               R"("}, "products": [)" + products + "]}";
    }
    // A product that gives the stated number of undos. It hides the fixture's own Video, which the
    // offline test therefore calls by its full name.
    static std::string Video(const std::string& id, int count)
    {
        return R"({"productId": ")" + id + R"(", "productType": "Rewarded", "productContext": {"items": [
            {"bonus": "cancel_move", "count": )" +
               std::to_string(count) + "}]}}";
    }
    // Waits for the popup first, so it can be called right after a request. The label may sit on a
    // child of the named node.
    static std::string TextOf(const char* popup, const char* label)
    {
        return WaitFor(popup).FindDeep(label)->GetInChildren<Label>()->Text;
    }
};

TEST_F(BoosterOffersTest, AnotherVideoMultipliesWhatTheFirstOneBrought)
{
    auto& quellon = Get<Core::QuellonService>();
    Own(BaseCurrencyType::CancelMove, 0);
    // The second campaign is never requested here: its spot, "reward_received", comes up by itself
    // once the first video has been watched.
    Offer(Campaign("undo_tapped", "undo_refill_reward", Video("one", 2)) + "," +
          Campaign("reward_received", "multiply_refill_reward", Video("more", 3)));
    auto first = quellon.RequestCampaign("undo_tapped");
    EXPECT_EQ(TextOf("BoosterRefillPopup", "Subtitle"),
              Text("pimbrel.popup.reward.subtitle", {2, std::string("<color=#E4692A>2</color>")}));
    Tap("Ok");
    WatchVideo();
    EXPECT_EQ(TextOf("BoosterMultiplyPopup", "Times"), "<color=#E4692A>x2</color>");
    Tap("Ok");
    WatchVideo();
    // The second video adds its own count to the first: 2 plus 3 is 5, whatever the "x2" on the
    // popup might suggest.
    EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), 5);
}

// The first video waits for the second one, so that both fly together; what else comes must not wait for ever.
TEST_F(BoosterOffersTest, WhatComesWhileAVideoIsOfferedReachesItsCounter)
{
    Own(BaseCurrencyType::CancelMove, 0);
    Offer(Campaign("undo_tapped", "undo_refill_reward", Video("one", 2)) + "," +
          Campaign("reward_received", "multiply_refill_reward", Video("more", 3)));
    // The flow lasts as long as its popup is open, so it is left to run by itself while the test
    // goes on.
    Detach(Get<PimbrelEventService>().RunBoosterTappedFlow(BoosterUsedEvent::Type::Undo, {}));
    WaitFor("BoosterRefillPopup");
    // Five undos arrive while the offer is still open. Closing it brings nothing more, so after
    // three seconds every counter for undos has to show 5 and not hold them back for a video that
    // will not come.
    Get<Core::Wallet>().Add(BaseCurrencyType::CancelMove, 5, "Test"); // a purchase is approved
    Tap("Close");
    Play(3);
    for (auto& target : Get<Core::RefillService>().RefillingTargets().at("cancel_move"))
        EXPECT_EQ(target->CurrentCount(), 5);
}

TEST_F(BoosterOffersTest, WithoutAConnectionTheVideoCanBeTriedAgain)
{
    Own(BaseCurrencyType::CancelMove, 0);
    Offer(Campaign("undo_tapped", "undo_refill_reward", Video("one", 2)));
    auto answer = Get<Core::QuellonService>().RequestCampaign("undo_tapped");
    // Puts the open popup into its offline state by hand. "Action" must lead back to the video
    // within the same request, whose answer then still becomes Applied.
    WaitFor("BoosterRefillPopup").Require<Core::CreativePanel>().SetNoInternetState();
    Tap("Action");
    WatchVideo();
    EXPECT_EQ(answer.Get(), Core::CampaignResult::Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), 2);
}

TEST_F(BoosterOffersTest, OnlyWhoeverAskedIsToldThatThereIsNoConnection)
{
    Quit();
    // Replaced while the game is down, so that it is offline from its very start.
    Web::IsDeviceOnline = [] { return false; };
    Launch();
    WaitForBoard();
    // The silent case comes first: an error panel left over from the tapped one would otherwise be
    // taken for its own. Running out of undos stays quiet, tapping the button does not.
    for (bool isTapped : {false, true}) {
        Offer(GameTest::Video(isTapped ? "undo_tapped" : "undo_empty", "cancel_move"));
        auto& events = Get<PimbrelEventService>();
        using enum BoosterUsedEvent::Type;
        Detach(Ignore(isTapped ? events.RunBoosterTappedFlow(Undo, {}) : events.RunBoosterEmptyFlow(Undo, {})));
        Play(10);
        EXPECT_EQ(World::FindActive("ErrorPanel") != nullptr, isTapped);
    }
}

TEST_F(BoosterOffersTest, PlatesCostAVideoOrWhatTheStoreSays)
{
    Own(BaseCurrencyType::AdditionalBox, 0);
    // The product text lands right after "productId": and so has to bring the quoted id and the
    // product type along with it.
    auto campaign = [](const std::string& type, const std::string& product) {
        return R"({"name": "plates", "spot": "plates", "type": ")" + type +
               R"(", "screen": {"type": "Custom", "screenId": "cells_refill"}, "products": [{"productId": )" + product +
               R"(, "productContext": {"items": [{"bonus": "additional_box", "count": 1}]}}]})";
    };
    auto& quellon = Get<Core::QuellonService>();
    Offer(campaign("inapp", R"("booster_pack", "productType": "Consumable")"));
    auto sale = quellon.RequestCampaign("plates");
    EXPECT_EQ(TextOf("CommonRefillPopup", "Subtitle"),
              Text("get.booster.subtitle.core.template",
                   {"<color=#E4692A>1</color> " + Text("cells.booster.core.template", {1})}));
    // A product for money shows its price on the button and no video sign. Closing the popup
    // counts as Declined.
    EXPECT_THAT(TextOf("CommonRefillPopup", "Ok"), testing::StartsWith("2,99"));
    EXPECT_FALSE(World::FindActive("Video"));
    Tap("Close");
    EXPECT_EQ(sale.Get(), Core::CampaignResult::Declined);
    // The same spot and screen with a video instead: the button now reads as the "get.now" text,
    // and watching brings the single box, from 0 to 1.
    Offer(campaign("rewarded_video", R"("video", "productType": "Rewarded")"));
    auto video = quellon.RequestCampaign("plates");
    EXPECT_EQ(TextOf("CommonRefillPopup", "Ok"), Text("get.now"));
    Tap("Ok");
    WatchVideo();
    EXPECT_EQ(video.Get(), Core::CampaignResult::Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::AdditionalBox), 1);
}

} // namespace Corvanne::Pimbrel
