#pragma once

#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class QuellonCampaigns;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelSessionConfig;
class SessionInfo;

// The pause: go on, start again, leave, or change the settings.
class PimbrelPausePopup final : public GameplayResultPopupBase {
public:
    // For how many seconds the player was away before this pause.
    void UpdateAwaitTime(int awaitTime) { _awaitTime = awaitTime; }
    // End the pause out of sight and without the player: without an answer, or by starting again.
    void ForceCloseImmediate();
    void ForceRestart();

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    std::string NeededSpot() const override { return EventsName::PauseScreenPromo; }
    Task<> OnCampaignCompleted() override;
    void OnPromoPanelShowing(PromoPanel& panel) override;
    Task<> OnMenu() override;
    Task<> OnRestart() override;
    Task<> OnResume() override;

private:
    bool IsDailyChallenge() const;
    Task<> InitializeWhenAllowed();
    // The question that follows then is asked over the board.
    Task<> HideBeforeFullRestart();
    void ShowPromo();
    void UpdateRemoveAdsButtonStateIfNeeded();
    Task<> HideOnceShown();
    void Vanish();

    Handle<Button> _removeAdsButton, _restartButton; // optional
    std::vector<Handle<Button>> _resumeButtons;

    int _awaitTime = 0;
    bool _canShowNextPromo = true; // until a mode of the game was offered
    Need<SessionInfo> _sessionInfo{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Core::QuellonCampaigns> _campaigns{this};
    Need<PimbrelSessionConfig> _config{this};
};

} // namespace Corvanne::Pimbrel
