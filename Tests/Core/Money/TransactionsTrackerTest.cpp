/*
 * Checks which lines the tracker writes to the SDK's log when the wallet changes. Currencies are
 * configured before the container is built, the tracker is loaded next, and the SDK starts last.
 * The balances run on through the test, so the order of the changes decides each expected number.
 */
#include "Core/Money/Campaigns/TransactionsTracker.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Core {

struct TransactionsTrackerTest : Orbisk::SdkTest {
    std::shared_ptr<Container> container = Container::Create();
    CommonConfig& config = container->Bind<CommonConfig>();
    CommonProfile& profile = container->Bind<CommonProfile>();
    Wallet& wallet = container->Bind<Wallet>();
    TransactionsTracker& tracker = container->Bind<TransactionsTracker>();

    // What the change leaves in the log.
    std::string ReportOf(const std::function<void()>& change) const
    {
        // Just the part added by the change is examined, and it may hold one line at most. What
        // stands before "report" is cut off. If there is no report, find returns npos, and the
        // limit to the size makes substr give an empty text instead of throwing.
        auto before = Sent().size();
        change();
        auto lines = Sent().substr(before);
        EXPECT_LE(std::ranges::count(lines, '\n'), 1) << lines;
        return lines.substr(std::min(lines.find("\"report\""), lines.size()));
    }
};

TEST_F(TransactionsTrackerTest, GainsAndLossesAreToldUnlessTheSettingsKeepThem)
{
    for (auto name : {"coins", "hop", "skins"})
        config.Currencies.emplace_back().Name = name;
    // Index 2 is skins, which keeps its gains to itself, and index 1 is hop, which does so with
    // its losses.
    config.Currencies[2].TrackIncome = config.Currencies[1].TrackExpense = false;
    container->Build();
    tracker.LoadAsync({}).Get();
    // This coin comes before the SDK runs but still counts in the balance: the first report ends
    // at 1 + 5 = 6, the second at 11, and after the loss of 4 there are 7.
    wallet.Add("coins", 1, "Before the start of the SDK");
    Start();

    // All three are paid out, but skins is missing from both income reports.
    Orbisk::ProductDef::Payouts payouts{{"coins", 5}, {"hop", 2}, {"skins", 1}};
    auto pack = std::make_shared<Orbisk::InAppProduct>("pack", true, nullptr, Utilities::BoxedMap(), payouts);
    auto gift = std::make_shared<Orbisk::BonusProduct>("gift", nullptr, Utilities::BoxedMap(), payouts);
    auto price = *Utilities::Decimal::Parse("4.99");
    EXPECT_EQ(ReportOf([&] { wallet.ApplyPurchase({.Product = pack, .RealPrice = price, .Currency = "EUR"}); }),
              R"("report":"income","source":"InApp","bonuses":[{"BonusName":"coins","Quantity":5,"FinalBalance":6},)"
              R"({"BonusName":"hop","Quantity":2,"FinalBalance":2}],"product":"pack","price":"4.99","currency":"EUR"})"
              "\n");
    EXPECT_EQ(ReportOf([&] { wallet.ApplyPurchase({.Product = gift}); }),
              R"("report":"income","source":"Bonus","bonuses":[{"BonusName":"coins","Quantity":5,"FinalBalance":11},)"
              R"({"BonusName":"hop","Quantity":2,"FinalBalance":4}]})"
              "\n");
    EXPECT_EQ(ReportOf([&] { wallet.Remove("coins", 4, "Shop"); }),
              R"("report":"expense","bonuses":[{"BonusName":"coins","Quantity":4,"FinalBalance":7}]})"
              "\n");
    // The gains of hop were reported above; its loss leaves no line at all.
    EXPECT_EQ(ReportOf([&] { wallet.Remove("hop", 1, "Shop"); }), "");
}

} // namespace Corvanne::Core
