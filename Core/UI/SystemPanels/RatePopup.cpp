/*
 * Writes the translated texts into the popup and closes it with RateSuccess when the rate button
 * is clicked.
 */
#include "Core/UI/SystemPanels/RatePopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RatePopup);

void RatePopup::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("TitleKey", &RatePopup::_titleKey);
    table.Member("CloseButtonKey", &RatePopup::_closeButtonKey);
    table.Member("RateButtonKey", &RatePopup::_rateButtonKey);
    // The button may be missing, unlike the labels, which Initialize uses without a check.
    table.Member("RateButton", &RatePopup::_rateButton);
    table.Member("Title", &RatePopup::_title).Required();
    table.Member("CloseButtonLabel", &RatePopup::_closeButtonLabel).Required();
    table.Member("RateButtonLabel", &RatePopup::_rateButtonLabel).Required();
}

void RatePopup::Initialize()
{
    // The base is initialised before this class adds its own texts and subscription.
    PopupWith::Initialize();
    // Without a translation the template's own text stays.
    for (auto& [label, key] : {std::pair(_title, _titleKey), std::pair(_closeButtonLabel, _closeButtonKey),
                               std::pair(_rateButtonLabel, _rateButtonKey)})
        if (_localizer->HasTranslate(key))
            label->Text = _localizer->Translate(key);
    // The result says only that the button was clicked. Acting on it is left to whoever receives
    // the result.
    if (_rateButton)
        _disposers += _rateButton->Clicked().Subscribe([this] { HideWithResult(Result::RateSuccess); });
}

} // namespace Corvanne::Core
