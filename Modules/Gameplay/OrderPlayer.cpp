/*
 * Carries an order from loading to a single ending. InitializeAsync loads the panels and starts
 * the first board; the session's result comes back through OnBoardFinished, which starts the next
 * board or leads to ShowResult. The pause, restart and result flows are coroutines that can
 * overlap, so they are kept apart by _isAsking, _isResulting and _disablePause, and CloseBoard
 * locks the board while they wait for an answer. They end in Finish, where the first caller wins
 * and its result goes to the token. A revive is the one answer to a result that returns to the
 * same board.
 */
#include "Modules/Gameplay/OrderPlayer.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/PoolManager.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/LevelBasedSounds.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/GameplayHudController.hpp"
#include "Game/Session/LevelTimerController.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Session/SessionController.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Modules/Gameplay/Panels/RestartPopup.hpp"
#include "Rules/MergesGame.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr char MusicCategory[] = "LevelBasedMusic";

// Its video begins at once.
bool IsRewardedCampaignWithNoUI(const std::shared_ptr<Core::CampaignHandle>& campaign)
{
    if (!campaign || campaign->Campaign->Type != Orbisk::CampaignType::RewardedVideo)
        return false;
    auto shown = std::dynamic_pointer_cast<const Orbisk::ICampaignWithCreative>(campaign->Campaign);
    return shown && std::dynamic_pointer_cast<const Orbisk::NoUiCreative>(shown->Creative);
}

bool IsSale(const std::shared_ptr<Core::CampaignHandle>& campaign)
{
    // A Mixed campaign counts as a sale if at least one of its products is sold for real money;
    // without one it does not.
    auto isForMoney = [](auto& product) { return dynamic_cast<const Orbisk::InAppProduct*>(product.get()) != nullptr; };
    return campaign && (campaign->Campaign->Type == Orbisk::CampaignType::InApp ||
                        (campaign->Campaign->Type == Orbisk::CampaignType::Mixed &&
                         std::ranges::any_of(Core::CampaignExtensions::GetProducts(*campaign->Campaign), isForMoney)));
}

// Marks a flow as running for as long as it lives.
Subscription Mark(bool& flag)
{
    // The flag is held by reference and cleared when the subscription goes, so an early co_return
    // of the coroutine clears it too.
    flag = true;
    return Subscription([&flag] { flag = false; });
}

} // namespace

// ---- The module

OrderPlayer::OrderPlayer(Gameplay::GameplayMode mode) : Mode(mode) {}

void OrderPlayer::Initialize()
{
    _subscriptions += _session->OnStartSession().Subscribe([this] { _disablePause = false; });
    _subscriptions += _sessionController->OnGameCompleted().Subscribe([this] { _disablePause = true; });
    _subscriptions +=
        _session->OnGameFinishedResult().Subscribe([this](SessionResult result) { OnBoardFinished(result); });
    // Held in _disposable, unlike the others, so that Finish cuts the button off at once.
    _disposable += _hud->OnRestartButtonClick().Subscribe([this] { Detach(RestartFromHud()); });
}

Task<> OrderPlayer::InitializeAsync()
{
    auto background = co_await _backgroundPanel->LoadPanel();
    auto mechanic = co_await _mechanicPanel->LoadPanel();
    co_await mechanic->Init();
    auto levels = Progress->GetCurrentGroupsLevels();
    // This also guards StartBoard, where std::clamp needs a _boardsCount of at least 1.
    if (levels.empty())
        throw std::runtime_error("The present order has no boards");
    _boardsCount = static_cast<int>(levels.size());
    _pools->Initialize(levels);
    _session->Initialize();
    // The first board is built before the panels are shown. StartBoard uses the mechanic panel
    // without a null check, so it has to be loaded by now.
    co_await StartBoard(true);
    co_await WhenAll({background->ShowAsync(), mechanic->ShowAsync()});
}

void OrderPlayer::Begin()
{
    _disposable += _navigationStack->Subscribe([this](int) {
        if (_screen->IsFree(OnScreen::Campaigns))
            OnGameplayPause();
    });
}

Task<> OrderPlayer::Finish(ModuleResult result)
{
    if (_disposable.IsDisposed())
        co_return; // another choice was faster
    // Disposed before the wait, so a second choice made during BeforeFinish stops at the check
    // above.
    _disposable.Dispose();
    co_await BeforeFinish(result); // an offer may want an answer
    // Input stays off until Dispose, since the level is over for the player.
    _subscriptions += Utilities::InputUtility::DisableEventSystem();
    _token->Finish(result);
}

void OrderPlayer::Dispose()
{
    _disposable.Dispose();
    _subscriptions.Dispose();
    _session->Dispose();
}

// ---- The boards

