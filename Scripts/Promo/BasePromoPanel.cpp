/*
 * Runs a small offer with a single buy button. A click buys the first product; without internet an
 * error popup offers another try, which repeats the purchase of that product.
 */
#include "Scripts/Promo/BasePromoPanel.hpp"

#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PromoNoAdsPanel);
SCENE_COMPONENT(ModePromoPanel);

// Defined here, where IPanel and ErrorPanel are complete; the header merely declares them.
BasePromoPanel::BasePromoPanel() = default;
BasePromoPanel::~BasePromoPanel() = default;

void BasePromoPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("Button", &BasePromoPanel::_button).Required();
    // Not required, so ArgumentsUpdated tests the handle before using it.
    table.Member("AdBadge", &BasePromoPanel::_adBadge);
}

void BasePromoPanel::Initialize()
{
    CreativePanel::Initialize();
    // front() needs a product in the list; an empty one would be undefined behaviour.
    _disposers += _button->Clicked().Subscribe([this] { Detach(ChooseAfterClick(Products().front())); });
}

void BasePromoPanel::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    if (_adBadge)
        _adBadge->SetActive(IsForVideo());
}

void BasePromoPanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(OfferRetry());
}

Task<> BasePromoPanel::OfferRetry()
{
    auto popup = co_await WaitFor(_errorPanel->LoadPanel(), DestroyToken());
    auto answer = co_await WaitFor(popup->ShowAndWaitForResult(Core::ErrorType::NoInternet), DestroyToken());
    // The panel may have been closed while the popup was waiting for its answer, so its state is
    // looked at again before buying.
    if (answer == Core::ErrorResult::Retry && Core::IsShownOrShowing(State()))
        _onBuyProductClicked(Products().front());
}

} // namespace Corvanne::Pimbrel
