/*
 * Fills in an offer whose wording depends on how the first product is paid for. Once the base
 * class is done, Initialize tells a reward product from an in-app product by its dynamic type, and
 * that one answer chooses the marker, the button's text and the subtitle.
 */
#include "Modules/Common/BoosterRefillPopup.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoosterRefillPopup);

void BoosterRefillPopup::Describe(MemberTable& table)
{
    using P = BoosterRefillPopup;
    BoosterOfferPopup::Describe(table);
    table.Member("AdMarker", &P::_adMarker).Required();
    table.Member("TitleText", &P::_titleText).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("ButtonText", &P::_buttonText).Required();
    table.Member("LevelDataColor", &P::_levelDataColor);
    table.Member("TitleKey", &P::_titleKey);
    table.Member("SubtitleInAppKey", &P::_subtitleInAppKey);
    table.Member("ButtonInAppKey", &P::_buttonInAppKey);
    table.Member("SubtitleRewardKey", &P::_subtitleRewardKey);
    table.Member("ButtonRewardKey", &P::_buttonRewardKey);
}

void BoosterRefillPopup::Initialize()
{
    BoosterOfferPopup::Initialize();
    _titleText->Text = _localizer->Translate(_titleKey);
    auto& product = *Products().front();
    bool isVideo = dynamic_cast<const Orbisk::RewardProduct*>(&product) != nullptr;
    // For a product of neither kind only the title has been set; marker, button and subtitle stay
    // as they were.
    if (!isVideo && !dynamic_cast<const Orbisk::InAppProduct*>(&product))
        return;
    _adMarker->SetActive(isVideo);
    _buttonText->Text = _localizer->Translate(isVideo ? _buttonRewardKey : _buttonInAppKey);
    int quantity = QuantityOf(product);
    // The quantity goes in twice, as a plain number and as coloured text, so a translation can use
    // the number itself as well as the marked-up one.
    _subtitleText->Text = _localizer->Translate(isVideo ? _subtitleRewardKey : _subtitleInAppKey,
                                                {quantity, Coloured(std::to_string(quantity), _levelDataColor)});
}

} // namespace Corvanne::Pimbrel