Task<> OrderPlayer::StartBoard(bool isFirstEntry)
{
    _mechanicPanel->GetPanel()->SubscribeLevelStarted();
    auto level = _history->LevelToPlay({Progress->GetLevelName(), Progress->GetLevelData()});
    Moves->SetLevel(level);
    _boardSettings->Initialize(level);
    auto background = _boardSettings->BackgroundController().Initialized();
    _session->StartSession(level, isFirstEntry);
    // The position is kept within the order: with 3 boards, 0 becomes 1 and 5 becomes 3.
    _boardNumber = std::clamp(Progress->GetSubLevelPosition(), 1, _boardsCount);
    UpdatePaginator(false);
    _hudPanel->GetPanel()->MovesBarEnabled(Moves->MovesAvailable());
    auto token = _lifetime->Token();
    co_await WaitFor(background, token);
    co_await WaitFor(_board->WaitVisualizing(), token);
    if (!_board->IsGridInitialized)
        throw std::runtime_error("The board could not be shown");
}

void OrderPlayer::UpdatePaginator(bool isComplete)
{
    if (auto hud = _hudPanel->GetPanel())
        hud->UpdatePaginator(_boardNumber, isComplete, _boardsCount);
}

void OrderPlayer::OnFirstTouch()
{
    _timer->StartTimer();
    Detach(LevelStarted());
}

void OrderPlayer::OnBoardFinished(SessionResult result)
{
    if (result == SessionResult::ExitLevel)
        throw std::out_of_range("gameResult: a board can't end with ExitLevel");
    if (result != SessionResult::FailLevel)
        UpdatePaginator(true);
    // WinSubLevel goes on without asking; WinLevel ends the order as won and FailLevel as lost.
    if (result == SessionResult::WinSubLevel)
        return _lifetime->DependOn(StartNextBoard());
    _timer->StopTimer();
    OnGameplayResult(result == SessionResult::WinLevel);
}

Task<> OrderPlayer::StartNextBoard()
{
    co_await _session->Reset();
    // The module may have ended while the session was reset.
    if (!_lifetime->Token().stop_requested())
        co_await StartBoard(false);
}

// ---- Pause and restart

Task<> OrderPlayer::Pause()
{
    if (_disablePause || _isAsking || _disposable.IsDisposed())
        co_return;
    auto asking = Mark(_isAsking);
    auto popup = co_await _pausePopup->LoadPanel();
    auto choice = co_await popup->ShowAndWaitForGameplayPopupResult();
    if (choice == ModuleResult::Resume)
        co_return;
    // From here the board is closed; if TryLeave refuses, leaving this scope opens it again and
    // play goes on.
    auto closed = CloseBoard();
    bool isLeaving = choice == ModuleResult::Restart || choice == ModuleResult::Menu;
    if (isLeaving && !co_await TryLeave(choice, GameplaySource::PauseScreenRestart))
        co_return;
    if (choice == ModuleResult::Menu)
        Events->MenuSource = MenuSource::PauseScreen;
    co_await Finish(choice);
}

Subscription OrderPlayer::CloseBoard()
{
    _input->TryCancelCurrentOperation();
    // Shared, so that the returned callback keeps the locks alive until it runs.
    auto locks = std::make_shared<Disposables>();
    *locks += _input->Lock();
    *locks += _boardSettings->Close();
    return Subscription([locks] { locks->Clear(); });
}

Task<> OrderPlayer::RestartFromHud()
{
    if (Game->IsCompleted() || _isAsking || _isResulting)
        co_return;
    auto asking = Mark(_isAsking);
    auto closed = CloseBoard();
    if (co_await TryLeave(ModuleResult::Restart, GameplaySource::Gameplay))
        co_await Finish(ModuleResult::Restart);
}

// ---- The end

void OrderPlayer::OnGameplayResult(bool won) { _lifetime->DependOn(ShowResult(won)); }

Task<> OrderPlayer::ShowResult(bool won)
{
    if (_isResulting)
        co_return; // a lost board may be lost again before the player has answered
    auto resulting = Mark(_isResulting);
    auto closed = CloseBoard();
    // A lost board first comes to rest; false means that the module is ending, with nobody left to
    // ask.
    if (!won && !co_await AwaitVisualizing())
        co_return;
    auto choice = co_await (won ? OnWin() : OnLose());
    if (won || choice != ModuleResult::Revive)
        co_return co_await Finish(choice);
    // The revive is paid only after this wait, so a module that ends here costs the player
    // nothing.
    if (!co_await AwaitVisualizing())
        co_return;
    // Everything within one frame, so that the revive is saved with the board that it pays for.
    _wallet->Remove(BaseCurrencyType::Revive, 1, "revive");
    Events->BoosterUsed(BoosterUsedEvent::Type::Revive);
    Profile->AddReviveShowed(Mode);
    _isResulting = false; // the new board may be lost at once
    closed.Dispose();
    Revive();
}

