#pragma once

#include "Core/Offers/EndlessPromo/EndlessPromoPresenters.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {
class PurchaseMadeHandler;
class QuellonService;
class SuccessPopup;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// The game's chain of offers. Campaigns that follow a purchase wait until the player has been thanked for the last one.
class PimbrelEndlessPromoChainPresenter final : public Core::EndlessPromoMoveOffersPresenter {
protected:
    Task<> DoActionBeforeHideWithResult() override;

private:
    Task<> WaitForHideAndWaitSuccessPopup();

    Need<Core::PurchaseMadeHandler> _purchaseMadeHandler{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::IPanel<Core::SuccessPopup>, Core::PanelIds::EndlessPromoSuccess> _endlessPromoSuccessPopup{this};
};

} // namespace Corvanne::Pimbrel
