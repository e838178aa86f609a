/*
 * Reports wallet changes to the campaign SDK, split into one income and one expense transaction.
 * Changes made while the SDK isn't started are dropped, not kept for later.
 */
#include "Core/Money/Campaigns/TransactionsTracker.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Config/ItemGroupClassifier.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Wallet/Wallet.hpp"

namespace Corvanne::Core {

Task<> TransactionsTracker::InitializeAsync(std::stop_token)
{
    AddDisposer(_wallet->OnChanged().Subscribe([this](const WalletChange& change) { Track(change); }));
    return FinishedTask();
}

void TransactionsTracker::Track(const WalletChange& change) const
{
    if (!Orbisk::OrbiskManager::Initialized())
        return;
    std::vector<Orbisk::BonusInfo> gains, losses;
    for (auto& item : change.Items) {
        // The sign picks both the list and the flag that must allow the report. A difference of
        // -30 goes to the losses as 30, provided TrackExpense is set.
        bool isGain = item.Difference > 0;
        if (isGain ? item.Reports.TrackIncome : item.Reports.TrackExpense)
            (isGain ? gains : losses)
                .push_back({item.Name, std::abs(item.Difference), item.Amount,
                            ItemGroupClassifierExtension::ClassifyItem(_classifier, item.Name)});
    }
    std::optional<Orbisk::ProductInfo> bought;
    // Purchase details are filled in for purchasable products and go with the income alone; a
    // change without gains doesn't send them.
    if (auto purchase = change.Purchase; purchase && ProductDefExtensions::Purchasable(*purchase->Product))
        bought = {purchase->ProductId(), purchase->RealPrice.ToText(), purchase->Currency};
    if (!gains.empty())
        Orbisk::OrbiskManager::TrackIncomeTransaction(change.Source, gains, bought);
    if (!losses.empty())
        Orbisk::OrbiskManager::TrackExpenseTransaction(losses);
}

} // namespace Corvanne::Core
