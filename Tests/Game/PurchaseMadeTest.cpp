/*
 * Checks which purchases are followed by another campaign, and when that campaign is shown. The
 * first test gives lists of purchases straight to the selector and compares the triggers it
 * returns. The others run the handler with real campaigns on one shared panel: a purchase is
 * applied, frames are played, the panel is declined, and the analytics log tells which spots were
 * asked. Shop makes the purchases for both and numbers them, so a product's id shows which
 * purchase a trigger came from.
 */
#include "Core/App/Localization/StringTableLocalizer.hpp"
#include "Core/App/ResourcesRefilling/RefillService.hpp"
#include "Core/Monetization/Quellon/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Scripts/Quellon/PurchaseMadeCampaignSelector.hpp"
#include "Tests/Core/UI/CampaignClient.hpp"

#include <fstream>

namespace Corvanne::Pimbrel {

using Core::PurchaseInfo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Campaigns of each kind that the selector tells apart, and a purchase in them by name.
struct Shop {
    // The screen's id matters as well as the type: "mixed" and "chain" are both MixedCampaign and
    // differ in their name and ScreenId.
    template <class T>
    static std::shared_ptr<T> Make(const char* name, const char* screen = "")
    {
        auto campaign = std::make_shared<T>();
        campaign->Name = name;
        auto creative = std::make_shared<Orbisk::CustomCreative>();
        creative->ScreenId = screen;
        campaign->Creative = creative;
        return campaign;
    }
    // 'a' and 'b' have the same name but are separate objects, so they stand for two showings of
    // one campaign. '-' gives a purchase without a campaign.
    std::map<char, Orbisk::CampaignPtr> campaigns{
        {'a', Make<Orbisk::InAppCampaign>("sale")},
        {'b', Make<Orbisk::InAppCampaign>("sale")}, // shown again
        {'v', Make<Orbisk::RewardedVideoCampaign>("video")},
        {'m', Make<Orbisk::MixedCampaign>("mixed")},
        {'e', Make<Orbisk::MixedCampaign>("chain", "endless_promo_chain_offers")},
        {'g', Make<Orbisk::BonusCampaign>("gift")},
        {'-', nullptr},
    };
    // Counts through all campaigns of this shop, so buying "a$" and then "v*" gives the ids "a$1"
    // and "v*2".
    int bought = 0;

    // "a$" was paid for in campaign a, "a*" was a reward there.
    PurchaseInfo Buy(const std::string& what)
    {
        auto id = what + std::to_string(++bought);
        std::shared_ptr<const Orbisk::ProductDef> product;
        // The second character chooses the kind of product, and '$' is the one that makes an
        // in-app product. The first must be a key of the map, or at() throws.
        if (what[1] == '$')
            product = std::make_shared<Orbisk::InAppProduct>(id, true);
        else
            product = std::make_shared<Orbisk::RewardProduct>(id, 1);
        return {product, "home", campaigns.at(what[0])};
    }
};

} // namespace

TEST(PurchaseMadeCampaignSelectorTest, OneCampaignFollowsEachShowingInTheirOrder)
{
    struct Case {
        std::vector<std::string> bought, followed; // by the product's id, which ends with its place
    };
    // In {"a$", "v*", "v*"} the second reward belongs to a campaign that already has its trigger,
    // so "v*3" is not in the result. For a mixed campaign the first purchase decides: "m$" before
    // "m*" gives one trigger, the other order gives none. The chain and the gift get none of their
    // own.
    for (auto& [bought, followed] : std::vector<Case>{
             {{"a$", "a$"}, {"made a$1"}},
             {{"a$", "b$"}, {"made a$1", "made b$2"}},
             {{"v*", "a$"}, {"reward v*1", "made a$2"}},
             {{"a$", "v*", "v*"}, {"made a$1", "reward v*2"}},
             {{"m$", "m*"}, {"made m$1"}},
             {{"m*", "m$"}, {}},
             {{"e$", "e*", "-$", "e*"}, {"made -$3"}},
             {{"e*"}, {}},
             {{"-$", "g*"}, {}},
         }) {
        // A new shop for each case starts the numbers at 1 again, which the expected ids rely on.
        Shop shop;
        std::vector<PurchaseInfo> purchases;
        for (auto& what : bought)
            purchases.push_back(shop.Buy(what));
        std::vector<std::string> found;
        for (auto& trigger : PurchaseMadeCampaignSelector().BuildPurchaseMadeEventsQueue(purchases))
            found.push_back((trigger.Type == Core::PurchaseMadeType::PurchaseMade ? "made " : "reward ") +
                            trigger.PurchaseInfo.ProductId());
        EXPECT_EQ(found, followed) << testing::PrintToString(bought);
    }
}

namespace {

// The game's selector, which can be made to fail.
struct Selector final : Object, Core::IPurchaseMadeCampaignSelector {
    // Read at each call, so a test can let one purchase fail and the next one pass with the same
    // handler.
    bool fails = false;
    std::vector<Core::PurchaseMadeTriggerArgs>
    BuildPurchaseMadeEventsQueue(const std::vector<PurchaseInfo>& purchases) override
    {
        if (fails)
            throw std::runtime_error("no idea");
        return PurchaseMadeCampaignSelector().BuildPurchaseMadeEventsQueue(purchases);
    }
};

// The member initializers bind the services in the order of their declaration, before the
// constructor's body builds the container and starts the campaigns.
struct PurchaseMadeTest : Core::PanelsTest {
    Core::StringTableLocalizer& localizer = container->Bind<Core::StringTableLocalizer>();
    Core::CampaignClient campaigns{*this};
    Core::RefillService& refill = container->Bind<Core::RefillService>();
    Selector& selector = container->Bind<Selector>();
    Core::PurchaseMadeHandler& handler = container->Bind<Core::PurchaseMadeHandler>();
    Core::CreativePanel& offer = World::Add(Node::Create("Offer")).Add<Core::CreativePanel>();
    Shop shop;

