/*
 * Shows one product of an endless promo on its place. SetupPlace comes first: it stores the
 * product, drops what was bound to the one before, and sets up the optional elements and the
 * button. FillRewards then builds the views of what the product gives, and Play runs the place's
 * animations, which also decide how the button answers a tap. Counters and prices reach the texts
 * through subscriptions that last until the next product takes the place.
 */
#include "Core/Offers/EndlessPromo/EndlessPromoProductPanel.hpp"

#include "CampaignSdk/Creatives/UniversalElementsContainer.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/PriceExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Offers/Bundle/ProductViews.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoOffer.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Scene/Templates.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Constants = EndlessPromoConstants;
using Orbisk::UniversalElementsContainer;

SCENE_COMPONENT(EndlessPromoProductPanel);
SCENE_COMPONENT(EndlessPromoMoveProductPanel);
SCENE_COMPONENT(EndlessPromoCreativeControls);

void EndlessPromoProductPanel::Describe(MemberTable& table)
{
    // The code below uses these four without testing them for null, so they have to stay required.
    table.Member("RewardRoot", &EndlessPromoProductPanel::RewardRoot).Required();
    table.Member("AnimatorViewComponent", &EndlessPromoProductPanel::AnimatorViewComponent).Required();
    table.Member("ButtonViewComponent", &EndlessPromoProductPanel::ButtonViewComponent).Required();
    table.Member("ExtraPanelsViewComponent", &EndlessPromoProductPanel::ExtraPanelsViewComponent).Required();
}

void EndlessPromoMoveProductPanel::Describe(MemberTable& table)
{
    // Without this call the four members of the base would be missing from the table for a place
    // that moves.
    EndlessPromoProductPanel::Describe(table);
    table.Member("HasAnimationSound", &EndlessPromoMoveProductPanel::HasAnimationSound);
    table.Member("AnimationCurve", &EndlessPromoMoveProductPanel::AnimationCurve);
    table.Member("DelayToStartAnimation", &EndlessPromoMoveProductPanel::DelayToStartAnimation);
}

void EndlessPromoCreativeControls::Describe(MemberTable& table)
{
    CreativeControls::Describe(table);
    table.Member("EndlessPromoProductPanels", &EndlessPromoCreativeControls::EndlessPromoProductPanels);
    table.Member("RewardTemplates", &EndlessPromoCreativeControls::RewardTemplates);
}

void EndlessPromoProductPanel::SetupPlace(const Orbisk::ProductPtr& product, BundleDataModel& record)
{
    // The product goes in first because both steps below read it. The old subscriptions have to
    // end before new ones are added, or the product before would go on writing into the same
    // texts. Panels are hidden before SetupButton, which may show the one for an ad. The rewards
    // stay as they are until FillRewards.
    _product = product;
    _untilNextProduct.Clear();
    ExtraPanelsViewComponent->HideAllPanels();
    ShowElements(record);
    SetupButton();
}

void EndlessPromoProductPanel::ShowElements(BundleDataModel& record)
{
    auto elements = Get<UniversalElementsContainer>();
    if (!elements)
        return;
    // Hidden for every product at first; only UpdatePrice shows it again, so a bonus or a video
    // never keeps the old price of the product before.
    if (auto oldPrice = elements->TryGetElement<Node>("old_price_panel"))
        oldPrice->SetActive(false);
    auto panel = elements->TryGetElement<Node>(Constants::AvailableToGetPanelComponent);
    auto text = elements->TryGetElement<Label>(Constants::AvailableToGetTextComponent);
    int total = 0;
    bool isCounted = ProductDefExtensions::TryGetAttribute(*_product, Constants::AvailableToGetAttribute, total);
    // Without a text to fill, the panel stays hidden even if the product is counted.
    if (panel)
        panel->SetActive(text && isCounted);
    // Shows how many are left, not how many were had: with a total of 3 and 1 bought it reads
    // "2/3". Having more than the total gives 0 rather than a negative number.
    if (panel && text && isCounted)
        _untilNextProduct += record.ConsumablesCounter[_product->Id].Subscribe(
            [=](int bought) { text->Text = fmt::format("{}/{}", std::max(total - bought, 0), total); });
}

// ---- What it takes

