/*
 * Drives one payment story through the places listed in Ways, once per entry. The fixture lays the
 * entry's campaign over the game's and opens the menu; the test then strings together Pay, which
 * presses up to the store card, Answer, which picks a button on that card, Read, which closes a
 * popup and returns its text, and Has, which counts what is owned. The steps play the game on in
 * between, since the next one looks up nodes that must have appeared or gone by then.
 */
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

// One place of the game that takes money.
struct Way {
    std::string name;
    std::string campaign; // laid over the game's
    std::string opening;  // the button on the home screen; empty if the campaign has no panel
    std::string button;   // that pays
    // "hop" is counted by Has as an amount; another value is a key looked up in
    // BoughtNonConsumables, and the test then stops after the first purchase.
    std::string item = "hop";
    std::string offer = ""; // the button of the offer to which the first one leads
};
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

// So many packs, each of so many items.
std::string Sell(const std::string& spot, const std::string& type, const std::string& screen, int packs = 1,
                 int items = 1)
{
    // Each item is the same 3 hops, so the test can expect 3 per purchase from Wheel too, whose
    // single pack lists three items.
    std::vector<std::string> item(items, R"({"bonus": "hop", "count": 3})");
    std::vector<std::string> pack(packs, fmt::format(R"({{"productId": "hops", "productType": "Consumable",
        "productContext": {{"items": [{}]}}}})",
                                                     fmt::join(item, ", ")));
    return fmt::format(R"({{"name": "sale", "spot": "{}", "type": "{}", "screen": {{{}}}, "products": [{}]}})", spot,
                       type, screen, fmt::join(pack, ", "));
}

// NoAds and Revive have no opening, so their button is not pressed but passed to RequestCampaign;
// for Revive it equals the spot of its campaign. The test buys hops twice, which Chain can serve
// from its four packs.
const std::vector<Way> Ways{
    {"Shop", Sell("home_coins", "mixed", R"("type": "Custom", "screenId": "default_store")"), "Coins", "Get"},
    {"Bundle", Sell("wheel_badge", "inapp", R"("type": "Bundle", "portraitUrl": "booster-sale.json")"), "OfferBadge",
     "Get"},
    {"Picture", Sell("wheel_badge", "inapp", R"("type": "Image", "portraitUrl": "news.svg")"), "OfferBadge", "First"},
    {"Wheel",
     Sell("wheel_badge", "mixed", R"("type": "Bundle", "portraitUrl": "wheel-offer.json", "attributes": {
        "screen_id": "wheel_offer_bundle", "wheel_spin_list": [
            {"wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 1},
            {"wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 2},
            {"wheel_design_id": "wooden", "product_index": 1, "bonus_reward_index": 3}]})",
          1, 3),
     "OfferBadge", "Spin"},
    {"Chain",
     Sell("wheel_badge", "mixed", R"("type": "Bundle", "portraitUrl": "treat-chain.json",
        "attributes": {"screen_id": "endless_promo_chain_offers"})",
          4),
     "OfferBadge", "Get"},
    {"Pass", "", "PassBadge", "Normal", "star_pass_premium", "Premium"},
    {"NoAds", "", "", "no_ads", "no_ads"},
    {"Revive", Sell("lose_screen_revive", "inapp", R"("type": "NoUI")"), "", "lose_screen_revive"},
};

