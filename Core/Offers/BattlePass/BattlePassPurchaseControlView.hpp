#pragma once

#include "Core/Offers/BattlePass/BattlePassPriceLabel.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

// The large premium button of a pass, and what stands in its place once premium is there.
class BattlePassPurchaseControlView final : public Component {
public:
    // Without a product premium is there already.
    void Initialize(const Orbisk::ProductPtr& product, std::function<void()> onPurchasePressed);
    void SetNormalState() { SetPurchased(false); }
    void SetPurchasedState() { SetPurchased(true); }
    void SetPriceVisible(bool visible) { _priceLabel->SetVisible(visible); }
    void DisablePurchaseButton() { _purchaseButton->Interactable = false; }
    Node& GetPurchaseButtonRect() const { return _purchaseButton->GetNode(); }

    static void Describe(MemberTable& table);

private:
    void SetPurchased(bool isPurchased);

    Handle<Button> _purchaseButton;
    Handle<BattlePassPriceLabel> _priceLabel;
    Handle<Node> _normalState, _purchasedState;
};

} // namespace Corvanne::Core
