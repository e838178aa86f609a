#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Offers/BattlePass/BattlePassPriceLabel.hpp"

namespace Corvanne::Core {

class SocialService;

// Offers the premium pass, and can be closed. The pass's panel shows it, and buys what it chooses.
class BattlePassPromoPanel final : public CreativePanel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Button> _purchaseButton, _privacyPolicyButton, _termsOfUseButton;
    Handle<BattlePassPriceLabel> _priceLabel;
    Need<SocialService> _socialService{this};
};

} // namespace Corvanne::Core
