/*
 * Runs OrbiskManager on local JSON files and checks the campaigns, offers, features and reports
 * that come out. The fixture writes a packaged file and an own file that lies over it; Start()
 * reads both, and a later change counts from the next Sync(). Callbacks are awaited with Settle()
 * before a test looks at them. Offers depend on the clock, so tests move Time forwards and back,
 * and what is remembered between runs lies in Preferences. Mistakes in the files are collected in
 * errors, which several tests expect to stay empty.
 */
#include "CampaignSdk/CampaignExtensions.hpp"
#include "CampaignSdk/Features.hpp"
#include "CampaignSdk/Lto.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Orbisk {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using LocalPluginTest = SdkTest;

// Null both when nothing is at the spot and when the campaign there is of another class, so that a
// test of the pointer checks the two at once. It asks aloud, as the game does, not silently.
template <class T>
std::shared_ptr<const T> CampaignAt(const std::string& spot)
{
    return std::dynamic_pointer_cast<const T>(OrbiskManager::CampaignFor(spot));
}

TEST_F(LocalPluginTest, AnEntryBecomesTheCampaignOfItsKind)
{
    WritePackaged(R"({ "campaigns": [
        { "name": "undo", "spot": "undo_tapped", "type": "rewarded_video", "screen": { "type": "NoUI" },
          "products": [ { "productId": "undo_video", "productType": 3, "count": 2,
            "productContext": { "items": [ { "bonus": "cancel_move", "count": 2 } ] } } ] },
        { "name": "sale", "spot": "home_coins", "type": "limited_time_offer",
          "screen": { "type": "Custom", "screenId": "sale_popup", "attributes": { "title": "Sale" } },
          "products": [ { "productId": "pack", "productType": "NonConsumable",
                          "cardCreative": { "title": "All", "attributes": { "big": true } } } ] },
        { "name": "picture", "spot": "news", "type": "notification",
          "screen": { "type": "Image", "portraitUrl": "a.png", "buttonCloseTimeout": 3, "bgOpacity": 50 } },
        { "name": "other_game", "spot": "more", "type": "cross_promo", "screen": { "type": "Image" },
          "destination": { "type": "Link", "value": "https://example.com" } },
        { "name": "ad", "spot": "pause", "type": "interstitial",
          "splashscreen": { "type": "Popup", "exactTime": 3, "isForced": true } },
        { "name": "strip", "spot": "banner_default", "type": "banner", "position": "Top" },
        { "name": "stars", "spot": "win", "type": "rate_and_review" } ] })");
    Start();

    auto video = CampaignAt<RewardedVideoCampaign>("undo_tapped");
    ASSERT_TRUE(video);
    EXPECT_EQ(video->Name, "undo");
    EXPECT_TRUE(std::dynamic_pointer_cast<const NoUiCreative>(video->Creative));
    // Product type 3 makes a RewardProduct. Its own count of 2 and the count of 2 in the payout
    // are read from different places, the entry and its productContext.
    EXPECT_EQ(std::dynamic_pointer_cast<const RewardProduct>(video->Products.at(0))->Count, 2);
    EXPECT_EQ(video->Products[0]->Payout.at(0).Quantity, 2);

    auto sale = CampaignAt<InAppCampaign>("home_coins");
    ASSERT_TRUE(sale);
    // The class tells how the campaign is handled and Type what the file called it: a limited-time
    // offer is an InAppCampaign too.
    EXPECT_EQ(sale->Type, CampaignType::LtoInApp);
    auto screen = std::dynamic_pointer_cast<const CustomCreative>(sale->Creative);
    EXPECT_EQ(screen->CreativeId(), "sale_popup");
    EXPECT_EQ(screen->Attributes.at("title"), Utilities::BoxedValue("Sale"));
    EXPECT_EQ(sale->Products.at(0)->Creative->Attributes.at("big"), Utilities::BoxedValue(true));
    EXPECT_FALSE(std::dynamic_pointer_cast<const InAppProduct>(sale->Products[0])->IsConsumable);
    EXPECT_EQ(OrbiskManager::InAppProducts().at(0)->Id, "pack");

    auto picture = std::dynamic_pointer_cast<const ImageCreative>(CampaignAt<NotificationCampaign>("news")->Creative);
    EXPECT_EQ(picture->Portrait, "a.png");
    EXPECT_EQ(picture->ButtonCloseTimeout, 3);
    EXPECT_EQ(picture->Background->Opacity, 50);

    auto promo = CampaignAt<ExternalPromoCampaign>("more");
    ASSERT_TRUE(promo) << "where it leads decides, not its type";
    EXPECT_EQ(promo->Type, CampaignType::CrossPromo);
    // The entry lists no products, but the campaign still has one with the fake id, so
    // products.at(0) is valid.
    EXPECT_EQ(promo->Products.at(0)->Id, ProductDef::FakeProductId);

    auto splash = std::dynamic_pointer_cast<const PopupSplash>(CampaignAt<InterstitialCampaign>("pause")->Screen);
    EXPECT_TRUE(splash->Time == 3 && splash->IsForced);
    EXPECT_EQ(CampaignAt<BannerCampaign>("banner_default")->Position, BannerPosition::Top);
    EXPECT_TRUE(CampaignAt<RateReviewCampaign>("win"));
    EXPECT_FALSE(OrbiskManager::CampaignFor("nowhere"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(LocalPluginTest, TheOwnFileLiesOverThatOfTheGameAndCountsAtTheNextSync)
{
    WritePackaged(R"({ "campaigns": [ { "name": "a", "spot": "one" }, { "name": "b", "spot": "two" } ] })");
    // An entry replaces the packaged one of the same name, so "b" loses its spot and "two" is left
    // empty. "c" is new and goes before the packaged "a" at the same spot.
    WriteOwn(R"({ "campaigns": [ { "name": "b", "spot": "" }, { "name": "c", "spot": "one" } ] })");
    Start();
    EXPECT_EQ(OrbiskManager::CampaignFor("one")->Name, "c");
    EXPECT_FALSE(OrbiskManager::CampaignFor("two"));

    std::vector<std::string> heard;
    // The subscription follows the campaign by its name, not the spot: it hears of "c" after that
    // moved to "two", and gets null once no file has it. Subscribing alone reports nothing.
    auto hearing =
        CampaignExtensions::SubscribeOnUpdates(*OrbiskManager::CampaignFor("one"), [&](CampaignPtr campaign) {
            heard.push_back(campaign ? Utilities::EnumText(campaign->Type) : "gone");
        });
    // "b" is no longer overridden and returns to "two", but "c" from the own file goes first
    // there. "one" falls back to the packaged "a".
    WriteOwn(R"({ "campaigns": [ { "name": "c", "spot": "two", "type": "bonus_inapp" } ] })");
    OrbiskManager::Sync();
    Settle();
    EXPECT_EQ(OrbiskManager::CampaignFor("two")->Name, "c");
    EXPECT_EQ(OrbiskManager::CampaignFor("one")->Name, "a");
    WriteOwn("{}");
    OrbiskManager::Sync();
    Settle();
    EXPECT_THAT(heard, ElementsAre("bonus_inapp", "gone"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(LocalPluginTest, MistakesAreNamedOnceAndTheRestGoesOn)
{
    WritePackaged(R"({ "campaigns": [ { "name": "a", "spot": "one" } ] })");
    // The position counts from 1: the second line is " [ oops", so the o stands in column 4.
    // Start() and Sync() both read the broken file, and one message must come of it.
    WriteOwn("{ \"campaigns\":\n [ oops ] }");
    Start();
    OrbiskManager::Sync();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Campaigns.json: line 2, column 4: this is not valid JSON")));
    EXPECT_TRUE(OrbiskManager::CampaignFor("one"));

    errors.clear();
    // The mistake costs "b" alone, and "c" behind it is still read.
    WriteOwn(R"({ "campaigns": [ { "name": "b", "spott": "two" }, { "name": "c", "spot": "three" } ] })");
    OrbiskManager::Sync();
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Campaigns.json: campaigns[0].spott: there is no member of this name")));
    EXPECT_TRUE(OrbiskManager::CampaignFor("three"));

    errors.clear();
    WriteOwn(R"({ "campaigns": [ { "name": "b", "type": "video" } ] })");
    OrbiskManager::Sync();
    EXPECT_THAT(errors, ElementsAre(AllOf(HasSubstr("campaigns[0].type: expected one of subscription, interstitial, "),
                                          HasSubstr(", found \"video\""))));
}

TEST_F(LocalPluginTest, ASlipOfAnyKindCostsItsOwnEntryUntilItIsMended)
{
    WritePackaged(R"({ "campaigns": [ { "name": "a", "spot": "one" } ] })");
    const std::string good = R"({ "name": "b", "spot": "two" })";
    // One broken file, the start of the message it must cause, and whether the good entry "b" is
    // lost with it.
    struct Slip {
        std::string file;
        const char* place;
        bool costsAll = false; // there is no other entry
    };
    for (auto& [file, place, costsAll] : std::vector<Slip>{
             {R"({"campaigns": 5})", "campaigns: expected a list, found 5", true},
             {R"({"campaigns": {"name": "b"}})", "campaigns: expected a list, found", true},
             {R"({"campaigns": null})", "campaigns: expected a list, found null", true},
             {R"({"campains": []})", "campains: there is no member of this name", true},
             {R"({"campaigns": [7, )" + good + "]}", "campaigns[0]: expected an object, found 7"},
             {R"({"campaigns": [{"spot": "two"}, )" + good + "]}", "campaigns[0]: it has no name"},
             {R"({"campaigns": [{"name": "c", "if": 5}, )" + good + "]}",
              "campaigns[0].if: expected an object, found 5"},
             {R"({"campaigns": [{"name": "c", "products": {}}, )" + good + "]}",
              "campaigns[0].products: expected a list"},
             {R"({"campaigns": [{"name": "c", "spot": "x", "spot": "y"}, )" + good + "]}",
              "campaigns[0].spot: it stands there twice"},
             {R"({"campaigns": [)" + good + ", " + good + "]}", R"(campaigns[1].name: another one has the name "b")"},
             {R"({"offers": "none", "campaigns": [)" + good + "]}", "offers: expected a list, found"},
             {R"({"server": [], "campaigns": [)" + good + "]}", "server: expected an object, found"},
             {R"({"server": {"downloads": 3}, "campaigns": [)" + good + "]}", "server.downloads: expected an object"},
         }) {
        WriteOwn(file);
        Start();
        OrbiskManager::Sync();
        // The exchange empties the list for the next round. The check after the loop therefore
        // covers what the mended files caused, which must be nothing.
        EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Campaigns.json: " + std::string(place)))) << file;
        // The packaged campaign has to survive every one of these slips.
        EXPECT_TRUE(OrbiskManager::CampaignFor("one")) << file;
        EXPECT_EQ(OrbiskManager::CampaignFor("two") == nullptr, costsAll) << file;
        WriteOwn(R"({"campaigns": [)" + good + "]}");
        OrbiskManager::Sync();
        EXPECT_TRUE(OrbiskManager::CampaignFor("two")) << file;
        // The next round has to read its file as a first start does, without this round's state.
        OrbiskManager::ShutDown();
    }
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(LocalPluginTest, ACampaignAsksForParametersAndComesOnlySoOften)
{
    WritePackaged(R"({ "campaigns": [
        { "name": "late", "spot": "win", "if": { "level_number": { "from": 3 }, "mode": "daily" } },
        { "name": "twice", "spot": "undo", "type": "rewarded_video", "perSession": 2 } ] })");
    Start();
    // All conditions must hold, and a parameter that isn't passed fails its condition. "from"
    // includes its bound: level 3 is enough.
    EXPECT_FALSE(OrbiskManager::CampaignFor("win"));
    EXPECT_FALSE(OrbiskManager::CampaignFor("win", {{"level_number", 2}, {"mode", "daily"}}));
    EXPECT_FALSE(OrbiskManager::CampaignFor("win", {{"level_number", 3}, {"mode", "regular"}}));
    EXPECT_TRUE(OrbiskManager::CampaignFor("win", {{"level_number", 3}, {"mode", "daily"}}));
    EXPECT_TRUE(OrbiskManager::IsCampaignAvailable("late", "win", {{"level_number", 4}, {"mode", "daily"}}));

    for (int showing = 0; showing < 2; ++showing) {
        // Asking at the spot opens a new showing, and the reports that follow belong to it. Two
        // rounds with two reports each make two showings, which uses up perSession; counting
        // reports would have used it up after the first round.
        ASSERT_TRUE(OrbiskManager::CampaignFor("undo"));
        // Several reports tell of one showing.
        OrbiskManager::TrackImpression(CampaignType::RewardedVideo);
        OrbiskManager::TrackAdsImpression(CampaignType::RewardedVideo, ApplovinAdsImpression());
    }
    EXPECT_FALSE(OrbiskManager::CampaignFor("undo"));
    // The limit belongs to the session, so a reset makes the campaign available again.
    OrbiskManager::ResetAndForceUpdate();
    EXPECT_TRUE(OrbiskManager::CampaignFor("undo")) << "a new session has begun";
}

TEST_F(LocalPluginTest, WhatIsAskedAndToldStandsInTheLogButSilentLooksDoNot)
{
    WritePackaged(R"({ "campaigns": [ { "name": "undo_video", "spot": "undo_tapped", "type": "rewarded_video" },
                                      { "name": "hop_video", "spot": "hop_tapped", "type": "rewarded_video" } ] })");
    Start();
    // Start() has written lines of its own; what follows is compared against this state or cut off
    // behind it.
    auto before = Sent();
    OrbiskManager::CampaignFor("hop_tapped", {}, true);
    EXPECT_EQ(Sent(), before);
    // Moves the clock on by a frame, which is the .06 in the time expected below.
    PlayFrames(1);
    OrbiskManager::CampaignFor("undo_tapped", {{"level_number", 8}});
    // A silent look must not become the campaign that reports are booked on: the click below still
    // goes to undo_video, which was asked for aloud.
    OrbiskManager::CampaignFor("hop_tapped", {}, true);
    OrbiskManager::TrackProductClickFor(CampaignType::RewardedVideo, "undo");
    OrbiskManager::TrackIncomeTransaction("Ad", {{"coins", 5, 9}});
    OrbiskManager::TrackInAppFor({"pack", "4.99", "EUR"}, {.TransactionId = "t1", .PurchaseToken = "secret"});
    auto lines = Sent().substr(before.size());
    // The first new line is the request at undo_tapped, so the silent look before it has left
    // none.
    EXPECT_THAT(lines, testing::StartsWith(R"({"at":"2026-01-15T12:00:00.06","to":"Orbisk","spot":"undo_tapped",)"
                                           R"("params":{"level_number":8},"campaign":"undo_video"})"));
    EXPECT_THAT(lines, HasSubstr(R"("report":"product_click","campaign":"undo_video","product":"undo"})"));
    EXPECT_THAT(lines, HasSubstr(R"("bonuses":[{"BonusName":"coins","Quantity":5,"FinalBalance":9}])"));
    EXPECT_THAT(lines, HasSubstr(R"("transaction":"t1")"));
    // The transaction's id is logged, the purchase token isn't.
    EXPECT_THAT(lines, testing::Not(HasSubstr("secret")));
    EXPECT_TRUE(OrbiskManager::HasProcessedPurchase("pack"));
}

TEST_F(LocalPluginTest, OffersComeChangeAndEndOnTheMainThread)
{
    WriteOwn(R"({ "offers": [ { "name": "weekend", "spot": "badge", "hours": 48,
                                "badgeCreative": { "labelText": "Weekend", "hasTimer": true } },
                              { "name": "after", "spot": "badge", "hours": 1, "startsAfterHours": 72 } ] })");
    std::vector<std::string> heard;
    auto main = std::this_thread::get_id();
    // Makes a listener that notes the event and the offer's name, and checks that it is called on
    // the thread of the test.
    auto hear = [&](std::string what) {
        return [&, what](const LtoInfo& offer) {
            EXPECT_EQ(std::this_thread::get_id(), main);
            heard.push_back(what + " " + offer.CampaignName);
        };
    };
    Disposables hearing;
    hearing += OrbiskManager::Lto::OnAdded().Subscribe(hear("added"));
    hearing += OrbiskManager::Lto::OnUpdated().Subscribe(hear("updated"));
    hearing += OrbiskManager::Lto::OnRemoved().Subscribe(hear("removed"));
    hearing += OrbiskManager::Lto::OnFinished().Subscribe(hear("finished"));
    Start();
    EXPECT_THAT(heard, ElementsAre("added weekend"));
    auto offer = OrbiskManager::Lto::GetActiveLtoOffers().at(0);
    EXPECT_EQ(offer.BadgeCreative->LabelText, "Weekend");
    // The clock of the fixture starts at 12:00 on 15 January 2026, and 48 hours later is the 17th.
    EXPECT_EQ(offer.EndTime.ToText(), "2026-01-17T12:00:00Z");

    // The end moves to 71 hours from the first start, one hour before "after" begins, so that
    // there is a moment without an offer.
    WriteOwn(R"({ "offers": [ { "name": "weekend", "spot": "badge", "hours": 71 },
                              { "name": "after", "spot": "badge", "hours": 1, "startsAfterHours": 72 } ] })");
    OrbiskManager::Sync();
    Settle();
    EXPECT_EQ(OrbiskManager::Lto::GetActiveLtoOffers().at(0).EndTime.ToText(), "2026-01-18T11:00:00Z");
    Time::Advance(71 * 3600);
    Settle();
    Time::Advance(3600);
    Settle();
    // An offer that runs out is finished but not removed. One that is completed by the game is
    // both, as shown next.
    EXPECT_THAT(heard, ElementsAre("added weekend", "updated weekend", "finished weekend", "added after"));

    heard.clear();
    OrbiskManager::Lto::CompleteActiveLto("after");
    Settle();
    EXPECT_THAT(heard, ElementsAre("removed after", "finished after"));
    OrbiskManager::Sync();
    Settle();
    EXPECT_THAT(OrbiskManager::Lto::GetActiveLtoOffers(), IsEmpty()) << "what was taken never comes back";
    // The offer is over already, but completing it still has to be remembered.
    OrbiskManager::Lto::CompleteActiveLto("weekend"); // by who had it open when it ended
    // Back to 48 hours after the start, when "weekend" would still run and "after" hasn't begun.
    // As "weekend" was completed, nothing may appear.
    Time::Advance(-24 * 3600);
    Settle();
    EXPECT_THAT(OrbiskManager::Lto::GetActiveLtoOffers(), IsEmpty());
}

