/*
 * Fills in an offer whose badge tells how many times over the player would have the video's reward
 * if he also took the first product. Initialize lets the base class go first, then takes the icon
 * from the first payout's currency and has UpdateMultiplier work out the number before any text
 * uses it. That number compares the offered product with the first product of the campaign found
 * for the popup's "source" parameter.
 */
#include "Modules/Common/BoosterMultiplyPopup.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoosterMultiplyPopup);

void BoosterMultiplyPopup::Describe(MemberTable& table)
{
    using P = BoosterMultiplyPopup;
    BoosterOfferPopup::Describe(table);
    table.Member("OfferImage", &P::_offerImage).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("BadgeText", &P::_badgeText).Required();
    table.Member("MultiplierColor", &P::_multiplierColor);
    table.Member("SubtitleKey", &P::_subtitleKey);
}

void BoosterMultiplyPopup::Initialize()
{
    BoosterOfferPopup::Initialize();
    auto& payout = Products().front()->Payout;
    if (auto item = payout.empty() ? nullptr : _config->GetCurrencySettings(payout.front().Type))
        _offerImage->Sprite = item->DefaultIcon.RuntimeKey();
    UpdateMultiplier();
    _badgeText->Text = Coloured("x" + std::to_string(_multiplier), _multiplierColor);
    // The subtitle gets the badge's finished text, colour markup included, so the badge has to be
    // written first.
    _subtitleText->Text = _localizer->Translate(_subtitleKey, {_badgeText->Text});
}

// Compares with what the video brought that the player has just seen.
void BoosterMultiplyPopup::UpdateMultiplier()
{
    auto parameter = Parameters().Find("source");
    auto source = parameter ? parameter->To<std::string>().value_or("") : "";
    auto video = _quellonService->CampaignFor(source, {}, true);
    if (!video || video->Campaign->Type != Orbisk::CampaignType::RewardedVideo)
        return Log::Error("Campaign for " + source + " not found!");
    auto& products = Core::CampaignExtensions::GetProducts(*video->Campaign);
    int previous = products.empty() ? 0 : QuantityOf(*products.front());
    if (previous <= 0)
        return Log::Error("The video at " + source + " gives nothing that could be multiplied");
    // Whole-number division drops the rest: 2 from the video and 4 offered give (2 + 4) / 2 = 3,
    // while 2 and 3 give 5 / 2 = 2. The check above keeps zero out of the divisor.
    _multiplier = (previous + QuantityOf(*Products().front())) / previous;
}

} // namespace Corvanne::Pimbrel
