/*
 * Shows a product's name and price, and closes with the store's answer that belongs to the clicked
 * button.
 */
#include "Core/Money/Purchases/StoreCard.hpp"

#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "Core/Money/Purchases/PriceInfo.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(StoreCard);

void StoreCard::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    // All six are used without a null check once the card is set up, so none of them is optional.
    table.Member("Product", &StoreCard::_product).Required();
    table.Member("Price", &StoreCard::_price).Required();
    table.Member("BuyButton", &StoreCard::_buyButton).Required();
    table.Member("LaterButton", &StoreCard::_laterButton).Required();
    table.Member("FailButton", &StoreCard::_failButton).Required();
    table.Member("CancelButton", &StoreCard::_cancelButton).Required();
}

void StoreCard::ArgumentsUpdated()
{
    auto key = "product." + Orbisk::OfferRound::Without(Arguments.Id);
    // A product without a translation shows its raw id, so that the label isn't left with a bare
    // key.
    _product->Text = _localizer->HasTranslate(key) ? _localizer->Translate(key) : Arguments.Id;
    _price->Text = PriceInfo{Arguments.Price, Arguments.Currency}.ToString();
}

void StoreCard::Initialize()
{
    PopupWithArguments::Initialize();
    auto answer = [this](const Handle<Button>& button, StoreAnswer answer) {
        _disposers += button->Clicked().Subscribe([this, answer] {
            // Clicks while the card is already closing are ignored, so the first answer stands.
            if (IsShownOrShowing(State()))
                HideWithResult(answer);
        });
    };
    answer(_buyButton, StoreAnswer::Bought);
    answer(_laterButton, StoreAnswer::Pending);
    answer(_failButton, StoreAnswer::Failed);
    answer(_cancelButton, StoreAnswer::Cancelled);
}

} // namespace Corvanne::Core
