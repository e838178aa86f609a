/*
 * Checks the wallet against the profile it writes to: start amounts, gains, losses, purchases and
 * amounts brought over from caches. The fixture records each announced change and each request to
 * save in one list, so a test can compare both their content and their order. Tests take the steps
 * after an action, which also empties the list for the next one. Rejected input shows up as an
 * error in the log, an exception or a false result.
 */
#include "Core/Money/Wallet/Wallet.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/DeclaredItems.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Container/Container.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct WalletTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    CommonConfig& config = container->Bind<CommonConfig>();
    CommonProfile& profile = container->Bind<CommonProfile>();
    Wallet& wallet = container->Bind<Wallet>();
    std::vector<std::string> steps; // what was told and saved, in order

    WalletTest()
    {
        auto add = [this](const char* name, int amount, CurrencyValueType type = CurrencyValueType::Currency) {
            auto& currency = config.Currencies.emplace_back();
            currency.Name = name;
            currency.Default = amount;
            currency.ValueType = type;
        };
        add("coins", 100);
        add("hop", 2);
        add("no_ads", 0, CurrencyValueType::NonConsumable);
        add("lives", 0, CurrencyValueType::Timer);
        auto& collection = config.Collections.emplace_back();
        collection.Name = "mode_skin_collection";
        // The only named item has index 1. Owning it makes the collection's value 2, which is 1 <<
        // 1.
        collection.Items.resize(2);
        collection.Items[1].Name = "cell_mochi_01";
        container->Build();
        // A step reads like "Level: coins +5 = 105", always with a sign, and items of one change
        // share one step. Purchases end in "bought".
        _subscriptions += wallet.OnChanged().Subscribe([this](const WalletChange& change) {
            std::string step = change.Source + ":";
            for (auto& item : change.Items)
                step += fmt::format(" {} {:+} = {}", item.Name, item.Difference, item.Amount);
            steps.push_back(step + (change.Purchase ? " bought" : ""));
        });
        _subscriptions += profile.OnSaveRequested().Subscribe(
            [this](ProfileSection&, bool immediately) { steps.push_back(immediately ? "saved now" : "saved"); });
    }
    // Returns the steps and leaves the list empty, so each check sees what happened since the last
    // one.
    std::vector<std::string> TakeSteps() { return std::exchange(steps, {}); }

private:
    // Declared last and therefore destroyed first, before the list and the container that the
    // callbacks rely on.
    Disposables _subscriptions;
};

TEST_F(WalletTest, EachChangeIsToldOnceAndThenSaved)
{
    EXPECT_EQ(wallet.Currencies.Count("coins"), 100) << "what a new player has";
    EXPECT_FALSE(wallet.NonConsumables.IsOwned(NonConsumableType::NoAds));
    EXPECT_TRUE(profile.Wallet.IsEmpty() && profile.NonConsumables.IsEmpty())
        << "whoever only shows it leaves no trace";
    // Count above left the profile empty. Whatever this Get adds to the steps is dropped below, so
    // that the next check begins with none.
    EXPECT_EQ(wallet.Currencies.Get("coins"), 100);
    TakeSteps();
    wallet.Add("coins", 5, "Level");
    EXPECT_THAT(TakeSteps(), ElementsAre("Level: coins +5 = 105", "saved"));
    EXPECT_TRUE(wallet.Remove("coins", 105, "Shop"));
    EXPECT_THAT(TakeSteps(), ElementsAre("Shop: coins -105 = 0", "saved"));
    wallet.Set(NonConsumableType::NoAds, true, "Debug");
    EXPECT_THAT(TakeSteps(), ElementsAre("Debug: noads +1 = 1", "saved"));
    // A direct Set passes through the same announcement and is saved too, but with no source
    // before the colon.
    wallet.Currencies.Set("coins", 7);
    EXPECT_THAT(TakeSteps(), ElementsAre(": coins +7 = 7", "saved"));
    // Nothing changes by these.
    EXPECT_FALSE(wallet.Remove("coins", 8, "Shop"));
    // Setting what is already there is no change, so it is neither told nor saved. Having too
    // little, as just before, gives false without an error.
    wallet.Set("coins", 7, "Tutorial");
    wallet.Set(NonConsumableType::NoAds, true, "Debug");
    EXPECT_THAT(errors, IsEmpty());
    // A negative amount is an error in all three methods and leaves the 7 coins untouched.
    wallet.Add("coins", -1, "Level");
    EXPECT_FALSE(wallet.Remove("coins", -1, "Shop"));
    wallet.Set("coins", -1, "Debug");
    EXPECT_EQ(errors.size(), 3u);
    EXPECT_THAT(TakeSteps(), IsEmpty());
    EXPECT_EQ(wallet.Currencies.Get("coins"), 7);
    EXPECT_THROW(wallet.Currencies.Get("gold"), std::out_of_range);
}

