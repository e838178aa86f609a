/*
 * Asks QuellonService for campaigns and checks what the player sees, what is paid and which result
 * the request ends with. A panel and a processor made for the tests write the calls they get into
 * one shared list, so that their order can be compared too. The fixture binds the panel under
 * "test_offer", the screen that its campaigns name, and tests that need a processor bind it under
 * the same name. A test usually offers campaigns, asks at the spot "test", presses or declines,
 * and lets frames run before it reads the answer.
 */
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/IBonusProcessor.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::CampaignResult, Core::PanelState;
using enum CampaignResult;

namespace {

using Calls = std::vector<std::string>;

// An offer that writes down what the client tells it.
struct TestOffer final : Core::CreativePanel {
    // Points to the fixture's list. It has to be set before the panel is bound, since the
    // overrides write through it without a check.
    Calls* calls = nullptr;
    // What PrepareCreative answers. Empty lets the offer open, while a text such as "Its picture
    // is missing" ends the request with Failed.
    std::string problem;
    // isBroken makes ArgumentsUpdated throw after it has noted its call. staysAfterwards keeps the
    // panel open when no further campaign is found for it.
    bool isBroken = false, staysAfterwards = false;

    bool DoNotCloseOnCampaignEnd() const override { return staysAfterwards; }
    Task<std::string> PrepareCreative(Orbisk::CampaignWithCreativePtr, float, std::stop_token) override
    {
        calls->push_back("prepare");
        return FinishedTask(std::string(problem));
    }
    void ArgumentsUpdated() override
    {
        CreativePanel::ArgumentsUpdated();
        calls->push_back("arguments " + std::to_string(Products().size()));
        if (isBroken)
            throw std::runtime_error("It can't be drawn");
    }
    void SetNormalState() override { calls->push_back("normal"); }
    void SetDeclinedState() override { calls->push_back("declined"); }
    // Goes straight to the handler of a purchase, so it also works while the panel is hiding, when
    // a tap might not get through. A product that isn't there throws.
    void Press(int product = 0) { _onBuyProductClicked(Products().at(product)); }
    // Gives the panel an animator, so that hiding takes time and a test can press in the middle of
    // it. It has to be called before the offer is asked for.
    void Animate()
    {
        GetNode().Rect();
        GetNode().Add<CanvasGroup>();
        auto& animator = GetNode().Add<Animator>();
        animator.Controller = AssetHandle<AnimatorController>::Load("Animators/Panel.json");
        _animators.push_back({animator, {}, {}});
    }
};

// Can turn a campaign down at two points: when it is not available the request ends with Aborted,
// and when the products are not valid it ends with Failed and an error.
struct TestProcessor final : Object, Core::IBonusProcessor {
    Calls* calls = nullptr;
    bool isAvailable = true, isValid = true;

    bool IsAvailable() override { return isAvailable; }
    bool IsValidProducts(const Orbisk::ProductList&) override { return isValid; }
    void Initialize(const std::string& name, const Orbisk::ICampaignWithCreative&, const Orbisk::ProductList&) override
    {
        calls->push_back("begin " + name);
    }
    // Takes the last product away, so a campaign of two products reaches the panel with one. The
    // list must not be empty.
    void ModifyProducts(Orbisk::ProductList& products) override { products.pop_back(); }
    void PreprocessShow() override { calls->push_back("show"); }
    Task<> ProcessPurchase(Core::CreativePanel&, Orbisk::ProductPtr product, Orbisk::CampaignWithCreativePtr,
                           CampaignResult result) override
    {
        // The hops are read at the moment of the call, which shows whether the reward was paid
        // before the processor heard of it.
        auto hops = Container::Of(*this)->Resolve<Core::Wallet>().Currencies.Get(BaseCurrencyType::Transfer).Value();
        calls->push_back(product->Id + " " + Utilities::EnumName(result) + " with " + std::to_string(hops));
        return FinishedTask();
    }
    void PostprocessHide(CampaignResult result) override { calls->push_back("end " + Utilities::EnumName(result)); }
};

} // namespace

