/*
 * Spoils one value at a time in the files that describe offers, and checks what is reported and
 * what the player still gets. MistakesTest keeps a valid set of files in memory; Write puts them
 * all into the data folder and has the campaigns synced. For each row of a table the test patches
 * one file, writes it, taps the badge if there is one, and compares screen and messages with the
 * row. Then it restores the file and waits for the badge, so that the next row starts from a
 * working offer. Messages pile up in errors and warnings until Forget empties them.
 */
#include "Engine/Assets/Assets.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Utilities::Json;

namespace {

// Whatever a maker of offers gets wrong is named once, with file and place, and costs the player nothing; once it is
// mended, the offer is there.
struct MistakesTest : GameTest {
    // The valid state that each row departs from, by file name. The parts hang together by their
    // names: offer and campaign share "sale" and "weekend_badge", and lto_positions gives that
    // spot a place on the left. "wheel_badge" and "plain_badge" have places too, so rows can move
    // the offer there without also being told that the place is missing.
    std::map<std::string, Json> files{
        {"Campaigns.json", Json::parse(R"({
            "campaigns": [ { "name": "sale", "spot": "weekend_badge", "type": "mixed",
                "screen": { "type": "Bundle", "attributes": { "title": "1.99" } },
                "products": [ { "productId": "chain_pack", "productType": "Consumable",
                                "productContext": { "items": [ { "bonus": "hop", "count": 5 } ] } } ] } ],
            "offers": [ { "name": "sale", "spot": "weekend_badge", "everyDays": 7,
                          "badgeCreative": { "labelText": "Sale" } } ] })")},
        {"sale.json", Assets::Json("StreamingAssets/Orbisk/booster-sale.json")},
        {"RemoteConfig.json", {{"lto_positions", {{"left", {"weekend_badge", "wheel_badge", "plain_badge"}}}}}},
        {"Store.json", Json::object()}};

    MistakesTest()
    {
        // The folder is known only at run time, so the path can't stand in the literal above. It
        // has to be set before the first Write, which dumps whatever the map holds at that moment.
        files["Campaigns.json"]["campaigns"][0]["screen"]["portraitUrl"] = (data.path / "sale.json").string();
        WaitForBoard();
        Write();
        OpenMenu();
    }
    // Writes the whole set, changed or not, and only then syncs, so that the files are read
    // together in their new state. The short play afterwards gives the game time to act on them.
    void Write() const
    {
        for (auto& [name, content] : files)
            data.Write(name, content.dump());
        SyncCampaigns();
        Play(0.3);
    }
    static bool HasBadge() { return World::FindActive("OfferBadge") != nullptr; }
    // Errors and warnings count alike, since a row only says that a mistake is told and not how
    // gravely. Each message counts once, even if it holds the text several times.
    std::ptrdiff_t Told(const std::string& mistake) const
    {
        auto names = [&](auto& message) { return message.contains(mistake); };
        return std::ranges::count_if(errors, names) + std::ranges::count_if(warnings, names);
    }
    // The counts are exact, so a message left over from one row would spoil the next.
    void Forget()
    {
        errors.clear();
        warnings.clear();
    }
};

} // namespace

