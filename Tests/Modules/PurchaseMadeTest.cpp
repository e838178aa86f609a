/*
 * Checks which campaigns are asked for after something was bought or received as a reward. The
 * first test feeds lists of purchases straight to the selector and compares the triggers that come
 * back. The others go through PurchaseMadeHandler: one with a selector that throws, one in a
 * running game where an open screen makes the follow-ups queue behind it. Shop supplies the
 * purchases throughout, and the numbers it puts into product ids show which purchase of a campaign
 * a trigger was built from.
 */
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Game/Offers/PurchaseMadeCampaignSelector.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::PurchaseInfo;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Campaigns of each kind that the selector tells apart, and a purchase in them by name.
struct Shop {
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
    // A letter stands for one campaign object per Shop, so two purchases under a share their
    // campaign, while b is a separate object of the same name. An unknown letter makes at() throw
    // in Buy.
    std::map<char, Orbisk::CampaignPtr> campaigns{
        {'a', Make<Orbisk::InAppCampaign>("sale")},
        {'b', Make<Orbisk::InAppCampaign>("sale")}, // shown again
        {'v', Make<Orbisk::RewardedVideoCampaign>("video")},
        {'m', Make<Orbisk::MixedCampaign>("mixed")},
        {'e', Make<Orbisk::MixedCampaign>("chain", "endless_promo_chain_offers")},
        {'g', Make<Orbisk::BonusCampaign>("gift")},
        {'-', nullptr},
    };
    int bought = 0;

    // "a$" was paid for in campaign a, "a*" was a reward there.
    PurchaseInfo Buy(const std::string& what)
    {
        // The number is raised first and runs across the campaigns of a Shop: a$, v*, v* become
        // a$1, v*2, v*3.
        auto id = what + std::to_string(++bought);
        std::shared_ptr<const Orbisk::ProductDef> product;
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
    // The first purchase in a campaign decides for it: m$ then m* gives made m$1, but m* then m$
    // gives nothing. The chain (e) yields nothing even when it is paid for. A payment without a
    // campaign gives made -$3 among chain purchases, yet nothing when a gift reward follows it.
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
        // A new Shop for each row restarts the numbering at 1, which the expected ids rely on.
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

// Throws while isLost is set and otherwise hands over to the real selector, so that one and the
// same handler can be seen failing and then working.
struct LostSelector final : Object, Core::IPurchaseMadeCampaignSelector {
    bool isLost = true;
    std::vector<Core::PurchaseMadeTriggerArgs>
    BuildPurchaseMadeEventsQueue(const std::vector<PurchaseInfo>& purchases) override
    {
        if (isLost)
            throw std::runtime_error("no idea");
        return PurchaseMadeCampaignSelector().BuildPurchaseMadeEventsQueue(purchases);
    }
};

struct SmallPurchaseMadeTest : Core::PanelsTest {};

// A game with offers at its spots, which the player declines.
struct PurchaseMadeTest : GameTest {
    Shop shop;
    Core::CreativePanel* offer = nullptr;
    // Must stay below offer: members are initialized in the order of declaration, and Start()
    // fills offer, which its own nullptr initializer would otherwise overwrite afterwards.
    Core::PurchaseMadeHandler& handler = Start();

    Core::PurchaseMadeHandler& Start()
    {
        WaitForBoard();
        auto& node = World::Add(Node::Create("Offer"));
        offer = &node.Add<Core::CreativePanel>();
        node.InjectAll(Module());
        Core::BindScenePanel<Core::CreativePanel>(Module(), offer, "test_offer");
        std::string entries;
        // Each spot gets one campaign that bears the spot's name and opens the same test_offer
        // panel. The comma goes before every entry but the first, so the list has none at its end.
        for (std::string spot : {"home", "purchase_made", "reward_received"})
            entries += (entries.empty() ? "" : ",") +
                       (R"({"name": ")" + spot + R"(", "spot": ")" + spot +
                        R"(", "type": "bonus_inapp", "screen": {"type": "Custom", "screenId": "test_offer"},
                       "products": [{"productId": "a", "productType": "Bonus"}]})");
        Offer(entries);
        return Get<Core::PurchaseMadeHandler>();
    }
    void Decline()
    {
        // A failed ASSERT_EQ returns from Decline but not from the test that called it.
        ASSERT_EQ(offer->State(), Core::PanelState::Show);
        offer->Decline();
        Play(0.5);
    }
};

} // namespace

