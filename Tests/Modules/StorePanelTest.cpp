/*
 * Tests the store panel with campaigns written for each case. One test compares the text of all
 * rows and the reported errors with a mixed list of good and bad products; the others buy from the
 * rows and watch the player's hops, the list's position and the popups. Each test goes through
 * Open, which waits for the board, offers the campaign and requests it, and only then are rows
 * looked up in the recycling list.
 */
#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/Store/StoreItem.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

struct StorePanelTest : GameTest {
    void Open(const std::string& products) const
    {
        WaitForBoard();
        Offer(R"({"name": "a_store", "spot": "here", "type": "mixed",
            "screen": {"type": "Custom", "screenId": "default_store"}, "products": [)" +
              products + "]}");
        // The request is not awaited, because the test has to go on and use the panel. The spot
        // must be the one in the campaign above.
        Detach(Get<Core::QuellonService>().RequestCampaign("here"));
        WaitFor("StorePanel");
        Play(1);
    }
    static std::string TextsBelow(Node& node)
    {
        std::string texts;
        for (auto label : node.GetAllInChildren<Label>())
            texts += (texts.empty() ? "" : "|") + label->Text;
        return texts;
    }
    // What a player reads in each row.
    static std::vector<std::string> Rows()
    {
        std::vector<std::string> rows;
        auto& list = *WaitFor("StorePanel").GetInChildren<Core::RecyclingList>();
        // The loop ends at the first index without a row, so it needs a list short enough to have
        // all its rows at once.
        for (int i = 0; auto row = list.RowAt<Core::StoreItem>(i); ++i)
            rows.push_back(std::to_string(row->Offers()) + " places: " + TextsBelow(row->GetNode()));
        return rows;
    }
};

} // namespace

TEST_F(StorePanelTest, EveryProductGetsTheRowThatSuitsIt)
{
    WaitForBoard();
    Orbisk::CampaignCheck::Game = {}; // as from a server that doesn't know the game
    // As a timer its count is read as seconds: the 5400 below are shown as 1h 30m.
    Get<Core::CommonConfig>().Currencies.push_back({{.Name = "happy_hour"}, 0, Core::CurrencyValueType::Timer});
    // Four videos with three to a reward leave one towards the next, so the row reads 1/3.
    Get<Core::CommonProfile>().RewardedProducts["video"] = 4;
    // Five of the eight products get a row. A known tag such as "feast" picks its own row; for an
    // unknown one the number of usable items decides, and "three" keeps 3 of its 5. The
    // subscription needs no items, as its title and price fill the row.
    Open(R"(
        {"productId": "feast", "productType": "Consumable", "productContext": {"tag": "feast", "title": "Feast", "items": [
            {"bonus": "hop", "count": 1}, {"bonus": "revive", "count": 2, "size": "BIG"},
            {"bonus": "cancel_move", "count": 1500, "size": "huge"}]}},
        {"productId": "three", "productType": "Bonus", "productContext": {"tag": "nobody's", "badge": "New", "items": [
            {"bonus": "hop", "count": 1}, {"count": 9}, "nothing", {"bonus": "revive", "count": 2},
            {"bonus": "cancel_move", "count": 3}]}},
        {"productId": "monthly", "productType": "Subscription", "productContext": {"title": "product.no_ads"}},
        {"productId": "hour", "productType": "Bonus", "productContext": {"items": [{"bonus": "happy_hour", "count": 5400}]}},
        {"productId": "video", "productType": "Rewarded", "count": 3,
         "productContext": {"items": [{"bonus": "hop", "count": 1}]}},
        {"productId": "news", "productType": "Info", "productContext": {"items": [{"bonus": "hop", "count": 1}]}},
        {"productId": "nothing", "productType": "Consumable", "productContext": {"items": [{"bonus": "wings"}]}},
        {"productId": "crowd", "productType": "Consumable", "productContext": {"items": [{"bonus": "hop"},
            {"bonus": "hop"}, {"bonus": "hop"}, {"bonus": "hop"}, {"bonus": "hop"}]}})");
    auto get = Text("button.get");
    // In the feast the big item reads last although it was written second, and 1500 is shown with
    // a gap. The title of the subscription is a key that gets translated, while "Feast" stays as
    // it is.
    EXPECT_THAT(Rows(), testing::ElementsAre("0 places: Feast|1|1 500|2|" + Text("button.buy"),
                                             "3 places: 1|2|3|" + get + "|New",
                                             "1 places: " + Text("product.no_ads") + "|3,99 €",
                                             "1 places: 1h 30m|" + get, "1 places: 1|1/3"));
    // The first error ends in nothing because that item has no bonus. The product "nothing" gives
    // two, one for its unknown bonus and one for having no items left, and "crowd" has five items,
    // for which there is no row. The exchange also empties the list, so these expected errors
    // don't stay behind.
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("[Store]: Not found bonus settings for ",
                                                                "[Store]: InfoProduct not supported with Store",
                                                                "[Store]: Not found bonus settings for wings",
                                                                "[Store]: Bonuses is null or empty nothing",
                                                                "[Store]: Not found StoreItem for crowd"));
}