TEST_F(MistakesTest, EachIsNamedOnceAndCostsThePlayerNothing)
{
    // How much a mistake takes away. With NoOffer there is no badge, with NothingOpens the badge
    // is there but a tap brings no screen, and with GoesOn both still work.
    enum Effect { NoOffer, NothingOpens, GoesOn };
    struct Mistake {
        // The member is a JSON pointer into the file. An empty one stands for the whole file, as
        // in the row that puts "plain" in its place.
        std::string file, member;
        Json value;
        // A part of the expected message, usually the place and the start of the complaint. It
        // follows the message's own wording: the count 99999999999 is told as 100000000000.
        std::string told;
        // Rows that leave the effect out expect the offer to vanish.
        Effect effect = NoOffer;
    };
    // Each pointer is built from the one before it, so their order in this declaration matters.
    std::string product = "/campaigns/0/products/0", context = product + "/productContext",
                items = context + "/items/0";
    std::string attributes = "/campaigns/0/screen/attributes";
    // A thousand empty nodes go under the first child. Together with that child and the root they
    // exceed the 1000 that a screen may have.
    auto nodes = Json(std::vector<Json>(1000, Json::object()));
    // The bonus is misspelt here and the capacity is right, so the complaint is about the item and
    // not the chest.
    auto chests = Json::parse(R"([ { "progress_chest_capacity": 9, "items": [ { "bonus": "hopp", "count": 2 } ] } ])");
    // This list is right in itself. Rows make it wrong from outside, with an unknown mode or a
    // misspelt member around it, or borrow its items for an entry whose other members are at
    // fault.
    auto gifts = Json::parse(R"([ { "daily_gift_time": 60, "items": [ { "bonus": "hop", "count": 3 } ] } ])");
    // One valid chest. The row repeats it four times where the calendar shows three, so the
    // message names the fourth, index 3.
    auto days = Json::parse(R"({ "daily_challenge_capacity": 9, "items": [ { "bonus": "hop", "count": 2 } ] })");
    auto& campaigns = files["Campaigns.json"];
    // A copy of the good product. As a second product it makes the bundle's count wrong; other
    // rows use its items under a misspelt name, or all of it as the product of a daily gift.
    auto second = campaigns[Json::json_pointer(product)];
    auto shipped = Assets::Json("StreamingAssets/Quellon-GPS.json")["campaigns"];
    // The shipped campaigns serve as valid examples of kinds that the small file above doesn't
    // have. The result of the search is used at once, so a campaign of this name must exist there.
    auto pass = *std::ranges::find(shipped, "star_pass", [](auto& campaign) { return campaign["name"]; });
    // Works on a fresh copy at each call, so every row differs from the shipped pass in one member
    // and no change reaches another row.
    auto passWith = [pass](const char* member, const Json& value) {
        auto changed = pass;
        changed[Json::json_pointer(member)] = value;
        return changed;
    };
    // The new name keeps this copy clear of the complaint about equal names, which has a row of
    // its own. What remains is the misspelt spot.
    auto elsewhere = files["Campaigns.json"]["campaigns"][0];
    elsewhere["name"] = "another_sale";
    elsewhere["spot"] = "weekend_bagde";
    // Campaign and offer move together. If only one spot changed, the complaint would be that they
    // don't match, and not that this place has no badge picture.
    auto plain = files["Campaigns.json"];
    plain["campaigns"][0]["spot"] = plain["offers"][0]["spot"] = "plain_badge";
    auto news = *std::ranges::find(shipped, "news", [](auto& campaign) { return campaign["name"]; });
    // This still reads as a link to a spot, but no campaign waits at "home_coin". The variant
    // below names no place at all, so it is told differently.
    news["products"][0]["link"] = "open_spot_home_coin";
    auto lostNews = news;
    lostNews["products"][0]["link"] = "daily_chalenge";
    auto store = *std::ranges::find(shipped, "store", [](auto& campaign) { return campaign["name"]; });
    // Like passWith, for the shipped store; the values it sets are always texts.
    auto storeWith = [store](const char* member, const char* value) {
        auto changed = store;
        changed[Json::json_pointer(member)] = value;
        return changed;
    };
    // With a new name and a new id the pass no longer continues the progress of "star_pass", so
    // the product they share is what gets told. The row that changes only the name expects the
    // message about the id instead.
    auto nextPass = passWith("/name", "summer_pass");
    nextPass["screen"]["attributes"]["id"] = "summer";
    // The table is complete before the first patch, so rows that reuse parts of the files hold the
    // good values. Most rows misspell one word or leave a range; others are well formed but clash
    // with something else. An offer of 200 hours, for instance, can't return every 7 days, because
    // 7 times 24 is only 168. Rows that add "/campaigns/1" or "/offers/1" leave the first entry
    // alone, so the good offer goes on beside the bad one.
    for (auto& [file, member, value, told, effect] : std::vector<Mistake>{
             {"Campaigns.json", "/campaigns/0/spott", "pause", "campaigns[0].spott: there is no member"},
             {"Campaigns.json", "/campaigns/0/type", "mixt", "campaigns[0].type: expected one of"},
             {"Campaigns.json", items + "/bonus", "hopp",
              R"(campaigns[0].products[0].productContext.items[0]: the game can't give 5 "hopp")"},
             {"Campaigns.json", items + "/count", 0, "products[0].productContext.items[0]: the game can't give 0"},
             {"Campaigns.json", items + "/count", 99999999999, "items[0]: the game can't give 100000000000"},
             {"Campaigns.json", product + "/productId", "chain_pak",
              R"(campaigns[0].products[0].productId: Store.json doesn't sell "chain_pak")"},
             {"Campaigns.json", product + "/productId", "", "campaigns[0].products[0].productId: a product needs"},
             {"Campaigns.json", "/campaigns/0/screen/portraitUrl", "sail.json",
              "campaigns[0].screen.portraitUrl: there is no such file"},
             {"Campaigns.json", "/campaigns/0/screen/buttonCloseTimeout", 3000,
              "campaigns[0].screen.buttonCloseTimeout: nobody waits"},
             {"Campaigns.json", "/campaigns/0/screen/attributes/title", std::string(3000, 'a'),
              "campaigns[0].screen.attributes.title: a text may have"},
             {"Campaigns.json", attributes + "/screen_id", "endless_promo",
              R"(campaigns[0].screen.attributes.screen_id: the game has no offer "endless_promo")"},
             {"Campaigns.json", attributes + "/disabel_elements", Json::array(),
              "campaigns[0].screen.attributes.disabel_elements: the game knows no setting", GoesOn},
             {"Campaigns.json",
              attributes + "/dynamic_labels",
              {{"of", {50}}},
              R"(campaigns[0].screen.attributes.dynamic_labels: the screen has no part "of")",
              GoesOn},
             {"Campaigns.json", attributes + "/disable_elements", Json::array({"ribon"}),
              R"(campaigns[0].screen.attributes.disable_elements: the screen has no part "ribon")", GoesOn},
             {"Campaigns.json",
              context,
              {{"itmes", second["productContext"]["items"]}},
              "campaigns[0].products[0].productContext.itmes: the game knows no setting"},
             {"Campaigns.json", context, Json::object(), "products[0].productContext: it gives nothing"},
             {"Campaigns.json", items, {{"bonsu", "hop"}, {"count", 5}}, "items[0].bonsu: the game knows no setting"},
             {"Campaigns.json", context + "/old_price_multiplier", 0.5,
              "productContext.old_price_multiplier: the old price has to be higher"},
             {"Campaigns.json", context + "/old_price_multipier", 2,
              "productContext.old_price_multipier: the game knows no setting", GoesOn},
             {"Campaigns.json", context + "/title", "product.boster_pack",
              R"(productContext.title: there is no text "product.boster_pack")", GoesOn},
             {"Campaigns.json",
              "/campaigns/0/if",
              {{"levl_number", 3}},
              "campaigns[0].if.levl_number: no moment of the game tells this",
              NothingOpens},
             {"Campaigns.json", "/campaigns/1", campaigns["campaigns"][0],
              R"(campaigns[1].name: another one has the name "sale")", GoesOn},
             {"Campaigns.json", "/offers/1", campaigns["offers"][0],
              R"(offers[1].name: another one has the name "sale")", GoesOn},
             {"Campaigns.json", "/campaigns/0/screen/portraitUrl", "", "campaigns[0] can't be shown. Creative url",
              NothingOpens},
             {"Campaigns.json", "/campaigns/0/products/1", second,
              "campaigns[0] can't be shown. The bundle has too few", NothingOpens},
             {"Campaigns.json", "/campaigns/0/spot", "weekend", "offers[0].spot: no campaign waits at", NothingOpens},
             {"Campaigns.json", "/campaigns/1", elsewhere,
              R"(campaigns[1].spot: neither the game nor an offer or a link here asks for "weekend_bagde")", GoesOn},
             {"Campaigns.json", "/campaigns/1", news,
              R"(campaigns[1].products: "news_store" leads to "home_coin", where no campaign waits)", GoesOn},
             {"Campaigns.json",
              "/campaigns/0/destination",
              {{"value", "pimbrel://open_spot_home_coin"}},
              R"(campaigns[0].destination: it leads to "home_coin", where no campaign waits)",
              GoesOn},
             {"Campaigns.json", "/campaigns/0/screen/bgBlurred", true, "campaigns[0].screen.bgBlurred: the game blurs",
              GoesOn},
             {"Campaigns.json", "", plain, "offers[0].badgeCreative: there is no badge"},
             {"Campaigns.json", "/offers/0/spot", "wheel_badge",
              R"(offers[0].spot: its campaign waits at "weekend_badge")", NothingOpens},
             {"Campaigns.json",
              "/campaigns/0/if",
              {{"level_number", {{"from", 3}}}},
              "campaigns[0].if.level_number: a tap on a badge doesn't tell this",
              NothingOpens},
             {"Campaigns.json", "/campaigns/0/perSession", 1,
              "campaigns[0].perSession: after that its badge opens nothing", NothingOpens},
             {"Campaigns.json", "/campaigns/0/spot", "", "campaigns[0].spot: without one it never comes"},
             {"Campaigns.json", "/campaigns/1", passWith("/screen/attributes/currency", "star"),
              R"(campaigns[1]: the game has no currency "star")", GoesOn},
             {"Campaigns.json", "/campaigns/1", passWith("/screen/attributes/header_id", "header_defualt"),
              R"(campaigns[1]: BattlePassConfig.json has no header "header_defualt")", GoesOn},
             {"Campaigns.json", "/campaigns/1", passWith("/screen/attributes/stages/stage_2", -3),
              "campaigns[1]: stage_2 is not available", GoesOn},
             {"Campaigns.json", "/campaigns/1", storeWith("/products/0/productContext/tag", "faest"),
              R"(campaigns[1]: no row of the store has the tag "faest" of booster_feast)", GoesOn},
             {"Campaigns.json", "/campaigns/1", storeWith("/products/0/productContext/items/0/size", "Bigg"),
              R"(campaigns[1]: the size "Bigg" in booster_feast is neither Big nor Small)", GoesOn},
             {"Campaigns.json", "/campaigns/1", lostNews, "campaigns[1].products[0].link: the game knows no such place",
              GoesOn},
             {"Campaigns.json", context + "/available_for_getting", "3 times",
              "productContext.available_for_getting: expected a number of 1 or more", GoesOn},
             {"Campaigns.json", "/campaigns/1", passWith("/products/0/productContext/items/0/stage", 2),
              "campaigns[1]: [BattlePassService] There should be only one item for stage=1", GoesOn},
             {"Campaigns.json",
              "/campaigns/1",
              {{"name", "daily_gift"},
               {"spot", "daily_gift"},
               {"screen", {{"type", "Custom"}, {"screenId", "daily_gift"}}},
               {"products", Json::array({second})}},
              "campaigns[1]: Missing required product with source BonusProduct",
              GoesOn},
             {"Campaigns.json", "/campaigns/1", nextPass,
              R"(campaigns[1].screen.attributes.product_id: whoever bought it in "star_pass")", GoesOn},
             {"Campaigns.json", "/campaigns/1", passWith("/name", "summer_pass"),
              R"(campaigns[1].screen.attributes.id: it goes on with what was reached in "star_pass")", GoesOn},
             {"Campaigns.json", "/offers/0/name", "sail", R"(offers[0].name: no campaign is called "sail")", GoesOn},
             {"Campaigns.json", "/campaigns/0/type", "rewarded_video",
              "campaigns[0].products[0].productType: only a mixed campaign"},
             {"Campaigns.json", "/campaigns/0/products", Json::array(), "campaigns[0].products: there is nothing",
              NothingOpens},
             {"Campaigns.json", "/campaigns/0/screen/type", "NoUI", "campaigns[0].screen.type: without a type"},
             {"Campaigns.json",
              "/campaigns/0/if",
              {{"level_number", {{"form", 3}}}},
              "campaigns[0].if.level_number: expected a value, or"},
             {"Campaigns.json", "/campaigns/0/if/level_number/from", "3",
              "campaigns[0].if.level_number: expected a value, or"},
             {"Campaigns.json", product + "/productType", "NonConsumable",
              "products[0].productType: Store.json sells it as another kind", GoesOn},
             {"Campaigns.json", "/offers/0/startsAfterHours", -1, "offers[0].startsAfterHours: it can't have begun"},
             {"Campaigns.json", "/offers/0/hours", 0, "offers[0].hours: an offer needs some time"},
             {"Campaigns.json", "/offers/0/everyDay", 7, "offers[0].everyDay: there is no member"},
             {"Campaigns.json", "/offers/0/everyDays", 7.5, "offers[0].everyDays: expected whole days"},
             {"Campaigns.json", "/offers/0/hours", 200, "offers[0].everyDays: it can't begin again before"},
             {"Campaigns.json", "/offers/0/spot", "steps_badge", R"(offers[0].spot: "lto_positions" has no place)"},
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
              "RemoteConfig.json: progress_chest_config[0].items[0]: the game can't give 2", GoesOn},
             {"RemoteConfig.json", "/progress_chest_config", Json::array({{{"items", gifts[0]["items"]}}}),
              "progress_chest_config[0]: a chest takes some boards", GoesOn},
             {"RemoteConfig.json", "/daily_challenge_config", Json(std::vector(4, days)),
              "daily_challenge_config[3]: the calendar shows three chests", GoesOn},
             {"RemoteConfig.json",
              "/daily_gift_config",
              {{"grades", gifts}, {"daily_gift_mode", "cycle"}},
              "daily_gift_config.daily_gift_mode: expected one of loop, last_reward",
              GoesOn},
             {"RemoteConfig.json",
              "/daily_gift_config",
              {{"grads", gifts}},
              "daily_gift_config.grads: there is no member of this name",
              GoesOn},
             {"RemoteConfig.json", "/daily_gift_config", Json::array(), "daily_gift_config: there are no gifts",
              GoesOn},
             {"RemoteConfig.json", "/daily_gift_config",
              Json::array({{{"daily_gift_time", "60"}, {"items", gifts[0]["items"]}}}),
              "daily_gift_config[0].daily_gift_time: expected a number", GoesOn},
             {"RemoteConfig.json",
              "/lto_positions",
              {{"left", "weekend_badge"}},
              "lto_positions.left: expected a list",
              GoesOn},
             {"RemoteConfig.json",
              "/lto_positions",
              {{"left", {"weekend_badge"}}, {"rihgt", {"pass_badge"}}},
              "lto_positions.rihgt: the home screen has no such group",
              GoesOn},
             {"RemoteConfig.json",
              "/battle_pass_paid_popup_placement",
              {{"paid_trak", true}},
              "battle_pass_paid_popup_placement.paid_trak: the pass has no such place",
              GoesOn},
             {"RemoteConfig.json", "/autopause_enabled", "no", "autopause_enabled: expected something like", GoesOn},
             {"RemoteConfig.json", "/autopause_enabeld", false, "autopause_enabeld: the game knows no setting", GoesOn},
             {"Store.json",
              "/chain_pack",
              {{"price", -3}, {"currency", "EUR"}},
              "chain_pack.price: expected more than nothing, found -3",
              GoesOn},
             {"Store.json",
              "/chain_pack",
              {{"currency", "EUR"}},
              "chain_pack.price: expected more than nothing",
              GoesOn},
             {"Store.json",
              "/chain_pack",
              {{"price", 3}, {"currency", "EURO"}},
              R"(chain_pack.currency: expected three letters, such as EUR, found "EURO")",
              GoesOn},
             {"Store.json",
              "/monthly",
              {{"kind", "Subscription"}, {"price", 3}, {"currency", "EUR"}},
              "monthly.period: expected a time",
              GoesOn}}) {
        // The messages of the checks below don't say which row they belong to, so the trace adds
        // its text to each failure.
        SCOPED_TRACE(told);
        // A copy of the whole file, because the patch may add members or replace everything, which
        // couldn't be undone through the pointer alone.
        auto right = files[file];
        // The pointer creates what is missing on its way: "/campaigns/0/if/level_number/from"
        // makes both objects around "from", and "/campaigns/1" appends to a list of one.
        files[file][Json::json_pointer(member)] = value;
        // The "hop" of the files is counted as Transfer. The number is taken before the mistake is
        // written and has to be the same after the screen was opened and left.
        int hops = Owned(BaseCurrencyType::Transfer);
        Write();
        // The second sync finds the same mistake again, which must not be told a second time.
        Write();
        // The badge of the good offer is still there from before. So this waits for it to go when
        // the row expects NoOffer, and is met at once if it stays for the other effects.
        PlayUntil("what the mistake costs", [&] { return HasBadge() == (effect != NoOffer); });
        if (auto badge = World::FindActive("OfferBadge")) {
            badge->Require<Button>().Click();
            Play(1);
        }
        auto screen = World::FindActive("BundleCreativePanel");
        // Without a badge nothing was tapped, so NoOffer expects no screen, just as NothingOpens
        // does.
        EXPECT_EQ(screen != nullptr, effect == GoesOn);
        if (screen)
            Tap("Leave");
        EXPECT_EQ(Told(told), 1);
        // The name of the file may appear in one message only. This catches follow-up complaints
        // that the check above would miss because they are worded differently.
        EXPECT_EQ(Told(file), 1);
        // A screen that failed to open must not leave the input blocked, or the player couldn't go
        // on.
        EXPECT_FALSE(EventSystem::IsBlocked());
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);

        // From here the row is undone. The good file is written before the messages are cleared,
        // so whatever this sync reports is dropped as well.
        files[file] = right;
        Write();
        Forget();
        // Mending the file is enough to bring the offer back without a restart. The wait also
        // gives the next row the badge it starts from.
        PlayUntil("the mended offer", HasBadge);
    }
}

} // namespace Corvanne::Pimbrel