// Nobody knows at that moment that it is wrong.
TEST_F(LocalPluginTest, AWrongClockHidesAnOfferAndNeverTakesIt)
{
    WriteOwn(R"({ "offers": [ { "name": "weekend", "spot": "badge", "hours": 48 } ] })");
    // Moves the clock by days and gives the date on which the offer ends now, or "none". The
    // sizeof counts the closing zero as well, hence the 1 less for the ten characters of a date.
    auto endAfter = [this](double days) {
        Time::Advance(days * 24 * 3600);
        Settle();
        auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
        return offers.empty() ? "none" : offers[0].EndTime.ToText().substr(0, sizeof "2026-01-17" - 1);
    };
    // The clock is wrong at the very first start by this many days. The offer must be there even
    // so, and after the correction end as if the clock had been right all along.
    for (double atFirst : {-200., 365., 0.}) {
        // Each round is a first start, so the dates remembered from the round before have to go.
        Preferences::DeleteAll();
        Time::Advance(atFirst * 24 * 3600);
        Start();
        EXPECT_EQ(OrbiskManager::Lto::GetActiveLtoOffers().size(), 1u) << atFirst;
        EXPECT_EQ(endAfter(-atFirst), "2026-01-17") << atFirst;
        for (double days : {200., -10., -400.}) {
            // Far ahead the offer is over and hidden; back in the past it is on show. Either way
            // the reverse step must bring the old end back, so neither may be remembered as final.
            EXPECT_EQ(endAfter(days) == "none", days == 200) << days;
            EXPECT_EQ(endAfter(-days), "2026-01-17") << days;
        }
        OrbiskManager::ShutDown();
    }
}

