/*
 * Connects the pause screen's buttons and texts and carries out the player's choice. Initialize
 * starts a detached wait for an offer, and the handlers are attached only when that wait is over
 * and the popup is still on screen. Resuming hides the popup, runs the base class's step and then
 * reports to the events service. Restart and menu share a step that hides the popup beforehand in
 * certain sessions.
 */
#include "Template/Scripts/Modules/Gameplay/Panels/PimbrelPausePopup.hpp"

#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelPausePopup);

void PimbrelPausePopup::Describe(MemberTable& table)
{
    using P = PimbrelPausePopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("RemoveAdsButton", &P::_removeAdsButton);
    table.Member("RestartButton", &P::_restartButton);
    table.Member("ResumeButtons", &P::_resumeButtons);
    table.Member("TitleText", &P::_titleText).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("ButtonText", &P::_buttonText).Required();
    table.Member("TitleKey", &P::_titleKey);
    table.Member("SubtitleKey", &P::_subtitleKey);
    table.Member("ButtonKey", &P::_buttonKey);
}

void PimbrelPausePopup::Construct(SessionInfo& sessionInfo, PimbrelSessionConfig& config)
{
    _sessionInfo = &sessionInfo;
    _config = &config;
}

void PimbrelPausePopup::Initialize()
{
    GameplayResultPopupBase::Initialize();
    // Detached, so that opening the popup is not held up by the offer's answer.
    Detach(InitializeWhenAllowed());
}

// The buttons wait until the offer of this moment has been answered.
Task<> PimbrelPausePopup::InitializeWhenAllowed()
{
    co_await _events->PauseScreenOpen();
    // The popup may have been closed during the wait, and then its buttons and texts stay unset.
    if (!Core::IsShownOrShowing(State()))
        co_return;
    for (auto& button : _resumeButtons)
        Connect(button, [this] { return OnResume(); });
    Connect(_restartButton, [this] { return OnRestart(); });
    if (_removeAdsButton)
        _disposers += _removeAdsButton->Clicked().Subscribe([this] { ShowPromo(); });
    ConnectBackKey([this] { return OnResume(); });
    UpdateRemoveAdsButtonStateIfNeeded();
    Translate(_titleText, _titleKey);
    Translate(_subtitleText, _subtitleKey);
    Translate(_buttonText, _buttonKey);
}

void PimbrelPausePopup::UpdateRemoveAdsButtonStateIfNeeded()
{
    // The button is only switched off here; nothing in this class turns it on again.
    if (_removeAdsButton && !_quellonService->CampaignFor(NeededSpot(), {}, true))
        _removeAdsButton->GetNode().SetActive(false);
}

void PimbrelPausePopup::ShowPromo()
{
    _events->PauseScreenPromoEvent();
    UpdateRemoveAdsButtonStateIfNeeded();
}

Task<> PimbrelPausePopup::OnCampaignCompleted()
{
    // The next offer is requested while the popup stands aside for the reward; awaiting the
    // request first would delay ShowRefill.
    Detach(AddPromo());
    co_await ShowRefill();
}

Task<> PimbrelPausePopup::OnResume()
{
    co_await HideAsync();
    co_await GameplayResultPopupBase::OnResume();
    // The exchange leaves zero behind, so a later resume does not report the same waiting time
    // again.
    co_await _events->PauseScreenResume(std::exchange(_awaitTime, 0));
}

Task<> PimbrelPausePopup::HideBeforeFullRestart()
{
    // Both conditions must hold; otherwise the popup is still showing when the base class takes
    // over.
    if (_config->FullRestart && _sessionInfo->GameplayMode == Gameplay::GameplayMode::Regular)
        co_await HideAsync();
}

Task<> PimbrelPausePopup::OnRestart()
{
    co_await HideBeforeFullRestart();
    co_await GameplayResultPopupBase::OnRestart();
}

Task<> PimbrelPausePopup::OnMenu()
{
    co_await HideBeforeFullRestart();
    co_await GameplayResultPopupBase::OnMenu();
}

} // namespace Corvanne::Pimbrel
