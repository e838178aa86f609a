/*
 * Passes purchases and restored products on to the campaign SDK, and drops them while it isn't
 * initialized.
 */
#include "Core/Money/Purchases/PurchaseReports.hpp"

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

// The id and type come from the store's transaction, the price and currency from the purchase.
// Whether a campaign is set decides between the plain and the external call, for subscriptions and
// other products alike; the external one for subscriptions takes no period.
void PurchaseReports::TrackPurchase(const PurchaseInfo& purchase, const StoreTransaction& transaction)
{
    if (!OrbiskManager::Initialized())
        return;
    Orbisk::ProductInfo product{transaction.ProductId, purchase.RealPrice.ToText(), purchase.Currency};
    Orbisk::PurchaseReceipt receipt{.TransactionId = transaction.Id};
    bool isSubscription = transaction.Type == StoreProductType::Subscription;
    if (isSubscription && purchase.Campaign)
        OrbiskManager::TrackSubscriptionActivation(transaction.IsTrial, product, transaction.Period, receipt);
    else if (isSubscription)
        OrbiskManager::TrackExternalSubscriptionActivation(transaction.IsTrial, product, receipt);
    else if (purchase.Campaign)
        OrbiskManager::TrackInAppFor(product, receipt);
    else
        OrbiskManager::TrackExternalInAppFor(product, receipt);
}

// A restored product is reported by its id alone, without price or receipt.
void PurchaseReports::TrackRestored(const std::string& productId)
{
    if (OrbiskManager::Initialized())
        OrbiskManager::TrackRestoredInAppFor(productId);
}

} // namespace Corvanne::Core