struct PaymentsTest : GameTest, testing::WithParamInterface<Way> {
    PaymentsTest()
    {
        // Written ahead of OpenMenu, so that the menu opens with the campaign in the data. Pass
        // and NoAds have none and run on what the game ships.
        if (auto& campaign = GetParam().campaign; !campaign.empty())
            data.Write("Campaigns.json",
                       R"({"campaigns": [)" + campaign +
                           R"(], "offers": [{"name": "sale", "spot": "wheel_badge", "badgeCreative": {}}]})");
        OpenMenu();
        if (auto pass = Get<Core::BattlePassService>().GetBattlePassInfo("star_pass_1"))
            pass->IsTutorialFinished = true;
    }
    // As a player does, who finds the panel open or opens it.
    static void Pay()
    {
        auto& way = GetParam();
        // Nothing is played on here; the WaitFor in Answer gives the request its time.
        if (way.opening.empty())
            return Detach(Get<Core::QuellonService>().RequestCampaign(way.button));
        if (!World::FindComponent<Core::CreativePanel>()) {
            Tap(way.opening.c_str());
            Play(5);
        }
        auto button = World::FindComponent<Core::CreativePanel>()->GetNode().FindDeep(way.button);
        ASSERT_TRUE(button) << way.button;
        button->Require<Button>().Click();
        Play(1);
        if (!way.offer.empty())
            Tap(way.offer.c_str());
    }
    static void Leave()
    {
        if (auto panel = World::FindComponent<Core::CreativePanel>())
            panel->Decline();
        Play(1);
    }
    static void Answer(const char* button)
    {
        WaitFor("StoreCard").FindDeep(button)->Require<Button>().Click();
        Play(1);
    }
    // What a popup says, which is closed then. Nothing if there is none.
    static std::string Read(const char* closing)
    {
        // Time passes first, so that a popup on its way is seen and an empty result means silence.
        Play(1);
        auto popup = World::FindActive("ErrorPanel");
        if (!popup)
            return "";
        auto text = popup->FindDeep("Description")->Require<Label>().Text;
        popup->FindDeep(closing)->Require<Button>().Click();
        Play(1);
        return text;
    }
    static int Has()
    {
        auto& profile = Get<Core::CommonProfile>();
        auto& item = GetParam().item;
        return item == "hop" ? Owned(BaseCurrencyType::Transfer)
                             : static_cast<int>(profile.BoughtNonConsumables.count(item));
    }
};

} // namespace

// However a payment ends, the player reads so once, and has what they paid for once.
TEST_P(PaymentsTest, EveryEndIsToldOnceAndTrue)
{
    auto failed = Text("purchase.failed"), offline = Text("no.internet"), later = Text("purchase.delayed");
    // Counted from what the profile holds at the start, not from zero: at 3 hops a purchase, the
    // hop ways must end at before + 6.
    int before = Has(), bought = GetParam().item == "hop" ? 3 : 1;

    Pay();
    Answer("Cancel");
    EXPECT_EQ(Read("Close"), "");
    Pay();
    Answer("Fail");
    EXPECT_EQ(Read("Close"), failed);
    auto& network = Get<Core::NetworkService>();
    network.ForceDisabled = true;
    Pay();
    EXPECT_EQ(Read("Close"), offline);
    network.ForceDisabled = false;
    Leave();
    EXPECT_EQ(Read("Close"), "") << "it was told while the offer stood";
    EXPECT_EQ(Has(), before);

    Pay();
    Answer("Later");
    EXPECT_EQ(Read("Action"), later);
    Pay();
    EXPECT_FALSE(World::FindActive("StoreCard")) << "it would be paid twice";
    EXPECT_EQ(Read("Action"), later);
    EXPECT_EQ(Has(), before);
    // The delayed payment is approved within this time. Pay was pressed twice, yet one purchase
    // may arrive: before + 3 for hops, before + 1 for the others.
    Play(33);
    EXPECT_EQ(Has(), before + bought);
    // Noted after the delayed approval and compared after the direct purchase below, so both must
    // leave the panel in the same state.
    bool staysOpen = World::FindComponent<Core::CreativePanel>() != nullptr;
    if (GetParam().item != "hop")
        return; // it is owned for ever
    Leave();

    Pay();
    Answer("Fail");
    // Action on this popup tries again: the next Answer finds a store card without another Pay.
    EXPECT_EQ(Read("Action"), failed);
    Answer("Buy");
    EXPECT_EQ(Read("Close"), "");
    EXPECT_EQ(Has(), before + 2 * bought);
    Play(3);
    EXPECT_EQ(staysOpen, World::FindComponent<Core::CreativePanel>() != nullptr) << "an approval counts like a payment";
}

// The name becomes part of the test's own, as in Ways/PaymentsTest.EveryEndIsToldOnceAndTrue/Shop,
// so it must be unique and hold only letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Ways, PaymentsTest, testing::ValuesIn(Ways), [](const auto& way) { return way.param.name; });

} // namespace Corvanne::Pimbrel