TEST_F(LocalPluginTest, AnOfferComesAgainAndNothingOfAnOlderRoundIsTakenForIt)
{
    // A round lasts 48 hours and the next begins 7 days after the last one began. Names and ids
    // carry the day on which the round started, so that purchases and bonuses of one round aren't
    // taken for those of another.
    WriteOwn(R"({ "campaigns": [ { "name": "pass", "spot": "badge",
                      "screen": { "type": "Custom", "screenId": "default_store",
                                  "attributes": { "id": "first", "product_id": "premium" } },
                      "products": [ { "productId": "gift", "productType": "Bonus" },
                                    { "productId": "premium", "productType": "NonConsumable" } ] },
                    { "name": "after", "spot": "over", "if": { "campaign": "pass" } } ],
                  "offers": [ { "name": "pass", "spot": "badge", "hours": 48, "everyDays": 7 } ] })");
    Preferences::SetText("Orbisk.Offer.pass", "2026-01-07T12:00:00Z"); // it was over long ago
    Start();
    auto after = [this](double days) {
        Time::Advance(days * 24 * 3600);
        Settle();
        auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
        return offers.empty() ? "" : offers.at(0).CampaignName;
    };
    // The remembered start is 7 January, so the rounds begin on the 7th, 14th and 21st at noon. On
    // the 15th the second one runs; the first has the plain name without a date.
    EXPECT_EQ(after(0), "pass@2026-01-14");
    auto campaign = CampaignAt<MixedCampaign>("badge");
    EXPECT_EQ(campaign->Name, "pass@2026-01-14");
    // The ids in the creative's attributes are dated along with the product, or the creative would
    // point to a product that doesn't exist.
    EXPECT_EQ(campaign->Creative->Attributes.at("id"), Utilities::BoxedValue("first@2026-01-14"));
    EXPECT_EQ(campaign->Creative->Attributes.at("product_id"), Utilities::BoxedValue("premium@2026-01-14"));
    EXPECT_EQ(OrbiskManager::InAppProducts().at(0)->Id, "premium@2026-01-14");
    // A condition on "pass" is also met by the dated name of a round.
    EXPECT_TRUE(OrbiskManager::CampaignFor("over", {{"campaign", campaign->Name}}));

    // The bonus has no date in its id. It is gone from this round, which leaves the paid product,
    // and is back in the next one, which has both.
    OrbiskManager::TrackFreeBonusGranted("gift");
    EXPECT_EQ(CampaignAt<MixedCampaign>("badge")->Products.size(), 1u);
    OrbiskManager::Lto::CompleteActiveLto("pass@2026-01-14");
    EXPECT_EQ(after(0), "");
    EXPECT_EQ(after(6), "pass@2026-01-21");
    EXPECT_EQ(CampaignAt<MixedCampaign>("badge")->Products.size(), 2u);
    // Completing concerns one round. Back on the 15th that round stays hidden, while the 7th shows
    // the first one, which nobody completed.
    EXPECT_EQ(after(-6), "") << "this one is done";
    EXPECT_EQ(after(-8), "pass") << "this one isn't";
    // 364 days are 52 rounds after 7 January 2026, which is 6 January 2027. Going back 350 days
    // leaves 14, the 21st.
    EXPECT_EQ(after(364), "pass@2027-01-06");
    EXPECT_EQ(after(-350), "pass@2026-01-21");
    // Exactly 48 hours after the round began: the end itself no longer belongs to it.
    EXPECT_EQ(after(2), "");
    EXPECT_THAT(errors, IsEmpty());
}

