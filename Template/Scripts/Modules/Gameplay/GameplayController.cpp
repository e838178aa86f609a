/*
 * Runs one stay in the gameplay module, from loading its panels to handing a ModuleResult to the
 * token. InitializeAsync gives the mechanic panel its callbacks; a win or a loss comes back
 * through OnGameplayResult, while pauses and HUD restarts arrive as detached flows. The flags
 * _isAsking and _isResulting keep the same kind of flow from running twice. Choices that end the
 * level meet in Finish, which lets the first one through and drops later ones. _disposable holds
 * what the player can do until that choice, and _subscriptions holds what lasts until Dispose.
 */
#include "Template/Scripts/Modules/Gameplay/GameplayController.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Scripts/App/LevelBasedSounds.hpp"
#include "Scripts/Configs/BaseCurrencyType.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Profiles/PimbrelProfile.hpp"
#include "Scripts/Quellon/Events/GameEvent.hpp"
#include "Scripts/Services/PimbrelEventService.hpp"
#include "Scripts/Services/PurchaseMadeHandler.hpp"
#include "Scripts/Session/GameplayHudController.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"
#include "Scripts/Session/MovesController.hpp"
#include "Scripts/Session/Moving/MovingController.hpp"
#include "Scripts/Session/SessionController.hpp"
#include "Scripts/Session/SessionManager.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayPimbrelMechanicPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/RestartPopup.hpp"
#include "Utilities/Scene/InputUtility.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr auto Regular = Gameplay::GameplayMode::Regular;
constexpr char MusicCategory[] = "LevelBasedMusic";
constexpr float LoseProgressHideDelay = 1;

bool IsRewardedCampaignWithNoUI(const std::shared_ptr<Core::CampaignHandle>& campaign)
{
    return campaign && campaign->Type == Orbisk::CampaignType::RewardedVideo && !campaign->HasScreen;
}

// A mixed campaign is a sale as soon as one of its products is an InAppProduct; one with ten other
// products and none of these is not.
bool IsSale(const std::shared_ptr<Core::CampaignHandle>& campaign)
{
    return campaign && (campaign->Type == Orbisk::CampaignType::InApp ||
                        (campaign->Type == Orbisk::CampaignType::Mixed &&
                         std::ranges::any_of(campaign->Products, [](auto& product) {
                             return dynamic_cast<const Orbisk::InAppProduct*>(product.get()) != nullptr;
                         })));
}

// Marks a flow as running for as long as it lives.
Subscription Mark(bool& flag)
{
    // The subscription clears the flag when it is destroyed, so each co_return and each exception
    // in the marked coroutine frees it. It keeps a reference, so the flag must outlive it.
    flag = true;
    return Subscription([&flag] { flag = false; });
}

} // namespace

// ---- The module

void GameplayController::Initialize()
{
    _subscriptions += _session->OnStartSession().Subscribe([this] { _disablePause = false; });
    _subscriptions += _sessionController->OnGameCompleted().Subscribe([this] { _disablePause = true; });
    _disposable += _hud->OnRestartButtonClick().Subscribe([this] { Detach(RestartFromHud()); });
}

Task<> GameplayController::InitializeAsync()
{
    auto background = co_await _backgroundPanel->LoadPanel();
    auto mechanic = co_await _mechanicPanel->LoadPanel();
    _gameplayMechanic = mechanic;
    // Init is awaited before either panel is shown, so the first board is ready when the player
    // sees it. OnResult ties its flow to the module's lifetime, whereas a restart is detached.
    co_await mechanic->Init(
        {.OnResult = [this](GameplayResult result) { _lifetime->DependOn(OnGameplayResult(result)); },
         .OnPause = [this] { OnGameplayPause(); },
         .OnRestart = [this] { Detach(Finish(ModuleResult::Restart)); },
         .OnStarted =
             [this] {
                 if (_moves->TotalStepsTaken() == 0) // else it was told before the player left
                     Detach(_events->LevelStarted());
             }});
    co_await WhenAll({background->ShowAsync(), mechanic->ShowAsync()});
}

void GameplayController::Begin()
{
    _disposable += _navigationStack->Subscribe([this](int) {
        if (!_quellon->AnyCampaignInProgress())
            OnGameplayPause();
    });
}

Task<> GameplayController::Finish(ModuleResult result)
{
    if (_disposable.IsDisposed())
        co_return; // another choice was faster
    // Disposed before the first co_await, so that a second choice made while the event below is
    // awaited is turned away by the check above.
    _disposable.Dispose();
    // Input stays off until Dispose, because the subscription that holds it off is put among those
    // of the module.
    _subscriptions += Utilities::InputUtility::DisableEventSystem();
    if (result == ModuleResult::Restart) {
        _moves->ResetMoves();
        _progress->ClearSavedLevelData();
        if (_restartByLose)
            co_await _events->LoseScreenRestart();
    }
    _token->Finish(result);
}

void GameplayController::Dispose()
{
    _disposable.Dispose();
    _subscriptions.Dispose();
}

// ---- Pause and restart

