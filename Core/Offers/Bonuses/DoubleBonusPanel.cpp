/*
 * Looks up a bonus product and a reward product once each, and lets the two results decide both
 * which buttons are connected and which are seen, so that a button on the screen has a product
 * behind it.
 */
#include "Core/Offers/Bonuses/DoubleBonusPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DoubleBonusPanel);

void DoubleBonusPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("ClaimButton", &DoubleBonusPanel::_claimButton).Required();
    table.Member("DoubleButton", &DoubleBonusPanel::_doubleButton).Required();
}

void DoubleBonusPanel::SetupButtons()
{
    bool hasBonus = Find<Orbisk::BonusProduct>() != nullptr, hasRewarded = Find<Orbisk::RewardProduct>() != nullptr;
    SetupButtonsBindings(hasBonus, hasRewarded);
    SetupButtonsAppearance(hasBonus, hasRewarded);
}

void DoubleBonusPanel::SetupButtonsBindings(bool hasBonus, bool hasRewarded)
{
    if (hasBonus)
        Connect<Orbisk::BonusProduct>(*_claimButton);
    if (hasRewarded)
        Connect<Orbisk::RewardProduct>(*_doubleButton);
}

// With a bonus but no reward product the claim button stays and the whole node of the double
// button is switched off.
void DoubleBonusPanel::SetupButtonsAppearance(bool hasBonus, bool hasRewarded)
{
    _claimButton->GetNode().SetActive(hasBonus);
    _doubleButton->GetNode().SetActive(hasRewarded);
}

} // namespace Corvanne::Core
