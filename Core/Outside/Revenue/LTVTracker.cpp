/*
 * Adds advertisement revenue and purchases to one running sum in the player's profile and saves it
 * after each addition. Revenue arrives through a subscription and is added as it is, while
 * purchase prices are exchanged into dollars first.
 */
#include "Core/Outside/Revenue/LTVTracker.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/Revenue/AdRevenueService.hpp"
#include "Core/Outside/Revenue/CurrencyRates.hpp"

#include <cmath>

namespace Corvanne::Core {

Task<> LTVTracker::InitializeAsync(std::stop_token)
{
    AddDisposer(_revenue->OnRevenueReceived().Subscribe([this](auto& info) { Add(info.Revenue); }));
    return FinishedTask();
}

void LTVTracker::ApplyPurchase(const PurchaseInfo& purchase)
{
    if (!purchase.Currency.empty())
        Add(_rates->Exchange(purchase.Currency, purchase.RealPrice.ToDouble()));
}

// One bad number would spoil the sum for good.
void LTVTracker::Add(double dollars)
{
    // A currency without a rate comes back as 0 and ends here, so the profile is neither changed
    // nor saved.
    if (!std::isfinite(dollars) || dollars <= 0)
        return;
    _profile->LTV = _profile->LTV + dollars;
    _profile->Save();
}

} // namespace Corvanne::Core
