/*
 * Closes with RateSuccess when the rate button is tapped; the button is optional, and without it
 * nothing is subscribed here.
 */
#include "Core/Panels/SystemPanels/RatePopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RatePopup);

void RatePopup::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("RateButton", &RatePopup::_rateButton);
}

void RatePopup::Initialize()
{
    PopupWith::Initialize();
    if (_rateButton)
        _disposers += _rateButton->Clicked().Subscribe([this] { HideWithResult(Result::RateSuccess); });
}

} // namespace Corvanne::Core