// Whoever paid for a pass has it until the day that it named.
TEST_F(LocalPluginTest, ARoundEndsWhenItSaidWhateverTheClockDidBefore)
{
    // 336 hours are 14 days, so each round ends at the moment when the next begins, and some round
    // has to be there at any time.
    WriteOwn(R"({ "offers": [ { "name": "pass", "spot": "badge", "hours": 336, "everyDays": 14 } ] })");
    struct Profile {
        std::string dates;   // of a version whose offers came once, and took a new date for each wrong clock
        double clockAhead;   // by days, at the first start
        const char* present; // on 15 January
    };
    // The rounds can be counted backwards from a start that lies ahead: with a clock 20 days ahead
    // the first is on 4 February, and 28 days earlier is 7 January, the round that holds the 15th.
    // An older start counts forwards: 1 January + 14 days gives a round that begins on the 15th. A
    // text that is no date is treated like none.
    for (auto& [dates, clockAhead, present] : std::vector<Profile>{
             {"", 0, "pass"},
             {"", 20, "pass@2026-01-07"},
             {"", 365, "pass@2026-01-02"},
             {"", -365, "pass"},
             {"2026-01-03T12:00:00Z", 0, "pass"},
             {"2026-01-01T12:00:00Z", 0, "pass@2026-01-15"},
             {"2026-02-04T12:00:00Z 2026-01-03T12:00:00Z", 0, "pass"},
             {"2026-01-03T12:00:00Z 2025-01-03T12:00:00Z", 0, "pass"},
             {"2026-02-04T12:00:00Z", 0, "pass@2026-01-07"},
             {"2025-06-01T12:00:00Z", 0, "pass"},
             {"yesterday", 0, "pass"},
         }) {
        SCOPED_TRACE(fmt::format("{} {}", dates, clockAhead));
        Preferences::DeleteAll();
        Preferences::SetText("Orbisk.Offer.pass", dates);
        Time::Advance(clockAhead * 24 * 3600);
        Start();
        // The clock is put right after the start, so from here on each profile looks at the same
        // days.
        Time::Advance(-clockAhead * 24 * 3600);
        Settle();
        std::map<std::string, LtoInfo> rounds;
        std::vector<std::string> names;
        double day = 0;
        // Days since 15 January, not steps: the exchange gives the day before, and the clock moves
        // by the difference. They jump back and forth and lie close to where rounds change, such
        // as 13.9 and 14 or 27.9 and 28.1.
        for (double next : {0., 5., 13.9, 14., 20., 19.9, 400., 27.9, 28.1, -3., -40., 0., 42., 34., 5.}) {
            Time::Advance((next - std::exchange(day, next)) * 24 * 3600);
            if (next == 42) // the game ends, and starts again
                OrbiskManager::ShutDown(), Start();
            Settle();
            auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
            ASSERT_EQ(offers.size(), 1u) << "there is no day without it";
            // Keeps the round as it was when first seen. A round that is met again must still have
            // the end that it named then.
            auto& round = rounds.try_emplace(offers[0].CampaignName, offers[0]).first->second;
            EXPECT_EQ(offers[0].EndTime, round.EndTime);
            // Of the rounds seen so far, exactly the one on show may span the present moment; this
            // catches rounds that overlap after a jump. Comparing addresses works because a map
            // doesn't move its elements.
            for (auto& [name, other] : rounds)
                EXPECT_EQ(other.StartTime <= Time::UtcNow() && other.EndTime > Time::UtcNow(), &other == &round)
                    << name << " on day " << next;
            names.push_back(offers[0].CampaignName);
        }
        EXPECT_EQ(names.front(), present);
        // The clock outlives the round of the loop, so the days are taken back before the next
        // profile.
        Time::Advance(-day * 24 * 3600);
        OrbiskManager::ShutDown();
    }
}