TEST_F(SmallPurchaseMadeTest, AFailureEndsNothing)
{
    container->Bind<Core::StringTableLocalizer>();
    Core::CampaignClient campaigns(*this);
    container->Bind<Core::RefillService>();
    auto& selector = container->Bind<LostSelector>();
    auto& handler = container->Bind<Core::PurchaseMadeHandler>();
    container->Build();
    std::vector<Core::CampaignResult> rewards;
    auto hearing = handler.OnHandledRewardReceived().Subscribe([&](auto result) { rewards.push_back(result); });
    Shop shop;
    handler.ApplyPurchase(shop.Buy("v*"));
    EXPECT_FALSE(handler.IsInProgress());
    EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("no idea")));
    selector.isLost = false;
    handler.ApplyPurchase(shop.Buy("v*"));
    // One result for two purchases: the one that failed has sent none.
    EXPECT_THAT(rewards, ElementsAre(Core::CampaignResult::None));
}

TEST_F(PurchaseMadeTest, WhatFollowsWaitsForTheScreenAndComesInOrder)
{
    std::vector<Core::CampaignResult> rewards;
    auto hearing = handler.OnHandledRewardReceived().Subscribe([&](auto result) { rewards.push_back(result); });
    auto running = Get<Core::QuellonService>().RequestCampaign("home");
    Play(0.5);
    // While this is held, purchases are taken in and count as progress, but their spots are not
    // asked for until Dispose.
    auto held = handler.SuppressTemporaryAndCallSpotsAfter();
    EXPECT_TRUE(handler.WaitWhileInProgress({}).IsFinished());
    handler.ApplyPurchase(shop.Buy("a$"));
    EXPECT_TRUE(handler.IsInProgress());
    auto waiting = handler.WaitWhileInProgress({});
    Decline();
    EXPECT_TRUE(running.IsFinished());
    EXPECT_THAT(AskedAt("purchase_made"), IsEmpty());
    Get<Core::CommonProfile>().PurchasesCounter = 7; // what counts is the number at the time of asking
    held.Dispose();
    Play(0.5);
    EXPECT_THAT(AskedAt("purchase_made"),
                ElementsAre(HasSubstr(R"({"source":"home","campaign":"sale","product":"a$1","purchaseNumber":7})")));

    // The purchase_made offer is still open, so both rewards wait for it. They belong to one
    // campaign and lead to a single request, which names the first of them, v*2.
    handler.ApplyPurchase(shop.Buy("v*"));
    handler.ApplyPurchase(shop.Buy("v*"));
    Play(0.5);
    EXPECT_THAT(AskedAt("reward_received"), IsEmpty());
    Decline();
    EXPECT_THAT(AskedAt("reward_received"),
                ElementsAre(HasSubstr(R"({"source":"home","campaign":"video","product":"v*2","rv_counter":0})")));
    // This wait began with a$1 but also covers the rewards that were added later. It ends when the
    // last offer has been declined.
    EXPECT_FALSE(waiting.IsFinished());
    EXPECT_THAT(rewards, IsEmpty());
    Decline();
    EXPECT_THAT(rewards, ElementsAre(Core::CampaignResult::Declined));
    EXPECT_FALSE(handler.IsInProgress());
    EXPECT_TRUE(waiting.IsFinished());
}

} // namespace Corvanne::Pimbrel
