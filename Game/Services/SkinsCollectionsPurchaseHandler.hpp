/*
 * Goes through the payout of a bought product and hands each entry's type to the skins service,
 * which passes over names that aren't skins, so nothing is filtered here.
 */
#pragma once

#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Engine/Container/Need.hpp"
#include "Game/Services/SkinsCollectionsService.hpp"

namespace Corvanne::Pimbrel {

// Makes the skins that a product contains available.
class SkinsCollectionsPurchaseHandler final : public Object, public Core::IPurchaseHandler {
public:
    void ApplyPurchase(const Core::PurchaseInfo& purchase) override
    {
        for (auto& payout : purchase.Product->Payout)
            _skins->AddAvailableSkin(payout.Type);
    }

private:
    Need<SkinsCollectionsService> _skins{this};
};

} // namespace Corvanne::Pimbrel
