/*
 * Switches between two nodes, one for a pass on sale and one for a pass with premium, so that one
 * is active and the other is not.
 */
#include "Core/Offers/BattlePass/BattlePassPurchaseControlView.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassPurchaseControlView);

void BattlePassPurchaseControlView::Describe(MemberTable& table)
{
    using V = BattlePassPurchaseControlView;
    table.Member("PurchaseButton", &V::_purchaseButton).Required();
    table.Member("PriceLabel", &V::_priceLabel).Required();
    table.Member("NormalState", &V::_normalState).Required();
    table.Member("PurchasedState", &V::_purchasedState).Required();
}

void BattlePassPurchaseControlView::Initialize(const Orbisk::ProductPtr& product,
                                               std::function<void()> onPurchasePressed)
{
    SetPurchased(!product);
    // Nothing is for sale then, so the button gets no listener and the callback is dropped.
    if (!product)
        return;
    // Initialize is meant to run once: a second call would add another listener, and one tap would
    // call back twice.
    UntilDestroyed() += _purchaseButton->Clicked().Subscribe(std::move(onPurchasePressed));
    _priceLabel->Follow(product);
}

void BattlePassPurchaseControlView::SetPurchased(bool isPurchased)
{
    _normalState->SetActive(!isPurchased);
    _purchasedState->SetActive(isPurchased);
}

} // namespace Corvanne::Core
