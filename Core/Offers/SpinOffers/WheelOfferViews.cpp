/*
 * Pairs names with the fields of the wheel's components, so that their parts can be found by name.
 * WheelOfferPresenter uses the handles marked Required without testing them first.
 */
#include "Core/Offers/SpinOffers/WheelOfferViews.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(WheelOfferSpin);
SCENE_COMPONENT(WheelOfferPanel);
SCENE_COMPONENT(WheelOfferCreativeControls);

void WheelOfferSpin::Describe(MemberTable& table)
{
    table.Member("WheelRoot", &WheelOfferSpin::WheelRoot).Required();
    // Both animators may be left out: the presenter tests them before it sets a trigger.
    table.Member("Animator", &WheelOfferSpin::Animator);
    table.Member("RatchetAnimator", &WheelOfferSpin::RatchetAnimator);
    table.Member("WheelOfferRewards", &WheelOfferSpin::WheelOfferRewards);
    table.Member("DelayAngleRatchetAnimation", &WheelOfferSpin::DelayAngleRatchetAnimation);
    table.Member("SpinTime", &WheelOfferSpin::SpinTime);
    table.Member("AnimationSpeed", &WheelOfferSpin::AnimationSpeed);
    table.Member("AnimationCurve", &WheelOfferSpin::AnimationCurve);
}

void WheelOfferPanel::Describe(MemberTable& table)
{
    table.Member("CloseButton", &WheelOfferPanel::CloseButton).Required();
    table.Member("WheelOfferSpin", &WheelOfferPanel::WheelOfferSpin).Required();
    // Neither timer is required. With both present TimerUpdate takes the panel, with none it does
    // nothing.
    table.Member("TimerPanel", &WheelOfferPanel::TimerPanel);
    table.Member("TimerText", &WheelOfferPanel::TimerText);
    table.Member("WheelButton", &WheelOfferPanel::WheelButton).Required();
    table.Member("WheelButtonExtraPanelsView", &WheelOfferPanel::WheelButtonExtraPanelsView);
    table.Member("Animator", &WheelOfferPanel::Animator);
    table.Member("CustomEventOnClose", &WheelOfferPanel::CustomEventOnClose);
    table.Member("DelayBeforeAnimation", &WheelOfferPanel::DelayBeforeAnimation);
}

void WheelOfferCreativeControls::WheelOfferPanelElement::Describe(MemberTable& table)
{
    table.Member("Type", &WheelOfferPanelElement::Type);
    table.Member("WheelOfferPanel", &WheelOfferPanelElement::WheelOfferPanel).Required();
}

void WheelOfferCreativeControls::Describe(MemberTable& table)
{
    // The base class lists its own members; without this call they would be missing from the
    // table.
    CreativeControls::Describe(table);
    table.Member("WheelOfferPanels", &WheelOfferCreativeControls::WheelOfferPanels);
}

} // namespace Corvanne::Core
