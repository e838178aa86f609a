/*
 * Follows the daily challenge tab and switches the shared game state with it. Initialize needs a
 * loaded tab bar and subscribes to the tab's selector. ShowPanel and OnClose then change the mode
 * in SessionInfo and the progress service, send analytics and call back to the menu.
 */
#include "Modules/Menu/DailyChallengePanelController.hpp"

#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/Menu/PimbrelDailyChallengePanel.hpp"

namespace Corvanne::Pimbrel {

void DailyChallengePanelController::Initialize(Action onOpen, Action onClose, Action onSelected)
{
    _onOpen = std::move(onOpen);
    _onClose = std::move(onClose);
    auto& tabBar = *_tabBarPanel->GetPanel();
    auto selector = tabBar.Selector(PanelIds::DailyChallenge);
    // The panel is an optional need, so the pointer is tested before the cast; a panel of another
    // type also ends up null.
    auto panel = _dcPanel ? dynamic_cast<PimbrelDailyChallengePanel*>(_dcPanel->GetPanel()) : nullptr;
    if (!selector || !panel)
        return; // closed to this player
    panel->Init(std::move(onSelected));
    _disposables += selector->OnShow().Subscribe([this] { ShowPanel(); });
    _disposables += selector->OnHide().Subscribe([this] { OnClose(); });
    // The tab may already be current before the subscription is made, so its first show is played
    // by hand.
    if (tabBar.ScreenNavigator.Current()->Id() == PanelIds::DailyChallenge)
        ShowPanel();
}

void DailyChallengePanelController::ShowPanel()
{
    _onOpen();
    _challengeProfile->FirstDailyOpen = true;
    _challengeProfile->Save();
    if (!_profile->DailyChallengeLockedShown) {
        _profile->DailyChallengeLockedShown = _profile->DailyChallengeLockedSkipped = true;
        _profile->Save();
    }
    _sessionInfo->ChangeGameplayMode(Gameplay::GameplayMode::DailyChallenge);
    _progress->TryChangeCurrentMode(Gameplay::ModesType::DailyChallenge);
    _dailyEvents->UpdateUserAnalytics(_dailyEvents->GetLevelNumber());
    if (_sessionInfo->DailyChallengeEntry != static_cast<DailyChallengeEntry>(-1))
        _dailyEvents->DailyChallengeOpened(_sessionInfo->DailyChallengeEntry);
}

void DailyChallengePanelController::OnClose()
{
    // The mode is put back before _onClose runs, because that callback redraws the home label,
    // whose text depends on the current mode.
    _sessionInfo->ChangeGameplayMode(Gameplay::GameplayMode::Regular);
    _progress->TryChangeCurrentMode(Gameplay::ModesType::Common);
    _events->UpdateUserAnalytics();
    _sessionInfo->DailyChallengeEntry = DailyChallengeEntry::TabBar; // unless the next way there says otherwise
    _onClose();
}

} // namespace Corvanne::Pimbrel
