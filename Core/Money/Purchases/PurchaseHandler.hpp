#pragma once

#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Core {

struct IModuleHistory;

// Gives the player what was bought or won: the wallet is paid first, then everybody else hears of it.
class PurchaseHandler final : public Object {
public:
    // A receiver's failure is logged and stops nobody.
    void ApplyPurchase(const PurchaseInfo& purchase);
    // After all receivers of the application and of the present module.
    const Subject<const PurchaseInfo&>& AppliedPurchase() const { return _appliedPurchase; }

private:
    Need<All<IPurchaseHandler>> _receivers{this};
    Need<IModuleHistory> _history{this};
    Subject<const PurchaseInfo&> _appliedPurchase;
};

} // namespace Corvanne::Core
