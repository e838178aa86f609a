/*
 * Checks when a card of the news feed stops counting as unseen, how the feed opens and closes, and
 * what becomes of cards whose picture is missing. The fixture glues cards into the JSON of one
 * offer and opens the menu. The tests then open the feed by its button or by a link, scroll it and
 * let time pass, and compare the number on the button's badge with the list of viewed cards in the
 * profile.
 */
#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/NewsFeed/NewsFeedItem.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The menu with some news. The pictures of three cards fit into the screen.
struct NewsFeedTest : GameTest {
    // Members are initialised in the order of their declaration, so the wait in front of the comma
    // makes sure that the game runs before this and the following services are fetched. It has to
    // stay with the first of them.
    Core::CommonProfile& profile = (WaitForBoard(), Get<Core::CommonProfile>());
    Core::CommonConfig& config = Get<Core::CommonConfig>();
    Core::Wallet& wallet = Get<Core::Wallet>();

    // The text in more is pasted behind the closed cardCreative object and in front of the card's
    // last brace, so it has to start with a comma and adds members to the card itself, such as
    // productContext.
    static std::string Card(const std::string& id, const std::string& kind = "Bonus", const std::string& more = "")
    {
        return R"({"productId": ")" + id + R"(", "productType": ")" + kind + R"(", "cardCreative": {"title": ")" + id +
               R"(", "resource": {"type": "Image", "url": "gift-card.svg"}})" + more + "}";
    }
    void Open(const std::string& cards) const
    {
        Offer(R"({"name": "news", "spot": "news_feed", "type": "mixed",
            "screen": {"type": "Custom", "screenId": "default_news_feed"}, "products": [)" +
              cards + "]}");
        OpenMenu();
    }
    // What the button of the news says; nothing when all was seen.
    static std::string Unseen()
    {
        auto badge = World::FindActive("News")->FindDeep("Badge");
        return badge->IsActive() ? badge->GetInChildren<Label>()->Text : "";
    }
    static Core::RecyclingList& List() { return *WaitFor("NewsFeedPanel").GetInChildren<Core::RecyclingList>(); }
    const std::vector<std::string>& Viewed() const { return profile.ViewedNews.Items(); }
};

} // namespace

TEST_F(NewsFeedTest, ACardIsNewsUntilItWasSeenForAWhile)
{
    config.NewsFeedImpressionDelay = 4;
    auto noAds = R"(, "productContext": {"items": [{"bonus": "no_ads", "count": 1}]})";
    // The fourth card lies below the other three and is never shown whole here, so it stays unseen
    // until its product is owned.
    Open(Card("a") + "," + Card("b", "Info") + "," + Card("c") + "," + Card("no_ads", "NonConsumable", noAds));
    EXPECT_EQ(Unseen(), "4");
    World::FindActive("News")->Require<Button>().Click();
    auto& list = List();
    Play(1.5);
    // Cards b and c stay whole in view for 1.5 + 1 + 1.5 = 4 seconds, which is exactly the delay.
    // Card a is cut during the middle second, so it has 3 seconds at most when the other two are
    // done.
    list.SetContentPosition({0, 400}); // the first one is cut, the next two are not
    Play(1);
    EXPECT_THAT(Viewed(), testing::IsEmpty());
    list.SetContentPosition({0, 0});
    Play(1.5);
    EXPECT_THAT(Viewed(), testing::ElementsAre("b", "c"));
    EXPECT_EQ(Unseen(), "2");
    // Since the list was scrolled back, a has now been in view for 1.5 + 3 = 4.5 seconds without a
    // break.
    Play(3);
    EXPECT_THAT(Viewed(), testing::ElementsAre("b", "c", "a"));
    EXPECT_FALSE(list.RowAt<Core::NewsFeedItem>(0)->GetNode().FindDeep("New")->IsActive());
    EXPECT_EQ(Unseen(), "1");
    // Owning the product takes its card out of the count, though it was never viewed.
    wallet.Set(Core::NonConsumableType::NoAds, true, "Test");
    EXPECT_EQ(Unseen(), "");
}

