/*
 * Runs the pause popup from its opening to the player's choice, or to a forced end without one.
 * Initialize starts a detached task that connects the buttons only after the pause event has
 * finished. Resume, restart and menu each add their own events or hiding around the base class's
 * action. The forced ends first call Vanish, which drops the subscriptions and hides the content,
 * and then close or restart on their own.
 */
#include "Modules/Gameplay/Panels/PimbrelPausePopup.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelPausePopup);

void PimbrelPausePopup::Describe(MemberTable& table)
{
    using P = PimbrelPausePopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("RemoveAdsButton", &P::_removeAdsButton);
    table.Member("RestartButton", &P::_restartButton);
    table.Member("ResumeButtons", &P::_resumeButtons);
}

bool PimbrelPausePopup::IsDailyChallenge() const
{
    return _sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge;
}

void PimbrelPausePopup::Initialize()
{
    // Set again on each opening, since OnPromoPanelShowing may have cleared it the time before.
    _canShowNextPromo = true;
    GameplayResultPopupBase::Initialize();
    Detach(InitializeWhenAllowed());
}

// The buttons wait until the offer of this moment has been answered.
Task<> PimbrelPausePopup::InitializeWhenAllowed()
{
    co_await _events->PauseScreenOpen();
    // The popup can close while the event is awaited, and a closed one must not get its handlers
    // connected.
    if (!Core::IsShownOrShowing(State()))
        co_return;
    for (auto& button : _resumeButtons)
        Connect(button, [this] { return OnResume(); });
    Connect(_restartButton, [this] { return OnRestart(); });
    if (_removeAdsButton)
        _disposers += _removeAdsButton->Clicked().Subscribe([this] { ShowPromo(); });
    ConnectBackKey([this] { return OnResume(); });
    UpdateRemoveAdsButtonStateIfNeeded();
}

void PimbrelPausePopup::UpdateRemoveAdsButtonStateIfNeeded()
{
    // The button is only ever switched off here, when the spot has no campaign. A campaign that
    // turns up later doesn't bring it back.
    if (_removeAdsButton && !_quellonService->CampaignFor(NeededSpot(), {}, true))
        _removeAdsButton->GetNode().SetActive(false);
}

void PimbrelPausePopup::ShowPromo()
{
    _events->PauseScreenPromoEvent();
    UpdateRemoveAdsButtonStateIfNeeded();
}

void PimbrelPausePopup::OnPromoPanelShowing(PromoPanel& panel)
{
    // Once the mode offer has come into view, a completed campaign no longer starts the refill and
    // the request for another offer.
    if (&panel == ModePromoPanel())
        _canShowNextPromo = false;
}

Task<> PimbrelPausePopup::OnCampaignCompleted() { return _canShowNextPromo ? ShowRefillAndAddPromo() : FinishedTask(); }

Task<> PimbrelPausePopup::OnResume()
{
    co_await HideAsync();
    co_await GameplayResultPopupBase::OnResume();
    // Reading the time also resets it, so a later resume reports 0 unless UpdateAwaitTime has been
    // called again.
    int away = std::exchange(_awaitTime, 0);
    if (IsDailyChallenge()) {
        _campaigns->SetParam("daily_challenge_pause_screen_continue", "away_time"_parameter, away);
        co_await _dailyEvents->DailyChallengeContinueFromPauseScreen();
    } else {
        co_await _events->PauseScreenResume(away);
    }
}

Task<> PimbrelPausePopup::HideBeforeFullRestart()
{
    // A daily challenge stays open here even when FullRestart is set.
    if (_config->FullRestart && !IsDailyChallenge())
        co_await HideAsync();
}

Task<> PimbrelPausePopup::OnRestart()
{
    if (IsDailyChallenge())
        co_await _dailyEvents->DailyChallengeRestartFromPauseScreen();
    co_await HideBeforeFullRestart();
    co_await GameplayResultPopupBase::OnRestart();
}

Task<> PimbrelPausePopup::OnMenu()
{
    co_await HideBeforeFullRestart();
    co_await GameplayResultPopupBase::OnMenu();
}

// ---- Ends without a choice

void PimbrelPausePopup::Vanish()
{
    // This must come before a forced end adds its own subscription to _disposers, or that one
    // would be dropped as well.
    _disposers.Clear();
    InstantHide = true;
    for (auto& child : GetNode().Children())
        child->SetActive(false);
}

void PimbrelPausePopup::ForceCloseImmediate()
{
    Vanish();
    // The Back key gets a handler that does nothing, so it can't resume the game while the popup
    // is closing.
    ConnectBackKey([] { return FinishedTask(); });
    Detach(HideOnceShown());
}

Task<> PimbrelPausePopup::HideOnceShown()
{
    // The popup may still be on its way in, so hiding waits until it has reached Show.
    co_await WaitForState(Core::PanelState::Show);
    co_await HideAsync();
}

void PimbrelPausePopup::ForceRestart()
{
    Vanish();
    // A popup that is still coming would take the next touch.
    auto block = std::make_shared<Subscription>();
    // The block is held only during Showing; the next state replaces it with an empty
    // subscription, which gives input back. The lambda shares ownership, so the block outlives
    // this method.
    _disposers += State().Subscribe([block](Core::PanelState state) {
        *block = state == Core::PanelState::Showing ? Utilities::InputUtility::DisableEventSystem() : Subscription();
    });
    // The base version is called directly, which skips the daily challenge event and the early
    // hide of this class's OnRestart.
    Detach(GameplayResultPopupBase::OnRestart());
}

} // namespace Corvanne::Pimbrel