TEST_F(LocalPluginTest, WhileOffersStandAtASpotTheOneThatEndsFirstIsItsCampaign)
{
    // "next" runs from hour 168 to 216, "long" from 0 to 90 and "flash" from 1 to 3. "flash" lies
    // within "long" and ends first.
    WriteOwn(R"({ "campaigns": [ { "name": "next", "spot": "badge" }, { "name": "plain", "spot": "badge" },
                                 { "name": "long", "spot": "badge" }, { "name": "flash", "spot": "badge" } ],
                  "offers": [ { "name": "next", "spot": "badge", "startsAfterHours": 168, "hours": 48 },
                              { "name": "long", "spot": "badge", "hours": 90 },
                              { "name": "flash", "spot": "badge", "startsAfterHours": 1, "hours": 2 } ] })");
    Start();
    std::vector<std::string> found;
    // Steps, not moments: the clock stands at 0, 1, 3, 90, 168 and 216 hours. The last hour of an
    // offer is no longer part of it, so at 3 "flash" is over.
    for (int hours : {0, 1, 2, 87, 78, 48}) {
        Time::Advance(hours * 3600);
        Settle();
        auto offer = OrbiskManager::Lto::GetOfferAt("badge");
        found.push_back(OrbiskManager::CampaignFor("badge")->Name + " " + (offer ? offer->CampaignName : "-"));
    }
    // Without an offer the order in the file decides, so "next" is found at 90 hours although its
    // offer hasn't begun. "plain" is behind it and is not found.
    EXPECT_THAT(found, ElementsAre("long long", "flash flash", "long long", "next -", "next next", "next -"));
}

