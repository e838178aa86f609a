/*
 * Keeps a label in step with a product's price. Each price that arrives starts a check with the
 * store, and the text and visibility change only once that check has come back and no newer one
 * has replaced it.
 */
#include "Core/Offers/BattlePass/BattlePassPriceLabel.hpp"

#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Purchases/SubscriptionModel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassPriceLabel);

void BattlePassPriceLabel::Follow(Orbisk::ProductPtr product)
{
    UpdateVisibility();
    _following = _purchasesService->Prices[product->Id].Subscribe(
        [=, this](const PriceInfo& price) { Detach(UpdatePrice(product, price.ToString())); });
}

void BattlePassPriceLabel::SetVisible(bool visible)
{
    _isVisible = visible;
    UpdateVisibility();
}

Task<> BattlePassPriceLabel::UpdatePrice(Orbisk::ProductPtr product, std::string price)
{
    // A newer price stops the check begun for the older one. The token is kept locally because
    // _check may belong to a later call when this one resumes.
    _check.request_stop();
    _check = {};
    auto token = _check.get_token();
    bool isSold = (co_await _purchasesService->GetProductAsync(product->Id, token)).has_value();
    // Destroyed() requests the stop too, so the label isn't touched after that.
    if (token.stop_requested())
        co_return;
    auto period = PeriodOf(*product);
    Require<Label>().Text = period.empty() ? price : price + " " + period;
    _isPriceAvailable = isSold;
    UpdateVisibility();
}

std::string BattlePassPriceLabel::PeriodOf(const Orbisk::ProductDef& product) const
{
    if (!dynamic_cast<const Orbisk::SubscriptionProduct*>(&product))
        return {};
    auto details = _purchasesService->GetSubscriptionMetadata(product.Id);
    return _localizer->Translate(SubscriptionModel::GetSubscriptionPeriod(details), false);
}

} // namespace Corvanne::Core