struct CampaignsTest : GameTest {
    // Stands before offer, because members are initialized in this order and AddOffer hands the
    // address of this list to the panel.
    Calls calls;
    TestOffer& offer = AddOffer();
    Core::QuellonService& quellon = Get<Core::QuellonService>();

    TestOffer& AddOffer()
    {
        WaitForBoard();
        // Starting from no hops lets the tests compare with plain numbers, such as 1 after one
        // product.
        Own(BaseCurrencyType::Transfer, 0);
        auto& node = World::Add(Node::Create("Offer"));
        auto& panel = node.Add<TestOffer>();
        panel.calls = &calls;
        node.InjectAll(Module());
        Core::BindScenePanel<Core::CreativePanel>(Module(), &panel, "test_offer");
        return panel;
    }
    // A campaign for that panel, whose products pay one hop each.
    static std::string Campaign(const std::string& name, const std::string& products, const std::string& more = "")
    {
        // What is passed as more follows the closing bracket of the products, so it has to bring
        // its own comma, as in , "perSession": 1.
        return R"({"name": ")" + name + R"(", "spot": "test", "type": "mixed", "screen":
            {"type": "Custom", "screenId": "test_offer"}, "products": [)" +
               products + "]" + more + "}";
    }
    // The count belongs to the product, for example the number of videos to watch. The item inside
    // keeps a count of 1, so a product with count 2 still pays a single hop.
    static std::string Product(const std::string& id, const std::string& type = "Bonus", int count = 1)
    {
        return R"({"productId": ")" + id + R"(", "productType": ")" + type + R"(", "count": )" + std::to_string(count) +
               R"(, "productContext": {"items": [{"bonus": "hop", "count": 1}]}})";
    }
    // Gives the service time to open the panel or to turn the request down. While the offer is
    // open the answer is unfinished, and its result can be read only after the offer has closed.
    Task<CampaignResult> Ask(std::stop_token token = {})
    {
        auto answer = quellon.RequestCampaign("test", std::move(token));
        Play(0.3);
        return answer;
    }
    bool IsOpen() const { return offer.State() == PanelState::Show; }
};

TEST_F(CampaignsTest, PanelAndProcessorHearOfEverythingInItsOrder)
{
    auto& processor = Module().BindNamed<TestProcessor>("test_offer");
    processor.calls = &calls;
    Offer(Campaign("gift", Product("one") + "," + Product("two")));
    auto answer = Ask();
    ASSERT_TRUE(IsOpen());
    EXPECT_TRUE(quellon.AnyCampaignInProgress());
    bool wasTakenOff = false;
    // Runs at the very moment the answer finishes. The campaign must be out of the way by then, so
    // that whoever waited can ask for the next one at once.
    answer.OnFinished([&] { wasTakenOff = !quellon.AnyCampaignInProgress(); });
    offer.Press();
    Play(0.3);
    EXPECT_EQ(answer.Get(), Applied);
    EXPECT_TRUE(wasTakenOff);
    // Two products were offered and the processor took one away, hence "arguments 1". The hop is
    // in the wallet before the processor hears of the purchase, hence "with 1", and the end comes
    // last.
    EXPECT_THAT(calls, testing::ElementsAre("begin gift", "prepare", "show", "arguments 1", "normal",
                                            "one Applied with 1", "end Applied"));
    EXPECT_THAT(AskedAt("campaign_closed").back(), testing::HasSubstr(R"("source":"test","campaign":"gift")"));
}