TEST_F(LocalPluginTest, APresentIsBookedOnTheCampaignThatWasOpenedLast)
{
    // All three campaigns give the same product, so its id can't tell which of them granted it.
    // The name serves as the spot too.
    auto campaign = [](std::string_view name, std::string_view type, std::string_view screen) {
        return fmt::format(R"({{ "name": "{0}", "spot": "{0}", "type": "{1}",
            "screen": {{ "type": "Custom", "screenId": "{2}" }},
            "products": [ {{ "productId": "gift", "productType": "Bonus" }} ] }})",
                           name, type, screen);
    };
    WritePackaged(R"({ "campaigns": [)" + campaign("letter", "bonus_inapp", "email_creative") + "," +
                  campaign("sale", "mixed", "default_store") + "," + campaign("chest", "mixed", "daily_gift") + "] }");
    Start();
    // Looks silently; asking aloud would change which campaign was opened last, and with it the
    // result of the next grant.
    auto left = [] {
        std::string names;
        for (auto name : {"letter", "sale", "chest"})
            names += OrbiskManager::CampaignFor(name, {}, true) ? std::string(name) + " " : "";
        return names;
    };
    for (auto name : {"letter", "sale", "chest"})
        OrbiskManager::CampaignFor(name);
    // "chest" was opened last and takes the grant, but with the screen daily_gift it isn't used up
    // by it. The others lose their only product, and are gone once it is booked on them.
    OrbiskManager::TrackFreeBonusGranted("gift");
    EXPECT_EQ(left(), "letter sale chest ") << "chests are filled again";
    OrbiskManager::CampaignFor("sale");
    OrbiskManager::TrackFreeBonusGranted("gift");
    EXPECT_EQ(left(), "letter chest ");
    OrbiskManager::CampaignFor("letter");
    OrbiskManager::TrackFreeBonusGranted("gift");
    EXPECT_EQ(left(), "chest ");
}

