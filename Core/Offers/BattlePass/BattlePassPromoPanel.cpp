/*
 * Wires the three buttons and the price label of the offer to its first product. A tap on the
 * purchase button passes that product to ChooseAfterClick, and the other two open pages through
 * the social service.
 */
#include "Core/Offers/BattlePass/BattlePassPromoPanel.hpp"

#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Social/SocialService.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassPromoPanel);

void BattlePassPromoPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("PurchaseButton", &BattlePassPromoPanel::_purchaseButton).Required();
    table.Member("PrivacyPolicyButton", &BattlePassPromoPanel::_privacyPolicyButton).Required();
    table.Member("TermsOfUseButton", &BattlePassPromoPanel::_termsOfUseButton).Required();
    table.Member("PriceLabel", &BattlePassPromoPanel::_priceLabel).Required();
}

void BattlePassPromoPanel::Initialize()
{
    CreativePanel::Initialize();
    // There must be at least one product, as front() on an empty list is undefined.
    auto product = Products().front();
    _priceLabel->Follow(product);
    _purchaseButton->SetAnswer(ProductDefExtensions::AnswerFor(product));
    // The product is captured by value, since the handler outlives this method.
    _disposers += _purchaseButton->Clicked().Subscribe([=, this] { Detach(ChooseAfterClick(product)); });
    _disposers += _privacyPolicyButton->Clicked().Subscribe([this] { _socialService->OpenPrivacyPolicy(); });
    _disposers += _termsOfUseButton->Clicked().Subscribe([this] { _socialService->OpenTermsOfUse(); });
}

} // namespace Corvanne::Core