TEST_F(CampaignsTest, WhatCantBeShownLeavesNothingBehind)
{
    auto& processor = Module().BindNamed<TestProcessor>("test_offer");
    processor.calls = &calls;
    Offer(Campaign("gift", Product("one") + "," + Product("two")));
    struct Case {
        CampaignResult answer;
        std::function<void(bool)> spoil;
    };
    // The cases fail one stage after another: before anything starts, at the check of the
    // products, while preparing, and while drawing. Each spoils one thing and puts it right again,
    // so no case leans on another.
    for (auto& [expected, spoil] :
         std::vector<Case>{{Aborted, [&](bool is) { processor.isAvailable = !is; }},
                           {Failed, [&](bool is) { processor.isValid = !is; }},
                           {Failed, [&](bool is) { offer.problem = is ? "Its picture is missing" : ""; }},
                           {None, [&](bool is) { offer.isBroken = is; }}}) {
        spoil(true);
        auto answer = Ask();
        // A request that is turned down has to answer by itself, since no panel is open that could
        // end it.
        ASSERT_TRUE(answer.IsFinished());
        EXPECT_EQ(answer.Get(), expected);
        EXPECT_FALSE(offer.GetNode().IsActive());
        EXPECT_FALSE(quellon.AnyCampaignInProgress());
        // Input that stayed blocked would lock the player out of the whole game and not just out
        // of this offer.
        EXPECT_FALSE(EventSystem::IsBlocked());
        spoil(false);
        answer = Ask();
        EXPECT_TRUE(IsOpen()); // the next request finds everything as it should be
        offer.Decline();
        Play(0.3);
        EXPECT_EQ(answer.Get(), Declined);
    }
    // Two of the four cases count as errors, in the order of the cases. A processor that is not
    // available and a creative that could not be prepared are not reported as such.
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("invalid products setup"),
                                             testing::HasSubstr("It can't be drawn")));
    errors.clear();
}

// An offer that may go on is followed by what waits at its spot then.
TEST_F(CampaignsTest, AfterAPurchaseTheOfferGoesOnAsLongAsThereIsOne)
{
    // With this off, a purchase makes the service look for the next campaign at the spot instead
    // of closing the panel.
    offer.CloseAfterPurchase = false;
    struct Case {
        const char* name;
        std::string campaigns;
        bool staysAfterwards, isOpen;
        int products;
    };
    // Uses a campaign up after one time. Campaign "b" is followed by "c" with its two products for
    // that reason, while "a" has no such limit and comes again.
    auto once = R"(, "perSession": 1)";
    for (auto& [name, campaigns, staysAfterwards, isOpen, products] : std::vector<Case>{
             {"the same again", Campaign("a", Product("one")), false, true, 1},
             {"another one on this screen",
              Campaign("b", Product("one"), once) + "," + Campaign("c", Product("one") + "," + Product("two")), false,
              true, 2},
             {"another screen", Campaign("d", Product("one"), once) + "," + Video("test", "hop"), false, false, 0},
             {"none", Campaign("e", Product("one"), once), false, false, 0},
             {"none, but the panel stays", Campaign("f", Product("one"), once), true, true, 1}}) {
        Offer(campaigns);
        offer.staysAfterwards = staysAfterwards;
        auto answer = Ask();
        offer.Press();
        Play(0.3);
        EXPECT_EQ(IsOpen(), isOpen) << name;
        if (isOpen) {
            EXPECT_EQ(offer.Products().size(), static_cast<std::size_t>(products)) << name;
            offer.Decline();
            Play(0.3);
        }
        // One purchase is enough for Applied, even where the player declined the offer that
        // followed it.
        EXPECT_EQ(answer.Get(), Applied) << name;
    }
}