TEST_F(LocalPluginTest, FeaturesOfTheDataFolderLieOverThoseOfTheGame)
{
    // The files are joined member by member: "a" comes from the data folder, while "n" and "list"
    // are still those of the game.
    data.Write("Assets/StreamingAssets/RemoteConfig.json", R"({ "a": true, "n": 3, "list": [1, 2] })");
    data.Write("RemoteConfig.json", R"({ "a": false })");
    int updates = 0;
    auto hearing = OrbiskManager::Features::OnFeaturesUpdated().Subscribe([&] { ++updates; });
    using Features = OrbiskManager::Features;
    Start();
    EXPECT_TRUE(Features::IsCurrentFeaturesParsed());
    EXPECT_FALSE(Features::GetBool("a"));
    EXPECT_EQ(Features::GetNumber("n"), 3);
    // A list can be read as its JSON text.
    EXPECT_EQ(Features::GetString("list"), "[1,2]");
    std::string text;
    EXPECT_FALSE(Features::TryGetString("n", text)) << "it is a number";

    data.Write("RemoteConfig.json", R"({ "n": 4 })");
    OrbiskManager::Sync();
    Settle();
    // Nothing was written since the last sync, so listeners must not be called again. The count
    // has run since before Start() and still comes to 1.
    OrbiskManager::Sync();
    Settle();
    EXPECT_EQ(updates, 1) << "the second time nothing was new";
    // The data folder no longer names "a", so the game's value is back and not the last one seen.
    EXPECT_TRUE(Features::GetBool("a"));
    EXPECT_EQ(Features::GetNumber("n"), 4);
}

