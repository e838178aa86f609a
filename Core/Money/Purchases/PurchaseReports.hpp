#pragma once

#include "Core/Money/Purchases/IStore.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"

namespace Corvanne::Core {

// Tells the campaign SDK what the store has sold. Without the SDK nobody hears of it, and the purchase goes on.
class PurchaseReports {
public:
    static void TrackPurchase(const PurchaseInfo& purchase, const StoreTransaction& transaction);
    static void TrackRestored(const std::string& productId);
};

} // namespace Corvanne::Core
