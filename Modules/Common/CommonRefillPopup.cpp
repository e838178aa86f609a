/*
 * Fills in a refill offer by the kind of its first product. One that is sold shows its price on
 * the button, while a rewarded one shows the ad marker and a translated text. Initialize works out
 * the kind once and passes it on to Subtitle, which picks the wording by it.
 */
#include "Modules/Common/CommonRefillPopup.hpp"

#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CommonRefillPopup);

void CommonRefillPopup::Describe(MemberTable& table)
{
    using P = CommonRefillPopup;
    BoosterOfferPopup::Describe(table);
    table.Member("AdMarker", &P::_adMarker).Required();
    table.Member("TitleText", &P::_titleText).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("ButtonText", &P::_buttonText).Required();
    table.Member("InAppButtonSprite", &P::_inAppButtonSprite);
    table.Member("RewardButtonSprite", &P::_rewardButtonSprite);
    table.Member("LevelDataColor", &P::_levelDataColor);
    table.Member("TitleKey", &P::_titleKey);
    table.Member("SubtitleKey", &P::_subtitleKey);
    table.Member("SubtitleKeyFree", &P::_subtitleKeyFree);
    table.Member("BoosterNameKey", &P::_boosterNameKey);
    table.Member("ButtonKey", &P::_buttonKey);
}

void CommonRefillPopup::Initialize()
{
    BoosterOfferPopup::Initialize();
    // There must be a product by now, as the first one decides the rest.
    auto& product = *Products().front();
    bool isSold = dynamic_cast<const Orbisk::InAppProduct*>(&product) != nullptr;
    _titleText->Text = _localizer->Translate(_titleKey);
    _subtitleText->Text = Subtitle(product, isSold);
    // A product of neither kind gets a title and the free subtitle, but its marker and button stay
    // as in the template.
    if (!isSold && !dynamic_cast<const Orbisk::RewardProduct*>(&product))
        return;
    _adMarker->SetActive(!isSold);
    if (auto& look = isSold ? _inAppButtonSprite : _rewardButtonSprite)
        OkButton().Require<Image>().Sprite = look;
    // The price is subscribed to, not read once, so the label follows later changes.
    if (isSold)
        _disposers += _purchases->Prices[product.Id].Subscribe(
            [this](const Core::PriceInfo& price) { _buttonText->Text = price.ToString(); });
    else
        _buttonText->Text = _localizer->Translate(_buttonKey);
}

std::string CommonRefillPopup::Subtitle(const Orbisk::ProductDef& product, bool isSold) const
{
    // For a quantity of 5 the amount is a coloured "5", a space and the uncoloured booster name.
    // The name's translation gets the 5 too, and the finished amount then goes into the subtitle
    // as its argument.
    int quantity = QuantityOf(product);
    auto amount =
        Coloured(std::to_string(quantity), _levelDataColor) + " " + _localizer->Translate(_boosterNameKey, {quantity});
    return _localizer->Translate(isSold ? _subtitleKey : _subtitleKeyFree, {amount});
}

} // namespace Corvanne::Pimbrel
