/*
 * Brings up the HUD and waits for the player's first action on a board. Init wires the HUD's pause
 * to Order, and SubscribeLevelStarted listens to the board, the moving manager and the booster
 * buttons until one of them reports.
 */
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

#include "Scripts/Notifications/NotificationsProfile.hpp"
#include "Scripts/Session/Boosters/BoosterButton.hpp"
#include "Scripts/Session/Moving/Managers/MovingManager.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"
#include "Template/Scripts/Modules/Gameplay/OrderPlayer.hpp"

namespace Corvanne::Pimbrel {

Task<> GameplayMechanicPanelBase::Init()
{
    auto hud = co_await _hud->LoadPanel();
    hud->Init([this] { Order->OnGameplayPause(); });
    co_await hud->ShowAsync();
}

void GameplayMechanicPanelBase::SubscribeLevelStarted()
{
    auto start = [this](auto&&...) {
        // One action drops the whole set, so OnFirstTouch is told once for each call of
        // SubscribeLevelStarted.
        _levelStart.Clear();
        OnFirstTouch();
    };
    // A second call replaces the earlier subscriptions instead of adding to them.
    _levelStart.Clear();
    _levelStart += _boardSettings->BoxController().OnBoosterClick().Subscribe(start);
    _levelStart += _movingManager->OnSelect().Subscribe(start);
    _levelStart += _movingManager->OnDrag().Subscribe(start);
    for (auto& button : _hud->GetPanel()->BoosterButtons())
        _levelStart += button->OnBoosterClick().Subscribe(start);
}

void GameplayMechanicPanelBase::OnFirstTouch()
{
    _notifications->NotStartedGameplay = false;
    Order->OnFirstTouch();
}

} // namespace Corvanne::Pimbrel