TEST_F(WalletTest, WhatTheGameKnowsCanBeHadEvenWithoutSettings)
{
    // The declared items are shared by the whole program. The entry is therefore taken out again
    // right after loading, before a check can fail, and the reference is not used afterwards. The
    // wallet has picked up "cakes" by then.
    auto& known = DeclaredItems::Known().Currencies["Sweets"];
    known.Members = {"cakes", "no_ads"};
    config.Currencies.clear(); // Common.json is missing
    wallet.LoadAsync({}).Get();
    DeclaredItems::Known().Currencies.erase("Sweets");
    EXPECT_EQ(wallet.Currencies.Get("cakes"), 0);
    wallet.Add("cakes", 2, "Level");
    EXPECT_EQ(wallet.Currencies.Get("cakes"), 2);

    // The settings that made no_ads a non-consumable are gone, yet the payout is still recognised
    // as one.
    Orbisk::ProductDef::Payouts payouts{{"no_ads", 1}};
    wallet.ApplyPurchase(
        {.Product = std::make_shared<Orbisk::InAppProduct>("peace", true, nullptr, Utilities::BoxedMap(), payouts)});
    EXPECT_TRUE(wallet.NonConsumables.Get(NonConsumableType::NoAds));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(WalletTest, TheStartAmountIsGivenOnlyToThoseWhoHaveNothingYet)
{
    profile.Wallet.GetOrAdd("coins") = 0; // an old profile, without the mark
    // An entry with 0 counts as having something, so the 100 from the settings are not given.
    EXPECT_EQ(wallet.Currencies.Get("coins"), 0);
    // Cached amounts come on top of the start amount: hop becomes 2 + 3 = 5. The settings don't
    // know "gold", and it doesn't disturb the others.
    profile.WalletCache = {{"hop", 3}, {"gold", 1}};
    profile.TimersCache = {{"lives", 60}};
    profile.CollectionsCache = {{"mode_skin_collection", 2}};
    // The second load must change nothing. Counting the caches twice would give 8 for hop and 120
    // for lives.
    for (int start = 0; start < 2; ++start) {
        wallet.LoadAsync({}).Get();
        EXPECT_EQ(wallet.Currencies.Get("hop"), 5);
        EXPECT_EQ(profile.Timers["lives"]->TotalSeconds(), 60);
        EXPECT_EQ(profile.Collections["mode_skin_collection"], 2u);
    }
}

TEST_F(WalletTest, ASubscriptionThatHasEndedIsSoldAgain)
{
    Orbisk::SubscriptionProduct pass("pass", nullptr, Utilities::BoxedMap(), {});
    // The product stays the same in both checks; only the status decides whether it is owned.
    profile.SubscriptionProduct = std::string("pass");
    profile.SubscriptionStatus = Orbisk::SubscriptionStatus::Paid;
    EXPECT_TRUE(wallet.Owns(pass));
    profile.SubscriptionStatus = Orbisk::SubscriptionStatus::ExpiredPaid;
    EXPECT_FALSE(wallet.Owns(pass));
}
TEST_F(WalletTest, EverythingThatAProductContainsIsGivenAtOnce)
{
    // The first Get brings in the 100 coins from the settings, so the purchase below counts from
    // there.
    wallet.Currencies.Get("coins");
    TakeSteps();
    // Fractions are cut off, so 10.9 gives 10 coins. The 1e20 at the end is limited to what still
    // fits into an int: 2147483647 - 110 = 2147483537. Both spellings of no_ads mean the same
    // thing, and the second adds nothing.
    Orbisk::ProductDef::Payouts payouts{{"coins", 10.9f},
                                        {"gold", 1},
                                        {"hop", -1},
                                        {"lives", 90},
                                        {"no_ads", 1},
                                        {"noads", 1},
                                        {"skins_mode_skin_collection_cell_mochi_01", 1},
                                        {"skins_mode_skin_collection_cell_cake_01", 1},
                                        {"coins", 1e20f}};
    auto pack = std::make_shared<Orbisk::InAppProduct>("pack", true, nullptr, Utilities::BoxedMap(), payouts);
    wallet.ApplyPurchase({.Product = pack});
    // Everything valid makes one change with one immediate save. The unknown and the negative
    // payouts are left out with an error each and don't stop the rest.
    EXPECT_THAT(TakeSteps(), ElementsAre("InApp: coins +10 = 110 lives +90 = 90 no_ads +1 = 1 cell_mochi_01 +1 = 1 "
                                         "coins +2147483537 = 2147483647 bought",
                                         "saved now"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("'gold'"), HasSubstr("'hop'"), HasSubstr("cell_cake_01")));
    EXPECT_TRUE(wallet.NonConsumables.IsOwned(NonConsumableType::NoAds));
    EXPECT_EQ(profile.Collections["mode_skin_collection"], 2u);
    // The coins stand at the limit of an int, and no_ads and the item are owned, so time is all
    // that can still be added: 90 + 90 = 180.
    wallet.ApplyPurchase({.Product = pack, .Source = "Restore"});
    EXPECT_THAT(TakeSteps(), ElementsAre("Restore: lives +90 = 180 bought", "saved now")) << "the rest is there";
}

} // namespace Corvanne::Core
