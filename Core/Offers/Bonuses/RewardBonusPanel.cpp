/*
 * Connects the single claim button to the campaign's reward product and, when there is no
 * internet, lets the base panel set its state first and then offers to retry that same product.
 */
#include "Core/Offers/Bonuses/RewardBonusPanel.hpp"

#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RewardBonusPanel);

void RewardBonusPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("ClaimButton", &RewardBonusPanel::_claimButton).Required();
}

void RewardBonusPanel::SetupButtons() { SetupButtonsBindings(); }
void RewardBonusPanel::SetupButtonsBindings() { Connect<Orbisk::RewardProduct>(*_claimButton); }

void RewardBonusPanel::SetNoInternetState()
{
    BonusPanelBase::SetNoInternetState();
    Detach(OfferRetry(ErrorType::NoInternet, Find<Orbisk::RewardProduct>()));
}

} // namespace Corvanne::Core