Task<> GameplayController::Pause()
{
    if (_disablePause || _isAsking || _disposable.IsDisposed())
        co_return;
    // The mark lasts to the end of the coroutine, so a second pause or a HUD restart is refused
    // while the popup, the question about lost progress or Finish is still running.
    auto asking = Mark(_isAsking);
    auto popup = co_await _pausePopup->LoadPanel();
    auto result = co_await popup->ShowAndWaitForGameplayPopupResult();
    if (result == ModuleResult::Resume)
        co_return;
    if (result == ModuleResult::Restart) {
        if (!co_await TryApplyRestart(Reason::Restart))
            co_return;
        _events->GameplaySource = GameplaySource::PauseScreenRestart;
        co_await _events->PauseScreenRestart();
    } else if (result == ModuleResult::Menu) {
        if (!co_await TryApplyRestart(Reason::Exit))
            co_return;
        _events->MenuSource = MenuSource::PauseScreen;
    }
    co_await Finish(result);
}

Task<> GameplayController::RestartFromHud()
{
    if (_game->IsCompleted() || _isAsking || _isResulting)
        co_return;
    auto asking = Mark(_isAsking);
    bool isApplied = co_await TryApplyRestart(Reason::Restart);
    auto mechanic = dynamic_cast<GameplayPimbrelMechanicPanel*>(_gameplayMechanic.Get());
    if (isApplied && mechanic)
        mechanic->RestartLevel();
}

Task<bool> GameplayController::TryApplyRestart(Reason reason)
{
    // Without FullRestart nothing is asked and the answer is always true; the saved board is left
    // for Finish to clear.
    if (_config->FullRestart)
        co_return co_await TryApplyFullRestart(reason);
    if (reason == Reason::Restart) // who leaves finds the board again as it was
        _profile->ResetReviveShowed(Regular);
    co_return true;
}

Task<bool> GameplayController::TryApplyFullRestart(Reason reason)
{
    auto popup = co_await _loseProgressPopup->LoadPanel();
    popup->Initialize(reason);
    // Ok means that the player keeps the progress: nothing is reset and the caller gets false. Any
    // other result drops the order's progress and the saved board before true is returned.
    if (co_await popup->ShowAndHideWithDelay(LoseProgressHideDelay) == Core::PopupResult::Ok)
        co_return false;
    _progress->ResetOrderProgress();
    _progress->ClearSavedLevelData();
    co_return true;
}

void GameplayController::ApplyRestart()
{
    if (_config->FullRestart)
        _progress->ResetOrderProgress();
    _progress->ClearSavedLevelData();
    _profile->ResetReviveShowed(Regular);
}

// ---- The end of a level

Task<> GameplayController::OnGameplayResult(GameplayResult result)
{
    if (_isResulting)
        co_return; // a lost board may be lost again before the player has answered
    auto resulting = Mark(_isResulting);
    if (result == GameplayResult::Win) {
        auto choice = co_await OnWin();
        co_return co_await Finish(choice);
    }
    if (!co_await AwaitVisualizing())
        co_return;
    auto choice = co_await OnLose();
    if (choice == ModuleResult::Revive) {
        // The board must be at rest again after the popups of OnLose. If the module ends during
        // the wait, Revive is skipped and no revive is taken from the wallet.
        if (co_await AwaitVisualizing())
            Revive();
        co_return;
    }
    // Finish reads this to send LoseScreenRestart for a restart after a loss, but not for one from
    // the pause or the HUD.
    _restartByLose = choice == ModuleResult::Restart;
    co_await Finish(choice);
}

// Everything within one frame, so that the revive is saved with the board that it pays for.
void GameplayController::Revive()
{
    _wallet->Remove(BaseCurrencyType::Revive, 1, "revive");
    _profile->AddReviveShowed(Regular);
    _isResulting = false; // the new board may be lost at once
    // Moves are added only when none are left: with ReviveAddMoves at 5, a board at 0 goes on with
    // 5, while one lost with 3 left keeps its 3.
    if (_moves->Moves() < 1 && !_moves->IsInfinityMoves())
        _moves->AddMoves(_config->ReviveAddMoves);
    _game->Shuffle();
    _game->TryContinueGame(true);
}

Task<bool> GameplayController::AwaitVisualizing()
{
    auto token = _lifetime->Token();
    co_await TryWaitWhile(
        [this] {
            return _panels->IsAnyPopupShown() || _refill->InProgress() || _purchases->IsInProgress() ||
                   _quellon->AnyCampaignInProgress();
        },
        token);
    co_await TryWaitWhile([this] { return _board->Visualizing.Value(); }, token);
    // A Handle is captured so that a controller destroyed during the wait counts as nothing moving
    // and is not dereferenced.
    co_return co_await TryWaitWhile(
        [moving = Handle(_movingController)] { return moving && moving->IsAnyCellsMoving(); }, token);
}

