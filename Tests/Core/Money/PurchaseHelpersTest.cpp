/*
 * Tests the small parts around a purchase: who is told of it and when, how prices and subscription
 * periods read, and how a product is copied with other payouts. The handler test needs a container
 * with a wallet, a module history and listeners that write down what they hear. The other tests
 * call plain functions and need no container. Failing input is part of each group: a listener that
 * throws, a price without an amount, periods that can't be parsed.
 */
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Money/Purchases/PriceExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/SubscriptionModel.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {
namespace {

using testing::ElementsAre;
using Utilities::Decimal;

// Hears of purchases, and looks into the wallet at that time.
struct Listener final : Object, IPurchaseHandler {
    Listener(std::string name, std::vector<std::string>& heard) : name(std::move(name)), heard(heard) {}
    std::string name;
    std::vector<std::string>& heard;
    // Looked up through the container, so a listener bound in a module reads the same wallet as
    // those in the parent.
    Need<Wallet> wallet{this};

    void ApplyPurchase(const PurchaseInfo&) override
    {
        // The amount is noted before the throw below, so even the broken listener leaves proof of
        // when it was called.
        heard.push_back(name + " " + std::to_string(wallet->Currencies.Get("hop")));
        if (name == "broken")
            throw std::runtime_error("no ears");
    }
};

struct PurchaseHandlerTest : CoreTest {};

} // namespace

TEST_F(PurchaseHandlerTest, EverybodyHearsOfAPurchaseAfterTheWalletWasPaid)
{
    std::vector<std::string> heard;
    auto container = Container::Create();
    // The broken one is bound first: if its exception ended the round, none of the entries after
    // it would appear.
    container->Bind<Listener>("broken", heard);
    container->Bind<Listener>("game", heard);
    auto& config = container->Bind<CommonConfig>();
    container->Bind<CommonProfile>();
    auto& history = container->Bind<ModuleHistory>();
    container->Bind<Wallet>();
    auto& handler = container->Bind<PurchaseHandler>();
    container->Build();
    config.Currencies.emplace_back().Name = "hop";
    // A child of the main container. Its listener is reached through the module history, which is
    // told of the module further down.
    auto module = Container::Create(container);
    module->Bind<Listener>("module", heard);
    module->Build();
    auto listening = handler.AppliedPurchase().Subscribe([&](const PurchaseInfo&) { heard.push_back("applied"); });

    auto product = std::make_shared<Orbisk::BonusProduct>("gift", nullptr, Utilities::BoxedMap(),
                                                          Orbisk::ProductDef::Payouts{{"hop", 3}});
    // Without this the handler would have no loaded module to pass the purchase to.
    history.SetModule(*module);
    handler.ApplyPurchase({product});
    EXPECT_THAT(heard, ElementsAre("broken 3", "game 3", "module 3", "applied"));
    // The one error is the broken listener's exception, caught and recorded while the round went
    // on.
    EXPECT_EQ(errors.size(), 1u);
    heard.clear();
    // The module is still alive here and is disposed of only at the end, so it is this message
    // that silences its listener. The second gift of 3 brings the wallet to 6.
    history.SendModuleUnloaded(*module);
    handler.ApplyPurchase({product});
    EXPECT_THAT(heard, ElementsAre("broken 6", "game 6", "applied"));
    module->Dispose();
    container->Dispose();
}

TEST(PriceTest, PricesReadAsWhereTheirCurrencyIsUsed)
{
    EXPECT_EQ((PriceInfo{.DefaultLabel = "Buy"}).ToString(), "Buy");
    // Dollars get a sign in front, grouped thousands and two decimals: 1234.5 becomes $1,234.50.
    EXPECT_EQ((PriceInfo{*Decimal::Parse("1234.5"), "USD"}).ToString(), "$1,234.50");
    // XTS is the ISO code reserved for tests and has no sign, so the code itself follows the
    // amount after a no-break space.
    EXPECT_EQ((PriceInfo{*Decimal::Parse("4.99"), "XTS"}).ToString(), "4.99\u00A0XTS");
    std::string old;
    EXPECT_TRUE(PriceExtensions::TryModifyPrice({*Decimal::Parse("4.99"), "USD"}, 2, old));
    EXPECT_EQ(old, "$9.98");
    EXPECT_FALSE(PriceExtensions::TryModifyPrice({.DefaultLabel = "Buy"}, 2, old)) << "there is no price yet";
    // Yen are shown without decimals: 100 times 1.001 is 100.1, which reads as 100 again, and an
    // old price equal to the new one is no offer.
    EXPECT_FALSE(PriceExtensions::TryModifyPrice({*Decimal::Parse("100"), "JPY"}, *Decimal::Parse("1.001"), old));
}

TEST(SubscriptionModelTest, ThePeriodIsReadFromWhatTheStoreSays)
{
    // The model's fields are years, months, weeks and days in that order. Whatever can't be read
    // in full gives the empty period instead of an exception or a part of it: P1MX doesn't count
    // as one month, and 99999999999 days don't fit into 32 bits.
    for (auto& [details, period] : std::vector<std::pair<std::string, SubscriptionPeriodModel>>{
             {R"({"subscriptionPeriod": "P1M"})", {0, 1}},
             {R"({"subscriptionPeriod": "P1Y2M3W4D"})", {1, 2, 3, 4}},
             {R"({"subscriptionPeriod": "P"})", {}},
             {R"({"subscriptionPeriod": "P1MX"})", {}},
             {R"({"subscriptionPeriod": "P99999999999D"})", {}},
             {R"({"subscriptionPeriod": 7})", {}},
             {"[]", {}},
             {"broken", {}},
             {"", {}},
         })
        EXPECT_EQ(SubscriptionModel::GetSubscriptionPeriod(details), period) << details;
}

TEST(ProductDefExtensionsTest, AProductWithOtherPayoutsIsOtherwiseTheSame)
{
    using namespace Orbisk;
    Utilities::BoxedMap context{{"old_price_multiplier", 2}};
    auto looks = std::make_shared<ProductCreative>();
    // Each kind has its own constructor, and several carry a field of their own, such as the link
    // or the scheme list, that a copy could lose.
    std::vector<std::shared_ptr<const ProductDef>> products{
        std::make_shared<InAppProduct>("a", false, looks, context),
        std::make_shared<SubscriptionProduct>("b", looks, context),
        std::make_shared<RewardProduct>("c", 3, looks, context),
        std::make_shared<BonusProduct>("d", looks, context),
        std::make_shared<InfoProduct>("e", looks, context),
        std::make_shared<ExternalLinkProduct>("f", "https://corvanne.example", looks, context),
        std::make_shared<InternalLinkProduct>("g", "shop", looks, context),
        std::make_shared<CrossPromoProduct>("h", "bundle", "url", std::vector<std::string>{"scheme"}, looks, context)};
    for (auto& product : products) {
        auto copy = ProductDefExtensions::CreateProduct(*product, {{"hop", 2}});
        // The first payout is put back, so a difference in the JSON can only come from something
        // lost in one of the two copies.
        auto asOffered = ProductDefExtensions::CreateProduct(*copy, product->Payout);
        EXPECT_EQ(asOffered->ToJson(), product->ToJson());
        EXPECT_EQ(ProductDefExtensions::ToSource(*copy), ProductDefExtensions::ToSource(*product));
        // Pointers are compared here: the copy shares the creative and doesn't clone it.
        EXPECT_EQ(copy->Creative, looks);
        // An assertion, because the next line would read past the end of an empty list.
        ASSERT_EQ(copy->Payout.size(), 1u);
        EXPECT_EQ(copy->Payout[0].Type, "hop");
    }
}

} // namespace Corvanne::Core