TEST_F(StorePanelTest, AFailedPurchaseIsTriedAgainAndTheRowsStayWhereTheyAre)
{
    std::string products;
    // Twenty rows are more than the panel shows, so it has to scroll. All are the same product and
    // differ only in the title.
    for (int i = 0; i < 20; ++i)
        products += (i ? "," : "") + std::string(R"({"productId": "hops", "productType": "Consumable",
            "productContext": {"title": ")") +
                    std::to_string(i) + R"(", "items": [{"bonus": "hop", "count": 3}]}})";
    Open(products);
    auto hops = Owned(BaseCurrencyType::Transfer);
    auto& list = *WaitFor("StorePanel").GetInChildren<Core::RecyclingList>();
    // The position is read after the jump and before the purchase, so that any shift caused by the
    // failure or the reward shows up below.
    list.JumpTo(10);
    auto place = list.ContentPosition();
    list.RowAt<Core::StoreItem>(11)->GetNode().FindDeep("Get")->Require<Button>().Click();
    Tap("Fail");
    // This button of the error panel tries again and brings the store's card back, where the
    // purchase now succeeds.
    Tap("Action");
    Tap("Buy");
    PlayUntil("the hops", [&] { return Owned(BaseCurrencyType::Transfer) == hops + 3; });
    Play(2);
    EXPECT_EQ(list.ContentPosition(), place);
    EXPECT_TRUE(list.RowAt(11));
    EXPECT_FALSE(World::FindActive("ErrorPanel"));
}

// A frame that takes long hands out both taps at once.
TEST_F(StorePanelTest, WhoeverTapsTwiceGetsItOnce)
{
    Open(R"({"productId": "gift", "productType": "Bonus", "productContext": {"items": [{"bonus": "hop", "count": 5}]}},
            {"productId": "video", "productType": "Rewarded", "productContext": {"items": [{"bonus": "hop", "count": 2}]}},
            {"productId": "hops", "productType": "Consumable", "productContext": {"items": [{"bonus": "hop", "count": 3}]}})");
    auto tapTwice = [](const char* row) {
        auto& button = *WaitFor("StorePanel").FindDeep(row)->FindDeep("Get");
        auto place = Camera::For(button)->WorldToScreen({button.WorldMatrix().Apply(button.LocalRect().Center()), 0});
        // No frame runs between these four touches, so the second tap arrives before the first can
        // have changed the picture.
        for (auto kind : {TouchKind::Down, TouchKind::Up, TouchKind::Down, TouchKind::Up})
            EventSystem::Touch(kind, 0, place);
        Play(0.5);
    };
    auto hops = Owned(BaseCurrencyType::Transfer);
    tapTwice("gift");
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
    Play(2);
    tapTwice("video");
    WatchVideo();
    // The gift's 5 and the video's 2 make 7. A second reward for either would make it more.
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 7);
    // The second tap must not ask for another video either, which could end in this popup.
    EXPECT_FALSE(World::FindActive("RewardLoadErrorPopup"));
}

} // namespace Corvanne::Pimbrel
