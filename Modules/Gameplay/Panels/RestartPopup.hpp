#pragma once

#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Pimbrel {

// Ends a lost board for which there is no revive any more.
class RestartPopup final : public GameplayResultPopupBase {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    std::string NeededSpot() const override { return EventsName::RestartScreenRestart; }
    Task<> OnCampaignCompleted() override
    {
        return _refillService->InProgress() ? ShowRefillAndAddPromo() : FinishedTask();
    }

private:
    Handle<Button> _restartButton;
};

} // namespace Corvanne::Pimbrel
