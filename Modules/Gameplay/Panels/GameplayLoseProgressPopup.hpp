#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Modules/Gameplay/Panels/PopupWithPromo.hpp"

namespace Corvanne::Pimbrel {

// Warns that starting again or leaving now means beginning the order from its first board. Ok keeps playing.
class GameplayLoseProgressPopup final : public PopupWithPromo<Core::PopupResult> {
public:
    enum class Reason { None, Restart, Exit };
    using Result = Core::PopupResult;

    // Sets the texts, before the show.
    void Initialize(Reason reason);
    // Gives the choice at once; a closed popup stays for the delay, so that the loading view finds it there.
    Task<Result> ShowAndHideWithDelay(float delay);

    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void HideByCloseButton() override;
    std::string NeededSpot() const override { return EventsName::RestartScreenRestart; }
    Task<> OnCampaignCompleted() override
    {
        return _refillService->InProgress() ? ShowRefillAndAddPromo() : FinishedTask();
    }

private:
    Task<> KeepPlaying();
    Task<> HideLater();

    Handle<Label> _subtitleText, _exitText;
    Handle<Button> _continueButton;
    std::string _subtitleExitKey, _subtitleRestartKey, _exitButtonKey, _restartButtonKey;
    float _hideDelay = 0;
    CompletionSource<Result> _result;
    Need<Core::ILocalizer> _localizer{this};
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
    Need<PimbrelEventService> _events{this};
};

} // namespace Corvanne::Pimbrel