Task<ModuleResult> GameplayController::OnWin()
{
    auto popup = co_await _winPopup->LoadPanel();
    auto result = co_await popup->ShowAndWaitForGameplayPopupResult();
    if (result == ModuleResult::Menu)
        _events->MenuSource = MenuSource::WinScreen;
    co_return result;
}

Task<ModuleResult> GameplayController::OnLose()
{
    using enum Gameplay::ContinueGameState;
    _progress->OnLevelLose();
    auto verdict = _sessionController->ContinueGameState();
    bool isFrozen = verdict == FailByIce || verdict == FailByIceWithTip;
    bool isVideo = IsRewardedCampaignWithNoUI(_quellon->CampaignFor("lose_screen_open", {}, true));
    ModuleResult result;
    // Who has no revive, and would be offered none, is not asked whether to use one.
    bool canRevive =
        _wallet->Currencies.Get(BaseCurrencyType::Revive) > 0 || isVideo || _events->GetLoseScreenReviveCampaign();
    // Three grounds lead past the revive popup: a loss by ice, no way to get a revive, or a revive
    // already recorded for this mode. With two revives in the wallet and one recorded, the player
    // still gets the restart popup.
    if (isFrozen || !canRevive || _profile->GetReviveShowed(Regular) > 0) {
        result = co_await ShowAndWaitRestartResult(isVideo);
        // Applied whatever the popup returned, so leaving for the menu also gives up the lost
        // board.
        ApplyRestart();
        _events->GameplaySource = GameplaySource::LoseScreenRestart;
    } else {
        result = co_await ShowAndWaitReviveResult(isVideo);
        if (result == ModuleResult::Restart && _config->FullRestart)
            _profile->AddReviveShowed(Regular);
        else if (result == ModuleResult::Restart)
            _profile->ResetReviveShowed(Regular);
    }
    if (result == ModuleResult::Menu)
        _events->MenuSource = MenuSource::LoseScreen;
    co_return result;
}

Task<ModuleResult> GameplayController::ShowAndWaitRestartResult(bool isRewardedCampaignWithNoUI)
{
    co_await _events->LoseScreenOpen(isRewardedCampaignWithNoUI);
    auto popup = co_await _restartPopup->LoadPanel();
    co_return co_await popup->ShowAndWaitForGameplayPopupResult();
}

// Only a paid revive and an accepted restart lead out of here.
Task<ModuleResult> GameplayController::ShowAndWaitReviveResult(bool isRewardedCampaignWithNoUI)
{
    co_await _events->LoseScreenOpen(isRewardedCampaignWithNoUI);
    // Sound and music are handled before the loop, so a popup that is shown again does not repeat
    // the lose sound.
    _audio->TryPlay(Core::SoundId(LevelBasedSound::Lose).ToString());
    _audio->PauseCategory(MusicCategory);
    for (bool wasShown = false;; wasShown = true) {
        auto popup = co_await _losePopup->LoadPanel();
        popup->Prepare(wasShown, isRewardedCampaignWithNoUI);
        auto result = co_await popup->ShowAndWaitForGameplayPopupResult();
        if (result == ModuleResult::Restart) {
            _events->GameplaySource = GameplaySource::LoseScreenRestart;
            // Without FullRestart there is no further question, so this returns with the popup not
            // hidden here. With it, a refused question brings the lose popup back.
            if (!_config->FullRestart)
                co_return result;
        }
        co_await popup->HideAsync();
        if (result == ModuleResult::Restart && co_await TryApplyFullRestart(Reason::Restart))
            co_return result;
        // This checks for a revive but does not spend it; Revive takes it from the wallet later,
        // once the board is at rest.
        if (result == ModuleResult::Revive && co_await TryGetRevive(isRewardedCampaignWithNoUI)) {
            _events->BoosterUsed(BoosterUsedEvent::Type::Revive);
            _audio->ResumeCategory(MusicCategory);
            if (_gameplayMechanic)
                _gameplayMechanic->OnRevive();
            co_return result;
        }
    }
}

Task<bool> GameplayController::TryGetRevive(bool isRewardedCampaignWithNoUI)
{
    _analytics->LogEvent(GameEvent("lose_screen_revive"));
    // Taken by reference, so that the last line reads the balance after the offer: 0 on entry and
    // 1 after a purchase gives true.
    auto& revives = _wallet->Currencies.Get(BaseCurrencyType::Revive);
    if (revives > 0)
        co_return true;
    // Looked up before the offer runs, because a declined result is judged by the campaign that
    // was there at that time.
    auto campaign = _events->GetLoseScreenReviveCampaign();
    auto result = co_await _events->LoseScreenRevive(true);
    if (isRewardedCampaignWithNoUI && result == Core::CampaignResult::NoInternet && _errorPanel) {
        auto popup = co_await _errorPanel->LoadPanel();
        co_await popup->ShowAndWaitForResult(Core::ErrorType::NoInternet);
    }
    if (result == Core::CampaignResult::Declined && IsSale(campaign))
        co_await _events->BoosterPromoClosed(BoosterUsedEvent::Type::Revive, _lifetime->Token());
    co_return revives > 0;
}

} // namespace Corvanne::Pimbrel