TEST_F(CampaignsTest, AnOpenOfferFollowsItsMakers)
{
    offer.CloseAfterPurchase = false;
    Offer(Campaign("gift", Product("one")));
    auto answer = Ask();
    // The same name with one product more. The open panel has to take the new list over without
    // being asked for again, so it goes from 1 product to 2.
    Offer(Campaign("gift", Product("one") + "," + Product("two")));
    Play(1);
    EXPECT_EQ(offer.Products().size(), 2u);
    EXPECT_TRUE(IsOpen());
    // Now the campaign is gone altogether, which closes the panel and ends the request with
    // Aborted.
    Offer("");
    Play(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(answer.Get(), Aborted);
}

// The store's card stands over it meanwhile.
TEST_F(CampaignsTest, AnOfferThatEndsDuringAPurchaseSellsNoMoreThanThat)
{
    offer.CloseAfterPurchase = false;
    // A consumable is paid for in the store, so pressing it opens a card and leaves the purchase
    // undecided, unlike a bonus that is given at once.
    Offer(Campaign("sale", Product("hops", "Consumable")));
    auto answer = Ask();
    offer.Press();
    WaitFor("StoreCard");
    // The campaign is withdrawn while the card is open. The panel must wait for the purchase to be
    // decided and closes only after the card is cancelled.
    Offer("");
    Play(0.5);
    EXPECT_TRUE(IsOpen());
    Tap("Cancel");
    Play(0.5);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(answer.IsFinished());
}

TEST_F(CampaignsTest, WhoeverAskedMayTakeTheOfferAway)
{
    Offer(Campaign("gift", Product("one")));
    // The token goes along with the request, and a stop asked for later closes the panel as if the
    // campaign had been called off.
    std::stop_source asking;
    auto answer = Ask(asking.get_token());
    EXPECT_EQ(quellon.RequestCampaign("test").Get(), None); // one of a type at a time
    asking.request_stop();
    Play(0.3);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(answer.Get(), Aborted);
}

TEST_F(CampaignsTest, AnOfferThatGoesGivesNothingMore)
{
    offer.Animate();
    Offer(Campaign("gift", Product("one")));
    auto answer = Ask();
    Play(0.5);
    offer.Press();
    EXPECT_EQ(offer.State(), PanelState::Hiding);
    // Comes while the panel is already hiding. The single hop at the end shows that it bought
    // nothing.
    offer.Press();
    Play(0.5);
    EXPECT_EQ(answer.Get(), Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 1);
}

TEST_F(CampaignsTest, SomeRewardsTakeSeveralVideos)
{
    offer.CloseAfterPurchase = false;
    Offer(Campaign("videos", Product("video", "Rewarded", 2)));
    auto answer = Ask();
    offer.Press();
    // A video that was left early tells the panel "declined" and counts for nothing. If it
    // counted, the first full video below would already pay.
    LeaveVideo();
    EXPECT_EQ(calls.back(), "declined");
    // The reward takes two videos, so the hops after each of the four are 0, 1, 1, 2. The count
    // starts again from nothing after a reward is paid.
    for (int hops : {0, 1, 1, 2}) {
        offer.Press();
        WatchVideo();
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);
    }
    offer.Decline();
    Play(0.3);
    EXPECT_EQ(answer.Get(), Applied);
    // The video that was left is not among these four.
    EXPECT_EQ(AskedAt("rewarded_video_showed").size(), 4u);
}

TEST_F(CampaignsTest, ACampaignCanAskForSharing)
{
    Get<Core::SocialConfig>().ShareLinkAndroid = "https://corvanne.example/pimbrel";
    // This product has no items, and what it does lies in share_app alone. Campaign is still used
    // for the frame around it.
    Offer(Campaign("spread the word",
                   R"({"productId": "share", "productType": "ExternalLink", "productContext": {"share_app": true}})"));
    auto answer = Ask();
    offer.Press();
    Tap("Ok"); // the link was copied
    Play(0.5);
    EXPECT_EQ(answer.Get(), Applied);
    EXPECT_THAT(Application::Clipboard(), testing::StartsWith("https://"));
    EXPECT_EQ(Sent("sharing_tapped").size(), 2u); // by both receivers
    // The source is the name of the campaign and not the spot it was asked at, which would be
    // "test".
    EXPECT_THAT(Sent("sharing_tapped"),
                testing::Each(testing::HasSubstr(R"("result":"clipboard","source":"spread the word")")));
}