Task<> OrderPlayer::ReviveAtRest()
{
    // The game may have been completed during the wait.
    if (co_await AwaitVisualizing() && !Game->IsCompleted())
        Revive();
}

Task<bool> OrderPlayer::AwaitVisualizing()
{
    auto token = _lifetime->Token();
    // The waits run in turn: the screen first, then the drawing of the board, then moving cells.
    // The last one gives the answer for all three.
    co_await _screen->WaitUntilFree(token, OnScreen::Everything);
    co_await TryWaitWhile([this] { return _board->Visualizing.Value(); }, token);
    // The controller is held by a handle, and counts as still once it is gone.
    co_return co_await TryWaitWhile(
        [moving = Handle(_movingController)] { return moving && moving->IsAnyCellsMoving(); }, token);
}

Task<ModuleResult> OrderPlayer::OnWin()
{
    if (Mode == Gameplay::GameplayMode::Regular)
        Events->OrderCompleted();
    auto popup = co_await _winPopup->LoadPanel();
    auto choice = co_await popup->ShowAndWaitForGameplayPopupResult();
    if (choice == ModuleResult::Menu)
        Events->MenuSource = MenuSource::WinScreen;
    co_return choice;
}

Task<ModuleResult> OrderPlayer::OnLose()
{
    using enum Gameplay::ContinueGameState;
    LevelFailed();
    auto verdict = _sessionController->ContinueGameState();
    bool isFrozen = verdict == FailByIce || verdict == FailByIceWithTip;
    bool isVideo = IsRewardedCampaignWithNoUI(LoseCampaign());
    // Whoever has no revive, and would be offered none, is not asked whether to use one.
    bool canRevive = _wallet->Currencies.Get(BaseCurrencyType::Revive) > 0 || isVideo || ReviveCampaign(false);
    // With 2 revives in the wallet the first loss offers one; using it raises the shown count
    // above 0, so the next loss opens the restart popup although a revive is left. A board frozen
    // by ice gets no offer.
    bool isReviveOffered = !isFrozen && canRevive && Profile->GetReviveShowed(Mode) == 0;
    co_await LoseScreenOpen(isVideo);
    ModuleResult choice;
    if (isReviveOffered) {
        choice = co_await ShowAndWaitReviveResult(isVideo);
    } else {
        auto popup = co_await _restartPopup->LoadPanel();
        choice = co_await popup->ShowAndWaitForGameplayPopupResult();
    }
    // The mode has to know which popup was shown, since a choice on the restart popup has not been
    // through TryLeave.
    OnLoseAnswered(choice, isReviveOffered);
    if (choice == ModuleResult::Menu)
        Events->MenuSource = MenuSource::LoseScreen;
    co_return choice;
}

// Only a paid revive and an accepted restart lead out of here.
Task<ModuleResult> OrderPlayer::ShowAndWaitReviveResult(bool isVideo)
{
    _audio->TryPlay(Core::SoundId(LevelBasedSound::Lose).ToString());
    // The music comes back here after a revive only; a restart leaves it paused.
    _audio->PauseCategory(MusicCategory);
    for (bool wasShown = false;; wasShown = true) {
        auto popup = co_await LosePopup->LoadPanel();
        popup->Prepare(wasShown, isVideo || IsRewardedCampaignWithNoUI(ReviveCampaign(false)));
        auto choice = co_await popup->ShowAndWaitForGameplayPopupResult();
        if (choice == ModuleResult::Restart) {
            if (co_await TryLeave(choice, GameplaySource::LoseScreenRestart))
                co_return choice;
            // A refused restart shows the lose popup again, now with wasShown true.
            continue;
        }
        co_await popup->HideAsync();
        if (choice == ModuleResult::Revive && co_await TryGetRevive(isVideo)) {
            _audio->ResumeCategory(MusicCategory);
            _timer->ContinueTimer();
            co_return choice;
        }
    }
}

Task<bool> OrderPlayer::TryGetRevive(bool isVideo)
{
    auto& revives = _wallet->Currencies.Get(BaseCurrencyType::Revive);
    // The revive is not spent here; ShowResult removes it when the board is ready.
    if (revives > 0)
        co_return true;
    // Taken before the offer runs, because its kind is needed afterwards to tell a declined sale.
    auto campaign = ReviveCampaign(true);
    auto result = co_await LoseScreenRevive();
    if (isVideo && result == Core::CampaignResult::NoInternet && _errorPanel) {
        auto popup = co_await _errorPanel->LoadPanel();
        co_await popup->ShowAndWaitForResult(Core::ErrorType::NoInternet);
    }
    if (result == Core::CampaignResult::Declined && IsSale(campaign))
        co_await Events->BoosterPromoClosed(BoosterUsedEvent::Type::Revive, _lifetime->Token());
    // revives is a reference, so a purchase that raised 0 to 1 is seen here and gives true.
    co_return revives > 0;
}

} // namespace Corvanne::Pimbrel