// A button with a text for each way to pay keeps them as they are, unless they count something.
void EndlessPromoProductPanel::SetupButton()
{
    ButtonViewComponent->Button->SetAnswer(ProductDefExtensions::AnswerFor(_product));
    // With slots, showing the right one is enough for a bonus. A button with a single label needs
    // its text written in each case.
    bool hasSlots = !ButtonViewComponent->Texts.empty();
    if (dynamic_cast<const Orbisk::BonusProduct*>(_product.get())) {
        if (auto label = ShowButtonText(Constants::BonusText); label && !hasSlots)
            label->Text = _localizer->Translate(Constants::FreeKey);
    } else if (auto video = dynamic_cast<const Orbisk::RewardProduct*>(_product.get())) {
        // The lambda holds the video as a plain pointer. That works because _product keeps it
        // alive, and SetupPlace ends the subscription when it changes the product.
        _untilNextProduct += _commonProfile->RewardedProducts[video->Id].Subscribe([=, this](int watched) {
            if (auto label = ShowButtonText(Constants::RewardText); label && (!hasSlots || video->Count != 0))
                label->Text = ProductDefExtensions::GetGoalText(*video, watched,
                                                                _localizer->Translate("button.free.short"), hasSlots);
        });
        ExtraPanelsViewComponent->TryShowPanel(ExtraPanelType::Ad);
    } else if (dynamic_cast<const Orbisk::InAppProduct*>(_product.get()))
        _untilNextProduct +=
            _purchasesService->Prices[_product->Id].Subscribe([this](const PriceInfo& price) { UpdatePrice(price); });
}

Label* EndlessPromoProductPanel::ShowButtonText(std::string_view slot)
{
    // The plain label serves every way to pay if there are no slots. The result can be null, so
    // callers test it before they write.
    auto& button = *ButtonViewComponent;
    return button.Texts.empty() ? button.Text.Get() : button.ShowText(slot);
}

void EndlessPromoProductPanel::UpdatePrice(const PriceInfo& price)
{
    if (auto label = ShowButtonText(Constants::InAppText))
        label->Text = price.ToString();
    auto elements = Get<UniversalElementsContainer>();
    auto panel = elements ? elements->TryGetElement<Node>("old_price_panel") : nullptr;
    // An old price is shown only beside a button with slots. For others the panel stays as
    // ShowElements left it, hidden.
    if (!panel || ButtonViewComponent->Texts.empty())
        return;
    auto text = elements->TryGetElement<Label>("old_price_text");
    Utilities::Decimal factor;
    // The order of the tests matters: the text is checked first because TryModifyPrice writes the
    // old price straight into it. If the product has no multiplier or the price can't be changed,
    // the panel is hidden.
    panel->SetActive(text && ProductDefExtensions::TryGetAttribute(*_product, "old_price_multiplier"_setting, factor) &&
                     PriceExtensions::TryModifyPrice(price, factor, text->Text));
}

// ---- What it gives

void EndlessPromoProductPanel::FillRewards(const std::map<std::string, std::string>& templates)
{
    // The list is emptied before the views are destroyed, so Boosters() holds no view of the
    // product before. Needs a product, so SetupPlace has to come first.
    for (auto& booster : std::exchange(_boosters, {}))
        booster.View->Destroy();
    for (auto& payout : _product->Payout)
        if (auto found = templates.find(payout.Type); found != templates.end()) {
            int amount = static_cast<int>(payout.Quantity);
            auto& view = Templates::Spawn(found->second, RewardRoot, Container::Of(*this).get());
            view.Require<ProductItemView>().SetAmount(amount);
            // The template and the amount are kept with the view, so that whoever reads Boosters()
            // can tell what it was made from.
            _boosters.push_back({view, found->second, amount});
        }
}

// SetupPlace hides this panel again for the next product.
void EndlessPromoProductPanel::ShowTaken() { ExtraPanelsViewComponent->TryShowPanel(ExtraPanelType::Taken); }

Task<> EndlessPromoProductPanel::Play(EndlessPromoAnimation animation, bool setEnd)
{
    using enum EndlessPromoAnimation;
    // Set before the animation starts, so it already holds while the animation runs. It stays
    // until Unlock has ended or SetupPlace sets up the button anew.
    if (animation == Lock || animation == Show) // a lock says no as often as somebody asks
        ButtonViewComponent->Button->SetAnswer(TapAnswer::AtOnce);
    co_await AnimatorControllerBase::DoAnimator(AnimatorViewComponent, Utilities::EnumName(animation), DestroyToken(),
                                                setEnd);
    // Only after the wait: until the unlock animation has ended, the button keeps the answer it
    // had.
    if (animation == Unlock) // the lock hid what it takes
        ButtonViewComponent->Button->SetAnswer(ProductDefExtensions::AnswerFor(_product));
}

} // namespace Corvanne::Core