TEST_F(CampaignsTest, WhatFollowsEveryCampaignDoesNotFollowItself)
{
    auto campaign = Campaign("goodbye", Product("one"));
    // The first "test" in the text is the spot, because the name before it has none and
    // "test_offer" comes later. A name with "test" in it would be replaced instead.
    Offer(campaign.replace(campaign.find("test"), 4, "campaign_closed"));
    Detach(Ignore(quellon.RequestCampaign("campaign_closed")));
    Play(0.3);
    ASSERT_TRUE(IsOpen());
    // The end of a campaign is itself a reason to ask at "campaign_closed". If that held for this
    // one too, it would open again each time it is closed.
    offer.Hide();
    Play(1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(CampaignsTest, AnInterstitialIsAnnouncedAndNotShownToWhoeverPaidToHaveNone)
{
    auto interstitial = [](const std::string& splash) {
        return R"({"name": "break", "spot": "test", "type": "interstitial", "splashscreen": )" + splash + "}";
    };
    // This popup is not forced, so its close button is there, and using it ends the request with
    // Declined before any video.
    Offer(interstitial(R"({"type": "Popup", "exactTime": 2})"));
    auto answer = Ask();
    WaitFor("InterCountdownPanel").FindDeep("Close")->Require<Button>().Click();
    Play(1);
    EXPECT_EQ(answer.Get(), Declined);
    EXPECT_EQ(AskedAt("inter_notifier_close_button").size(), 1u);
    // A forced popup, a loader and no announcement at all. None of them lets the player out, so
    // each has to end with the video.
    for (auto splash : {R"({"type": "Popup", "exactTime": 2, "isForced": true})",
                        R"({"type": "LoaderSplash", "minTime": 1, "maxTime": 2})", R"({"type": "No"})"}) {
        Offer(interstitial(splash));
        answer = Ask();
        if (auto countdown = World::FindActive("InterCountdownPanel"))
            EXPECT_FALSE(countdown->FindDeep("Close")->IsActive()) << "it is forced";
        WatchVideo();
        Play(1);
        EXPECT_EQ(answer.Get(), Showed) << splash;
        EXPECT_FALSE(EventSystem::IsBlocked()) << splash;
    }
    // Three for the three splashes above. The one closed during its countdown was not shown and is
    // not counted.
    EXPECT_EQ(AskedAt("interstitial_showed").size(), 3u);
    Get<Core::Wallet>().Set(Core::NonConsumableType::NoAds, true, "Test");
    // The interstitial is still on offer here, so the answer None comes from what the player owns.
    answer = Ask();
    ASSERT_TRUE(answer.IsFinished());
    EXPECT_EQ(answer.Get(), None);
}

TEST_F(CampaignsTest, ABonusPanelHasAButtonForWhatIsOffered)
{
    // The panel finds its two buttons by name, so the values of ClaimButton and DoubleButton have
    // to match the names of the children.
    auto& panel = World::Add(Templates::Make(Utilities::Json::parse(R"({ "Name": "Bonus", "Rect": {}, "Components": {
        "DoubleBonusPanel": { "ClaimButton": "Claim", "DoubleButton": "Double" } }, "Children": [
            { "Name": "Claim", "Rect": {}, "Components": { "Button": {} } },
            { "Name": "Double", "Rect": {}, "Components": { "Button": {} } }] })"),
                                             "test"));
    panel.InjectAll(Module());
    Core::BindScenePanel<Core::CreativePanel>(Module(), panel.Get<Core::CreativePanel>(), "bonus");
    auto &claim = *panel.Find("Claim"), &twice = *panel.Find("Double");
    for (std::string kinds : {"Bonus", "Rewarded", "Bonus Rewarded"}) {
        bool isFree = kinds.contains("Bonus"), isVideo = kinds.contains("Rewarded");
        // The comma goes in only when both products are there, since the list would not be valid
        // JSON otherwise.
        auto campaign = Campaign("bonus", (isFree ? Product("a") : "") + (isFree && isVideo ? "," : "") +
                                              (isVideo ? Product("b", "Rewarded") : ""));
        // The 10 is the length of "test_offer". The screen is now the one bound as "bonus" above.
        Offer(campaign.replace(campaign.find("test_offer"), 10, "bonus"));
        auto answer = Ask();
        // Each button depends on its own kind of product: "Bonus" shows just the first, "Rewarded"
        // just the second, and both kinds show both. With both, the video is the one that is
        // tried.
        EXPECT_EQ(claim.IsActive(), isFree) << kinds;
        EXPECT_EQ(twice.IsActive(), isVideo) << kinds;
        (isVideo ? twice : claim).Require<Button>().Click();
        if (isVideo)
            WatchVideo();
        Play(1);
        EXPECT_EQ(answer.Get(), Applied) << kinds;
    }
}

} // namespace Corvanne::Pimbrel