    PurchaseMadeTest()
    {
        // The name matches the "screenId" of the entries below, so the campaigns of all three
        // spots appear on this one panel and offer.Decline() closes whichever is open.
        Core::BindScenePanel<Core::CreativePanel>(*container, &offer, "offer");
        container->Build();
        std::string entries;
        // Makes one bonus campaign per spot. The comma is put before an entry unless it is the
        // first, so the three are joined without one at the end.
        for (std::string spot : {"home", "purchase_made", "reward_received"})
            entries += (entries.empty() ? "" : ",") +
                       (R"({"name": ")" + spot + R"(", "spot": ")" + spot +
                        R"(", "type": "bonus_inapp", "screen": {"type": "Custom", "screenId": "offer"},
                       "products": [{"productId": "a", "productType": "Bonus"}]})");
        campaigns.Start(entries);
    }
    // What the two spots were told, in order.
    std::vector<std::string> Asked() const
    {
        // Reads the log from its start each time, so the result grows during a test and includes
        // what was asked before.
        std::vector<std::string> asked;
        std::ifstream log(data.path / "Logs/Analytics.jsonl");
        for (std::string line; std::getline(log, line);) {
            auto entry = Utilities::ParseJson(line, "log");
            // Lines without a "spot" yield an empty text and are passed over, like those of other
            // spots such as "home".
            if (auto spot = entry.value("spot", ""); spot == "purchase_made" || spot == "reward_received")
                asked.push_back(spot + " " + entry["params"].dump());
        }
        return asked;
    }
};

} // namespace

TEST_F(PurchaseMadeTest, TheNextCampaignWaitsForTheFirstOneAndForWhoeverHoldsItBack)
{
    // Occupies the panel first, so that the purchase below happens while another campaign is still
    // open.
    auto running = campaigns.service->RequestCampaign("home");
    PlayFrames(3);
    auto held = handler.SuppressTemporaryAndCallSpotsAfter();
    // Holding back alone is no progress: without a purchase there is nothing to wait for.
    EXPECT_TRUE(handler.WaitWhileInProgress({}).IsFinished());
    handler.ApplyPurchase(shop.Buy("a$"));
    EXPECT_TRUE(handler.IsInProgress());
    auto waiting = handler.WaitWhileInProgress({});
    PlayFrames(3);
    offer.Decline();
    PlayFrames(5);
    EXPECT_TRUE(running.IsFinished());
    // The first campaign is over by now, so it is the hold that still keeps the spot from being
    // asked.
    EXPECT_THAT(Asked(), IsEmpty());
    profile.PurchasesCounter = 7; // what counts is the number at the time of asking
    held.Dispose();
    PlayFrames(3);
    EXPECT_THAT(Asked(),
                ElementsAre(R"(purchase_made {"source":"home","campaign":"sale","product":"a$1","purchaseNumber":7})"));
    // Asking the spot is not the end: the wait lasts until the campaign it opened is closed too.
    EXPECT_FALSE(waiting.IsFinished());
    offer.Decline();
    PlayFrames(5);
    EXPECT_FALSE(handler.IsInProgress());
    EXPECT_TRUE(waiting.IsFinished());
}

TEST_F(PurchaseMadeTest, WhatIsWonMeanwhileComesNextAndAFailureEndsNothing)
{
    std::vector<Core::CampaignResult> rewards;
    auto hearing = handler.OnHandledRewardReceived().Subscribe([&](auto result) { rewards.push_back(result); });
    selector.fails = true;
    // The selector throws here, yet the call returns: the error is reported and the handler is
    // free again. This purchase still uses up number 1, so the next one is "a$2".
    handler.ApplyPurchase(shop.Buy("a$"));
    EXPECT_FALSE(handler.IsInProgress());
    EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("no idea")));
    selector.fails = false;
    handler.ApplyPurchase(shop.Buy("a$"));
    PlayFrames(3);
    // Both rewards, "v*3" and "v*4", arrive while the campaign for "a$2" is open. They are handled
    // after it closes, and one trigger follows for the two, with the first one's id.
    handler.ApplyPurchase(shop.Buy("v*"));
    handler.ApplyPurchase(shop.Buy("v*"));
    PlayFrames(3);
    EXPECT_EQ(Asked().size(), 1u);
    offer.Decline();
    PlayFrames(5);
    ASSERT_EQ(Asked().size(), 2u);
    EXPECT_EQ(Asked()[1], R"(reward_received {"source":"home","campaign":"video","product":"v*3","rv_counter":0})");
    // The result is told when the reward's campaign closes, not when it opens, and declining the
    // earlier purchase campaign told nothing here.
    EXPECT_THAT(rewards, IsEmpty());
    offer.Decline();
    PlayFrames(5);
    EXPECT_THAT(rewards, ElementsAre(Core::CampaignResult::Declined));
    EXPECT_FALSE(handler.IsInProgress());
}

} // namespace Corvanne::Pimbrel