TEST_F(NewsFeedTest, ATapCanBeWhatCounts)
{
    config.NewsFeedInteractAlert = true;
    // Much shorter than the two seconds played below, so time in view would have marked both cards
    // if it counted for both.
    config.NewsFeedImpressionDelay = 0.5f;
    Open(Card("hop", "Bonus", R"(, "productContext": {"items": [{"bonus": "hop", "count": 1}]})") + "," +
         Card("tip", "Info"));
    int hops = wallet.Currencies.Get(BaseCurrencyType::Transfer);
    World::FindActive("News")->Require<Button>().Click();
    auto& list = List();
    Play(2);
    EXPECT_THAT(Viewed(), testing::ElementsAre("tip")) << "it has no button";
    // For a card with a button the tap counts. It also pays the one hop of the card's
    // productContext.
    list.RowAt<Core::NewsFeedItem>(0)->GetNode().FindDeep("Action")->Require<Button>().Click();
    Play(2);
    EXPECT_THAT(Viewed(), testing::ElementsAre("tip", "hop"));
    EXPECT_EQ(wallet.Currencies.Get(BaseCurrencyType::Transfer), hops + 1);
    EXPECT_TRUE(list.RowAt(0)) << "the tab is never empty";
}

// Unseen they would hold up every other offer.
TEST_F(NewsFeedTest, WhoeverAsksForThemTheyComeAndGoWithTheirTab)
{
    Open(Card("a"));
    // The second visit shows that leaving by the Back key lets the link open the feed again. The
    // button has to work after both visits, too.
    for (int visit = 0; visit < 2; ++visit) {
        Application::OpenLink("pimbrel://open_spot_news_feed");
        WaitFor("NewsFeedPanel");
        EventSystem::PressKey(Key::Back);
        Play(2);
        EXPECT_TRUE(World::FindActive("PimbrelMenuMainPanel"));
        EXPECT_FALSE(Get<Core::QuellonService>().AnyCampaignInProgress());
    }
    World::FindActive("News")->Require<Button>().Click();
    WaitFor("NewsFeedPanel");
}

TEST_F(NewsFeedTest, CardsWithoutAPictureAreLeftOutAndLostPicturesLeaveTheCard)
{
    // The first three lack the creative, the resource or the address of the picture and are
    // dropped, each with an error. The fourth names a picture that can't be loaded and stays, so
    // it is row 0 and "fine" is row 1.
    Open(R"({"productId": "plain", "productType": "Info"},
            {"productId": "bare", "productType": "Info", "cardCreative": {"title": "x"}},
            {"productId": "empty", "productType": "Info", "cardCreative": {"resource": {"type": "Image", "url": ""}}},
            {"productId": "lost", "productType": "Info", "cardCreative": {"resource": {"type": "Image", "url": "lost.png"}}},)" +
         Card("fine"));
    World::FindActive("News")->Require<Button>().Click();
    auto& list = List();
    Play(1);
    EXPECT_EQ(list.RowAt<Core::NewsFeedItem>(0)->GetNode().Name, "lost");
    // The spinner has to stop although no picture ever comes.
    EXPECT_FALSE(list.RowAt<Core::NewsFeedItem>(0)->GetNode().FindDeep("Spinner")->IsActive());
    EXPECT_EQ(list.RowAt<Core::NewsFeedItem>(1)->GetNode().FindDeep("Picture")->Require<Image>().Sprite.NaturalSize(),
              (Vector2{920, 400}));
    // The exchange empties the list while it is checked. A superset is asked for, so further
    // errors, such as one for the lost picture, do no harm.
    EXPECT_THAT(std::exchange(errors, {}), testing::IsSupersetOf({"[NewsFeed]: Creative for plain is null",
                                                                  "[NewsFeed]: Resource for bare is null",
                                                                  "[NewsFeed]: Resource URL for empty is null"}));
}

} // namespace Corvanne::Pimbrel
