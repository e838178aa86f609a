/*
 * Lets the promo's panel hide at once while a detached task holds back the campaigns that follow a
 * purchase. The task outlasts the hiding step and ends when the success popup is gone.
 */
#include "Game/Offers/PimbrelEndlessPromoChainPresenter.hpp"

#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Campaigns/SuccessPopup.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelEndlessPromoChainPresenter);

// The panel itself goes at once.
Task<> PimbrelEndlessPromoChainPresenter::DoActionBeforeHideWithResult()
{
    // Awaiting this instead would stall the panel: the task waits for the hidden state, which
    // comes only after this step.
    Detach(WaitForHideAndWaitSuccessPopup());
    return FinishedTask();
}

Task<> PimbrelEndlessPromoChainPresenter::WaitForHideAndWaitSuccessPopup()
{
    // Lives in the coroutine's frame, so it is kept through all three waits. They run in turn: the
    // panel hides, running campaigns end, and the success popup is unloaded.
    auto hold = _purchaseMadeHandler->SuppressTemporaryAndCallSpotsAfter();
    co_await WaitForState(Core::PanelState::Hide);
    co_await WaitWhile([this] { return _quellon->AnyCampaignInProgress(); });
    co_await WaitUntil([this] { return _endlessPromoSuccessPopup->State() == Core::PanelLoaderState::Unloaded; });
}

} // namespace Corvanne::Pimbrel
