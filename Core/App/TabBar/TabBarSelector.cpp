/*
 * Drives one button of the bar: its title, its click and its change between selected and not.
 * Initialize has to come before PlaySelected, as it brings the width and the duration that the
 * change uses.
 */
#include "Core/App/TabBar/TabBarSelector.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Text/RichText.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(TabBarSelector);

void TabBarSelector::Describe(MemberTable& table)
{
    using C = TabBarSelector;
    table.Member("TitleKey", &C::TitleKey);
    table.Member("TitleText", &C::TitleText);
    table.Member("LayoutElement", &C::LayoutElement).Required();
    table.Member("Button", &C::Button).Required();
    table.Member("Animator", &C::Animator);
    table.Member("PanelType", &C::PanelType);
    table.Member("ScreenId", &C::ScreenId);
    table.Member("RequestCampaign", &C::RequestCampaign);
}

Task<> TabBarSelector::Initialize(float activeTabScaleCoefficient, float highlightMoveDuration,
                                  std::function<void()> onClick)
{
    ApplyLocalization();
    _activeTabScaleCoefficient = activeTabScaleCoefficient;
    _highlightMoveDuration = highlightMoveDuration;
    _interactableElement = TabBarInteractableElement(Button);
    // Each call adds another handler that stays until the button is destroyed, so Initialize
    // should run once for each button.
    UntilDestroyed() += Button->Clicked().Subscribe(std::move(onClick));
    return FinishedTask();
}

void TabBarSelector::ApplyLocalization()
{
    if (TitleText)
        TitleText->Text = Capitalized(_localizer->TranslateOrKeep(TitleKey));
}

Task<> TabBarSelector::PlaySelected(bool isSelected, bool isAnimated)
{
    // Leaves before the events too, so without an animator neither OnShow nor OnHide is published
    // and the width stays.
    if (!Animator)
        co_return;
    (isSelected ? _onShow : _onHide).Publish();
    Animator->SetBool("IsSelected", isSelected);
    // Flexible width is a share: at 1.5 against 1 and 1, the selected button takes 1.5 of 3.5
    // parts.
    auto width = isSelected ? _activeTabScaleCoefficient : 1;
    if (isAnimated) {
        co_await Tweens::Member(*LayoutElement, &LayoutElement::FlexibleWidth, width, _highlightMoveDuration);
        co_return;
    }
    // The step of zero time lets the animator enter the new state, and the next one runs that
    // state's clip to its end at once.
    Animator->Evaluate(0);
    Animator->Evaluate(Animator->ClipLength(Animator->CurrentState()));
    LayoutElement->FlexibleWidth = width;
}

void TabBarSelector::SetInteractable(bool isInteractable)
{
    if (isInteractable)
        _interactableDisposable.Dispose();
    else if (!_interactableDisposable)
        _interactableDisposable = _interactableElement.Disable();
}

} // namespace Corvanne::Core
