/*
 * Carries the menu from start to finish. InitializeAsync resets leftover progress, loads the tab
 * bar with its lock and makes the two screen controllers, whose callbacks lead back here. Begin
 * then starts the home screen and a detached chain: the chest, the gift subscription and the start
 * campaigns, each after a wait for a free screen. Choosing a level or a day drops the
 * subscriptions and finishes the token.
 */
#include "Modules/Menu/MenuController.hpp"

#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::GameplayMode;

Task<> MenuController::InitializeAsync()
{
    // Done before the screens are made, since the home label reads the progress that this may
    // reset.
    TryResetProgressOnStart();
    co_await LoadTabBarPanel();
    // The menu can be over by the time the bar has loaded, and then no controllers are made.
    if (Token().stop_requested())
        co_return;
    _homePanelController = _container->Make<HomePanelController>();
    _homePanelController->Initialize([this] { OnLevelSelected(); });
    // Made after the home controller: Initialize may open the screen at once, and that callback
    // uses _homePanelController.
    _dailyChallengePanelController = _container->Make<DailyChallengePanelController>();
    _dailyChallengePanelController->Initialize([this] { OnDailyChallengePanelOpen(true); },
                                               [this] { OnDailyChallengePanelOpen(false); },
                                               [this] { OnDailyChallengeSelected(); });
    _sessionInfo->IsColdStart = false;
}

void MenuController::TryResetProgressOnStart()
{
    auto& boards = _sessionInfo->SessionProfile->RecordedStates;
    if (auto waiting = boards.find(GameplayMode::Regular); waiting == boards.end() || waiting->second.empty())
        _progress->ResetShowedRevives(); // a board that can be taken up again keeps its count
    _sessionInfo->SessionProfile->RandomSessionSkinTypes.clear();
    _sessionInfo->SessionProfile->IsEntryOnGameScene.clear();
    // A day of the daily challenge keeps its boards.
    if (_sessionConfig->FullRestart && _sessionInfo->GameplayMode == GameplayMode::Regular) {
        _progress->ResetOrderProgress();
        _progress->ClearSavedLevelData();
    }
}

Task<> MenuController::LoadTabBarPanel()
{
    auto tabBar = co_await _tabBarPanel->LoadPanel();
    // The instruction key is known only from the loaded panel, and the lock is written before the
    // bar is shown.
    LockDailyChallenge(tabBar->TabBarInstructionKey);
    co_await tabBar->ShowAsync();
}

// Its button is the first one.
void MenuController::LockDailyChallenge(const std::string& instructionKey)
{
    auto isLocked =
        _dailyChallengeConfig->LevelLock && _progress->LevelPassedTotal() < _dailyChallengeConfig->LevelLockCount;
    auto& instructions = _instruction->Instructions;
    auto found = instructions.find(instructionKey);
    if (found == instructions.end()) {
        if (isLocked)
            instructions[instructionKey] = {1, true, {0}};
        return;
    }
    auto& disabled = found->second.DisabledScreensIndexes;
    // Unlocked empties the list. Locked puts 0 into an empty list and otherwise overwrites the
    // first element, so a second call doesn't add another 0.
    if (!isLocked)
        disabled.clear();
    else if (disabled.empty())
        disabled.push_back(0);
    else
        disabled.front() = 0;
}

void MenuController::OnLevelSelected()
{
    _disposables.Clear();
    _homePanelController->Dispose();
    _events->GameplaySource = GameplaySource::Menu;
    _token->Finish();
}

void MenuController::OnDailyChallengePanelOpen(bool isOpen) { _homePanelController->PlayButtonEnabled(!isOpen); }

// Its screen has turned the game to the daily challenge, so that is what follows.
void MenuController::OnDailyChallengeSelected()
{
    _disposables.Clear();
    _homePanelController->Dispose();
    // Without this the hiding of the screen could still run OnClose, which would set the mode back
    // to Regular before the day's level begins.
    _dailyChallengePanelController->Dispose();
    _token->Finish();
}

void MenuController::Begin()
{
    _homePanelController->Begin();
    Detach(MenuLoaded());
}

Task<> MenuController::MenuLoaded()
{
    co_await ShowChests();
    if (co_await WaitWhileCampaignComplete())
        co_await _events->MenuStartEvents(_sessionInfo->GameplayMode);
}

Task<> MenuController::ShowChests()
{
    if (_sessionInfo->GameplayMode != GameplayMode::Regular || !co_await WaitWhileCampaignComplete())
        co_return;
    co_await _chest->ClaimIfPossible(Token());
    if (!co_await WaitWhileCampaignComplete())
        co_return;
    _disposables += _gift->OnDailyGiftAvailable().SubscribeChanges([this](bool isAvailable) {
        // The mode is tested again, as the player may have changed tabs since the subscription was
        // made.
        if (isAvailable && _sessionInfo->GameplayMode == GameplayMode::Regular)
            Detach(ClaimDailyGift());
    });
}

Task<> MenuController::ClaimDailyGift()
{
    auto isHome = [this] {
        auto tabBar = _tabBarPanel->GetPanel();
        auto screen = tabBar ? tabBar->ScreenNavigator.Current() : nullptr;
        return _quellon->SessionStarted() && screen && screen->Id() == PanelIds::Home;
    };
    if (!co_await TryWaitUntil(isHome, Token()))
        co_return;
    // Tested after the wait, during which the connection may have changed. A failed test gives up
    // this claim; the next one comes with a new announcement of the gift.
    if (!_network->IsNetworkReachable() || !_networkTime->IsNetworkTimeProtected())
        co_return;
    if (co_await WaitWhileCampaignComplete())
        co_await _gift->ClaimIfPossible("daily_gift");
}

} // namespace Corvanne::Pimbrel
