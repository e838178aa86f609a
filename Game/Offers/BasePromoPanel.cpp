/*
 * Runs small offers inside popups, from the click to the choice of their single product. Each step
 * calls the general panel first and then adds its own part: the button's answer to taps, the badge
 * for videos and a second try without internet. The offer of another mode replaces the click and
 * leaves out the second try.
 */
#include "Game/Offers/BasePromoPanel.hpp"

#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PromoNoAdsPanel);
SCENE_COMPONENT(ModePromoPanel);

void BasePromoPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("Button", &BasePromoPanel::_button).Required();
    // Not required, unlike the button, so a layout may lack it and the code checks before use.
    table.Member("AdBadge", &BasePromoPanel::_adBadge);
}

void BasePromoPanel::Initialize()
{
    CreativePanel::Initialize();
    // Nobody has asked for it: it comes with a popup, perhaps right under a finger.
    _button->SetAnswer(
        Core::ProductDefExtensions::AnswerFor(Products().empty() ? nullptr : Products().front(), TapAnswer::OnceRead));
    _disposers += _button->Clicked().Subscribe([this] { OnPromoClicked(); });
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
    // Detached, since this method returns nothing that could be awaited. It takes the first
    // product, so the list mustn't be empty here.
    Detach(OfferRetry(Core::ErrorType::NoInternet, Products().front()));
}

void ModePromoPanel::OnPromoClicked()
{
    // The sound is played here because this override replaces the base's ChooseAfterClick and
    // chooses directly.
    _audioService->TryPlay(Core::SoundId(Core::CommonSounds::DefaultClick).ToString());
    Choose(Products().front());
}

} // namespace Corvanne::Pimbrel
