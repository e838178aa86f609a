/*
 * Writes campaigns to a JSON file, lets the game sync them, and plays the bundle offer behind the
 * menu's badge by tapping nodes by name. The menu has to be open and the campaigns synced before
 * the badge is tapped. The tests then compare labels, the number of hops owned and whether the
 * badge is still there. Two of them quit and launch again, so that what reached the disk counts
 * and not just what is in memory.
 */
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/Store/StoreItem.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The menu with a plain bundle of one product.
struct BundleOfferTest : GameTest {
    BundleOfferTest() { OpenMenu(); }
    void Write(const std::string& kind) const
    {
        // The raw string is cut in two so that kind can go between the quotes of productType. The
        // old price multiplier stays the same for every kind, and the 5 hops are what the tests
        // below expect to be paid.
        data.Write("Campaigns.json", R"({"campaigns": [{"name": "own", "spot": "weekend_badge", "type": "mixed",
            "screen": {"type": "Bundle", "portraitUrl": "booster-sale.json"}, "products": [{"productId": "undos",
            "productType": ")" + kind +
                                         R"(", "count": 3, "productContext": {"old_price_multiplier": 2,
            "items": [{"bonus": "hop", "count": 5}]}}]}], "offers": [{"name": "own", "spot": "weekend_badge"}]})");
        SyncCampaigns();
        Play(0.5);
    }
};

} // namespace

TEST_F(BundleOfferTest, TheButtonSaysWhatItTakes)
{
    // The 3 in "0/3" is the product's count, with no video watched yet. The old price shows just
    // where there is a price to multiply.
    for (auto& [kind, text, hadPrice] : std::vector<std::tuple<const char*, std::string, bool>>{
             {"Consumable", "0,99\u00A0€", true}, {"Rewarded", "0/3", false}, {"Bonus", Text("button.get"), false}}) {
        Write(kind);
        Tap("OfferBadge");
        EXPECT_EQ(WaitFor("Get").GetInChildren<Label>()->Text, text);
        EXPECT_EQ(World::FindActive("Old") != nullptr, hadPrice) << kind;
        EXPECT_EQ(WaitFor("Sale").GetInChildren<Label>()->Text, "Sale!");
        Tap("Leave");
        Play(1);
    }
}

TEST_F(BundleOfferTest, APresentIsHadOnce)
{
    Write("Bonus");
    // Read before the tap, because only the difference of 5 matters and not what the profile held
    // before.
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("OfferBadge");
    Tap("Get");
    Play(2);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
    EXPECT_FALSE(World::FindActive("OfferBadge"));
    EXPECT_FALSE(Get<Core::QuellonService>().CampaignFor("weekend_badge"));
    Quit();
    Launch();
    OpenMenu();
    EXPECT_FALSE(World::FindActive("OfferBadge"));
}

// A folder in the place of the temporary file stops every write of the profile's own. Whoever leaves saves all, which
// reaches the disk by another way.
TEST_F(BundleOfferTest, APresentThatCouldNotBeSavedIsThereAgainAndOneThatWasIsNot)
{
    // Without leaving, the failed save loses the hops and the badge must come back. After the
    // focus is lost both are saved, so hops + 5 stay and the badge is gone. Hops and badge have to
    // agree in either case.
    for (bool isLeft : {false, true}) {
        Write("Bonus");
        int hops = Owned(BaseCurrencyType::Transfer);
        auto inTheWay = data.path / "profiles/temp_Common.json";
        // The folder gets another one inside, since an empty folder could be removed as simply as
        // a file.
        std::filesystem::create_directories(inTheWay / "file");
        Tap("OfferBadge");
        Tap("Get");
        Play(2);
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
        if (isLeft)
            Application::SetFocus(false);
        Quit();
        // Removed after Quit, so that quitting can't save either, and before Launch, so that the
        // next run can write again.
        std::filesystem::remove_all(inTheWay);
        EXPECT_FALSE(std::exchange(errors, {}).empty()) << "nothing was in the way";
        Launch();
        OpenMenu();
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), isLeft ? hops + 5 : hops);
        EXPECT_EQ(World::FindActive("OfferBadge") == nullptr, isLeft);
    }
}

TEST_F(BundleOfferTest, TheExamplesWorkAsTheyLieThere)
{
    LaunchAsShipped();
    data.Write("Campaigns.json", Assets::Text("StreamingAssets/Campaigns.example.json"));
    SyncCampaigns();
    Play(0.5);
    EXPECT_THAT(warnings, testing::Not(testing::Contains(testing::ContainsRegex("Campaigns.json|StreamingAssets"))));
    auto& quellon = Get<Core::QuellonService>();
    // The answer is not waited for, since it comes only when the panel is done.
    Detach(quellon.RequestCampaign("example"));
    auto& row = *WaitFor("StorePanel").GetInChildren<Core::RecyclingList>()->RowAt<Core::StoreItem>(0);
    EXPECT_TRUE(row.GetNode().FindDeep("1")->GetInChildren<Image>()->Sprite) << "a month free of advertisements";
    row.GetNode().FindDeep("Get")->Require<Button>().Click();
    WaitFor("StoreCard").FindDeep("Buy")->Require<Button>().Click();
    Play(3);
    EXPECT_FALSE(World::FindActive("StorePanel")) << "it is the player's now";
}

} // namespace Corvanne::Pimbrel
