/*
 * Offers the first of the panel's products: OK buys it, close declines the offer. The product is
 * read from the list again at the tap, not kept from set-up, and with an empty list OK does
 * nothing.
 */
#include "Modules/Common/CommonCreativePanel.hpp"

#include "Core/Money/Purchases/ProductDefExtensions.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CommonCreativePanel);

void CommonCreativePanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("OkButton", &CommonCreativePanel::_okButton).Required();
    table.Member("CloseButton", &CommonCreativePanel::_closeButton).Required();
}

void CommonCreativePanel::Initialize()
{
    CreativePanel::Initialize();
    _okButton->SetAnswer(Core::ProductDefExtensions::AnswerFor(Products().empty() ? nullptr : Products().front()));
    _disposers += _okButton->Clicked().Subscribe([this] {
        if (!Products().empty())
            _onBuyProductClicked(Products().front());
    });
    // Counts while the panel is shown or on its way in, so a tap during hiding does not decline.
    _disposers += _closeButton->Clicked().Subscribe([this] {
        if (Core::IsShownOrShowing(State()))
            Decline();
    });
}

} // namespace Corvanne::Pimbrel
