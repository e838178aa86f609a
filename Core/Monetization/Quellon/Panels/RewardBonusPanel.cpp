/*
 * Binds the claim button to a reward product and, when the connection is missing, offers a retry
 * that repeats the click.
 */
#include "Core/Monetization/Quellon/Panels/RewardBonusPanel.hpp"

#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RewardBonusPanel);

RewardBonusPanel::RewardBonusPanel() = default;
RewardBonusPanel::~RewardBonusPanel() = default;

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
    // The override itself can't wait for an answer, so the popup runs detached.
    Detach(OfferRetry());
}

Task<> RewardBonusPanel::OfferRetry()
{
    auto popup = co_await WaitFor(_errorPanel->LoadPanel(), DestroyToken());
    auto answer = co_await WaitFor(popup->ShowAndWaitForResult(ErrorType::NoInternet), DestroyToken());
    // The panel may have closed while the popup was open, so a retry counts just while it is shown
    // or showing.
    if (answer == ErrorResult::Retry && IsShownOrShowing(State()))
        OnClick<Orbisk::RewardProduct>();
}

} // namespace Corvanne::Core
