/*
 * Holds what the booster offers share: reading a product's quantity, colouring text through
 * markup, and a retry for the first product when the connection is missing.
 */
#include "Modules/Common/BoosterOfferPopup.hpp"

#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

int BoosterOfferPopup::QuantityOf(const Orbisk::ProductDef& product)
{
    // Further payouts are not counted; without a payout the answer is 0.
    return product.Payout.empty() ? 0 : static_cast<int>(product.Payout.front().Quantity);
}

std::string BoosterOfferPopup::Coloured(const std::string& text, const Color& color)
{
    return fmt::format("<color=#{}>{}</color>", color.ToHex(), text);
}

void BoosterOfferPopup::SetNoInternetState()
{
    CommonCreativePanel::SetNoInternetState();
    Detach(OfferRetry(Core::ErrorType::NoInternet, Products().front()));
}

} // namespace Corvanne::Pimbrel