TEST_F(LocalPluginTest, TheServersClockMayBeAheadOrKeptBack)
{
    // The server's clock is 60 seconds ahead, which the sync time shows as 60000 ms between the
    // remote and the local time.
    WriteOwn(R"({ "server": { "time": 60 } })");
    int loaded = 0;
    auto hearing = OrbiskManager::OnConfigLoaded().Subscribe([&] { ++loaded; });
    Start();
    EXPECT_EQ(loaded, 1);
    auto time = OrbiskManager::LastContextSyncTime().value();
    EXPECT_EQ(time.RemoteTimeMillis - time.LocalTimeMillis, 60000);
    WriteOwn(R"({ "server": { "time": "withheld" } })");
    OrbiskManager::Sync();
    Settle();
    EXPECT_EQ(loaded, 2);
    // Without a time from the server the config still counts as loaded, but the sync time of
    // before must not be kept.
    EXPECT_FALSE(OrbiskManager::LastContextSyncTime());
}

TEST_F(LocalPluginTest, ThePackagedFilesAndTheExampleCanBeRead)
{
    for (auto file : {"Quellon-GPS.json", "Campaigns.example.json"}) {
        auto text = Utilities::SafeFile::Read(PackagedAssets() / "StreamingAssets" / file);
        ASSERT_TRUE(text) << file;
        WritePackaged(*text);
        // The same text lies in both places, which also checks that entries replace their
        // namesakes across the two files without a complaint.
        WriteOwn(*text);
        Start();
        EXPECT_THAT(errors, IsEmpty());
        // The second file needs a start of its own, or it would merely be synced.
        OrbiskManager::ShutDown();
    }
}

TEST_F(LocalPluginTest, OnEveryDayOfAYearThereIsAPassAndSomethingElse)
{
    WritePackaged(*Utilities::SafeFile::Read(PackagedAssets() / "StreamingAssets/Quellon-GPS.json"));
    Start();
    Time::Advance(24 * 3600); // the first day has the pass alone
    // The counter starts at 24 because the clock has been moved on by a day already. Steps of 6
    // hours give four looks a day, 1456 in all, so a gap shorter than that could slip through.
    for (int hours = 24; hours < 365 * 24; hours += 6) {
        Settle();
        EXPECT_TRUE(OrbiskManager::Lto::GetOfferAt("pass_badge")) << hours;
        // The pass is one of the active offers, so more than one means that something else runs
        // beside it.
        EXPECT_GT(OrbiskManager::Lto::GetActiveLtoOffers().size(), 1u) << hours;
        Time::Advance(6 * 3600);
    }
}

TEST_F(LocalPluginTest, SessionsAreCountedFromRunToRun)
{
    // The number of the last run; Start() counts one on from it.
    Preferences::SetInt("User.Session", 7);
    Start();
    EXPECT_EQ(OrbiskManager::SessionNumber(), 8);
    EXPECT_EQ(OrbiskManager::ClientId(), Application::DeviceId());
    // The first line of the log names the session and the user, so that what follows can be
    // assigned to them.
    EXPECT_THAT(Sent().substr(0, Sent().find('\n')), HasSubstr(R"("session":8,"user":")" + Application::DeviceId()));
    int session = 0;
    auto hearing = OrbiskManager::OnSessionChanged().Subscribe([&](int number) { session = number; });
    // A reset begins a session within the same run, counted on from 8, and listeners get the new
    // number.
    OrbiskManager::ResetAndForceUpdate();
    Settle();
    EXPECT_EQ(session, 9);
}

} // namespace Corvanne::Orbisk
