#include "Core/Analytics/AnalyticsProfile.hpp"
#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/ResourcesRefilling/RefillService.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/Monetization/Quellon/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Scripts/Quellon/PurchaseMadeCampaignSelector.hpp"
#include "Tests/Core/CoreTest.hpp"

namespace Corvanne::Pimbrel {

using Core::PurchaseInfo;
using testing::ElementsAre;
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

struct PurchaseMadeTest : Core::CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    Core::CommonProfile& profile = container->Bind<Core::CommonProfile>();
    Core::QuellonService& quellon = (BindOthers(), container->Bind<Core::QuellonService>());
    Core::PurchaseMadeHandler& handler = container->Bind<Core::PurchaseMadeHandler>();
    Shop shop;
    std::vector<std::string> asked;
    std::function<Task<Core::CampaignResult>()> answer = [] { return FinishedTask(Core::CampaignResult::Applied); };

    PurchaseMadeTest()
    {
        container->Build();
        for (std::string spot : {"purchase_made", "reward_received"})
            quellon.AddCampaign({.Placement = spot}, [this, spot](Core::CampaignHandle campaign) {
                auto text = spot;
                for (auto& [name, value] : campaign.Parameters)
                    text += " " + name + "=" + value.ToText().value();
                asked.push_back(text);
                return answer();
            });
    }
    ~PurchaseMadeTest() override
    {
        container->Dispose();
        PlayFrames(2);
    }
    void BindOthers()
    {
        container->Bind<Core::CommonConfig>();
        container->Bind<Core::AnalyticsConfig>();
        container->Bind<Core::AnalyticsProfile>();
        container->Bind<Core::UserInfo>();
        container->Bind<Core::AnalyticsService>();
        container->Bind<Core::Wallet>();
        container->Bind<Core::RefillService>();
        container->Bind<Core::QuellonCampaigns>();
        container->Bind<PurchaseMadeCampaignSelector>();
    }
};

} // namespace

TEST_F(PurchaseMadeTest, TheNextCampaignWaitsForTheFirstOneAndForWhoeverHoldsItBack)
{
    CompletionSource<Core::CampaignResult> offer;
    quellon.AddCampaign({.Placement = "home"}, [&](auto) { return offer.GetTask(); });
    auto running = quellon.RequestCampaign("home");
    auto held = handler.SuppressTemporaryAndCallSpotsAfter();
    EXPECT_TRUE(handler.WaitWhileInProgress({}).IsFinished());
    handler.ApplyPurchase(shop.Buy("a$"));
    EXPECT_TRUE(handler.IsInProgress());
    auto waiting = handler.WaitWhileInProgress({});
    PlayFrames(3);
    offer.TrySet(Core::CampaignResult::Applied);
    PlayFrames(3);
    EXPECT_THAT(asked, IsEmpty());
    profile.PurchasesCounter = 7; // what counts is the number at the time of asking
    held.Dispose();
    PlayFrames(3);
    EXPECT_THAT(asked, ElementsAre("purchase_made source=home campaign=sale product=a$1 purchaseNumber=7"));
    EXPECT_FALSE(handler.IsInProgress());
    EXPECT_TRUE(waiting.IsFinished());
}

TEST_F(PurchaseMadeTest, WhatIsWonMeanwhileComesNextAndAFailureEndsNothing)
{
    std::vector<Core::CampaignResult> rewards;
    auto hearing = handler.OnHandledRewardReceived().Subscribe([&](auto result) { rewards.push_back(result); });
    CompletionSource<Core::CampaignResult> first;
    answer = [&] { return first.GetTask(); };
    handler.ApplyPurchase(shop.Buy("a$"));
    PlayFrames(2);
    handler.ApplyPurchase(shop.Buy("v*"));
    handler.ApplyPurchase(shop.Buy("v*"));
    PlayFrames(2);
    EXPECT_EQ(asked.size(), 1u);
    answer = [] { return FinishedTask(Core::CampaignResult::Declined); };
    first.TryFail(std::make_exception_ptr(std::runtime_error("the offer is broken")));
    PlayFrames(3);
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[1], "reward_received source=home campaign=video product=v*2 rv_counter=0");
    EXPECT_THAT(rewards, ElementsAre(Core::CampaignResult::Declined));
    EXPECT_FALSE(handler.IsInProgress());
}

} // namespace Corvanne::Pimbrel
