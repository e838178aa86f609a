#pragma once

#include "Core/Money/Purchases/PurchaseInfo.hpp"

namespace Corvanne::Core {

// Hears of everything that was bought or won. Binding it is enough, in the application or in a module; see
// PurchaseHandler.
struct IPurchaseHandler {
    virtual void ApplyPurchase(const PurchaseInfo& purchase) = 0;
    virtual ~IPurchaseHandler() = default;
};

} // namespace Corvanne::Core
