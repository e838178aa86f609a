#include "Engine/Assets/Assets.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Utilities::Json;

namespace {

// Whatever a maker of offers gets wrong is named once, with file and place, and costs the player nothing; once it is
// mended, the offer is there.
struct MistakesTest : GameTest {
    std::map<std::string, Json> files{{"Campaigns.json", Json::parse(R"({
            "campaigns": [ { "name": "sale", "spot": "weekend_badge", "type": "mixed",
                "screen": { "type": "Bundle", "attributes": {} },
                "products": [ { "productId": "chain_pack", "productType": "Consumable",
                                "productContext": { "items": [ { "bonus": "hop", "count": 5 } ] } } ] } ],
            "offers": [ { "name": "sale", "spot": "weekend_badge", "badgeCreative": { "labelText": "Sale" } } ] })")},
                                      {"sale.json", Assets::Json("StreamingAssets/Orbisk/booster-sale.json")},
                                      {"RemoteConfig.json", Json::object()}};

    MistakesTest()
    {
        files["Campaigns.json"]["campaigns"][0]["screen"]["portraitUrl"] = (data.path / "sale.json").string();
        WaitForBoard();
        Write();
        OpenMenu();
    }
    void Write() const
    {
        for (auto& [name, content] : files)
            data.Write(name, content.dump());
        SyncCampaigns();
        Play(0.3);
    }
    static bool HasBadge() { return World::FindActive("OfferBadge") != nullptr; }
    std::ptrdiff_t Told(const std::string& mistake) const
    {
        auto names = [&](auto& message) { return message.contains(mistake); };
        return std::ranges::count_if(errors, names) + std::ranges::count_if(warnings, names);
    }
    void Forget()
    {
        errors.clear();
        warnings.clear();
    }
};

} // namespace

TEST_F(MistakesTest, EachIsNamedOnceAndCostsThePlayerNothing)
{
    enum Effect { NoOffer, NothingOpens, GoesOn };
    struct Mistake {
        std::string file, member;
        Json value;
        std::string told;
        Effect effect = NoOffer;
    };
    std::string product = "/campaigns/0/products/0", items = product + "/productContext/items/0";
    auto nodes = Json(std::vector<Json>(1000, Json::object()));
    auto chests = Json::parse(R"([ { "progress_chest_capacity": 9, "items": [ { "bonus": "hopp", "count": 2 } ] } ])");
    auto second = files["Campaigns.json"][Json::json_pointer(product)];
    for (auto& [file, member, value, told, effect] : std::vector<Mistake>{
             {"Campaigns.json", "/campaigns/0/spott", "pause", "campaigns[0].spott: there is no member"},
             {"Campaigns.json", "/campaigns/0/type", "mixt", "campaigns[0].type: expected one of"},
             {"Campaigns.json", items + "/bonus", "hopp",
              R"(campaigns[0].products[0].productContext.items[0]: the game can't give 5 "hopp")"},
             {"Campaigns.json", items + "/count", 0, "products[0].productContext.items[0]: the game can't give 0"},
             {"Campaigns.json", product + "/productId", "chain_pak",
              R"(campaigns[0].products[0].productId: Store.json doesn't sell "chain_pak")"},
             {"Campaigns.json", product + "/productId", "", "campaigns[0].products[0].productId: a product needs"},
             {"Campaigns.json", "/campaigns/0/screen/portraitUrl", "sail.json",
              "campaigns[0].screen.portraitUrl: there is no such file"},
             {"Campaigns.json", "/campaigns/0/screen/buttonCloseTimeout", 3000,
              "campaigns[0].screen.buttonCloseTimeout: nobody waits"},
             {"Campaigns.json", "/campaigns/0/screen/attributes/title", std::string(3000, 'a'),
              "campaigns[0].screen.attributes.title: a text may have"},
             {"Campaigns.json", "/campaigns/0/screen/attributes/screen_id", "endless_promo",
              "Can't find screen endless_promo", NothingOpens},
             {"Campaigns.json", "/campaigns/0/screen/portraitUrl", "", "campaigns[0] can't be shown. Creative url",
              NothingOpens},
             {"Campaigns.json", "/campaigns/0/products/1", second,
              "campaigns[0] can't be shown. The bundle has too few", NothingOpens},
             {"Campaigns.json", "/campaigns/0/spot", "weekend", "offers[0].spot: no campaign waits at", NothingOpens},
             {"Campaigns.json", "/offers/0/name", "sail", R"(offers[0].name: no campaign is called "sail")", GoesOn},
             {"Campaigns.json", "/offers/0/hours", 0, "offers[0].hours: an offer needs some time"},
             {"Campaigns.json", "/offers/0/spot", "weekend_bage", R"(offers[0].spot: "lto_positions" has no place)"},
             {"Campaigns.json", "/offers/0/badgeCreative/labelText", "The whole weekend",
              "offers[0].badgeCreative.labelText: the badge has room", GoesOn},
             {"Campaigns.json",
              "/offers/0/badgeCreative/resource",
              {{"url", "bagde.svg"}},
              "offers[0].badgeCreative.resource.url: there is no such picture",
              GoesOn},
             {"sale.json", "/Components/Lable", Json::object(), "no component class Lable", NothingOpens},
             {"sale.json", "/Components/CreativeControls/CloseButton", "Lieve",
              "CreativeControls: CloseButton: there is no", NothingOpens},
             {"sale.json", "/Children/0/Template", "Scenes/Boot.json",
              "sale.json: Children[0].Template: Scenes/Boot.json is not for offers", NothingOpens},
             {"sale.json", "/Children/0/Children", nodes, "sale.json: a screen may have 1000 nodes", NothingOpens},
             {"sale.json", "/Components/BundleLocalization/Texts/en/booster.sale.off", "Only this very weekend!",
              R"(Sale/Text: "Only this very weekend!" is longer than its place)", GoesOn},
             {"RemoteConfig.json", "/progress_chest_config", chests,
              "RemoteConfig.json: progress_chest_config[0].items[0]: the game can't give 2", GoesOn}}) {
        SCOPED_TRACE(told);
        auto right = files[file];
        files[file][Json::json_pointer(member)] = value;
        int hops = Owned(BaseCurrencyType::Transfer);
        Write();
        Write();
        PlayUntil("what the mistake costs", [&] { return HasBadge() == (effect != NoOffer); });
        if (auto badge = World::FindActive("OfferBadge")) {
            badge->Require<Button>().Click();
            Play(1);
        }
        auto screen = World::FindActive("BundleCreativePanel");
        EXPECT_EQ(screen != nullptr, effect == GoesOn);
        if (screen)
            Tap("Leave");
        EXPECT_EQ(Told(told), 1);
        EXPECT_EQ(Told(file), 1);
        EXPECT_FALSE(EventSystem::IsBlocked());
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);

        files[file] = right;
        Write();
        Forget();
        PlayUntil("the mended offer", HasBadge);
    }
}

} // namespace Corvanne::Pimbrel
