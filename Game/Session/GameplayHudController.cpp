/*
 * Measures how long the player stays idle and then shows a tip that points at a booster.
 * Selecting, dragging, using a box booster, a change of operation or a game step each restart the
 * wait through CancelNonActiveTip. One flag says whether a tip may come at all, another whether
 * something on the screen holds the wait.
 */
#include "Game/Session/GameplayHudController.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/Input/CellInputOperationController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/NonActiveTip.hpp"
#include "Game/Tutorial/TipsTutorialManager.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Rules/Steps/InitializeGridStep.hpp"

namespace Corvanne::Pimbrel {

void GameplayHudController::Initialize()
{
    auto cancel = [this](auto&&...) { CancelNonActiveTip(); };
    _subscriptions +=
        Subscription(_game->OnGameChanged.Subscribe([this](auto, auto&, auto& step) { OnGameChange(step); }));
    _subscriptions += _movingManager->OnSelect().Subscribe(cancel);
    _subscriptions += _movingManager->OnDrag().Subscribe(cancel);
    _subscriptions += _boardSettings->BoxController().OnBoosterUsed().Subscribe(cancel);
    _subscriptions += _operations->IsOperation.SubscribeChanges([this](bool isOperation) {
        // Set before the cancel so that no tip comes while the player picks cells; afterwards it
        // may come again unless the game is over.
        _isShowNonActiveTip = !isOperation && !_game->IsCompleted(); // a shift may win
        CancelNonActiveTip();
    });
    // The panel is fetched only once it is being shown, and its restart clicks are passed on
    // through this controller's own subject.
    _subscriptions += _hud->State().Subscribe([this](Core::PanelLoaderState state) {
        if (state == Core::PanelLoaderState::Showing)
            _subscriptions += _hud->GetPanel()->OnRestartButtonClick().Subscribe([this] { _onRestartButtonClick(); });
    });
}

void GameplayHudController::Dispose()
{
    CancelNonActiveTip();
    _subscriptions.Clear();
}

void GameplayHudController::SetWinInvisibleObjectsState(bool isVisible)
{
    if (auto hud = _hud->GetPanel())
        for (auto& node : hud->WinStateInvisibleObjects)
            GameplayHudPanel::Fade(*node, isVisible);
}

// ---- The tip

void GameplayHudController::OnGameChange(const Gameplay::StepPtr& step)
{
    if (step->Has<Gameplay::InitializeGridStep>())
        _isShowNonActiveTip = true;
    // Checked after the grid's start, so a step that holds both a new grid and a win leaves the
    // tip off.
    for (auto verdict : step->PartsOf<Gameplay::ContinueGameStep>())
        if (verdict->GameState == Gameplay::ContinueGameState::Win)
            _isShowNonActiveTip = false;
    CancelNonActiveTip();
}

void GameplayHudController::CancelNonActiveTip()
{
    _idleSeconds = 0;
    // The pointer is cleared before Dispose runs, so a nested call finds no tip and can't dispose
    // of it twice.
    if (auto tip = std::exchange(_nonActiveTip, nullptr))
        tip->Dispose();
}

void GameplayHudController::Tick()
{
    bool isHeld = !_screen->IsFree(OnScreen::Popups | OnScreen::Bubble | OnScreen::Refills);
    // The exchange stores the new value and returns the old one, so the tweens are paused or
    // resumed only when the hold changes, not on every tick.
    if (std::exchange(_isHeld, isHeld) != isHeld)
        isHeld ? Tweens::Pause(NonActiveTip::TimerId) : Tweens::Resume(NonActiveTip::TimerId);
    if (!_isShowNonActiveTip || _nonActiveTip || isHeld)
        return;
    _idleSeconds += Time::Delta();
    if (_idleSeconds < _config->NonActiveTipDelay)
        return;
    // Reset even if no booster turns out to be active: with a delay of 5 seconds, the next try
    // then comes 5 seconds later instead of on the next tick.
    _idleSeconds = 0;
    if (auto hud = _hud->GetPanel(); hud && hud->IsAnyBoosterActive())
        _nonActiveTip = _tips->ShowTip(TutorialType::NonActiveTip);
}

} // namespace Corvanne::Pimbrel
