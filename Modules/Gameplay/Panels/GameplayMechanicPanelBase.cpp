/*
 * Loads and shows the HUD for an order and reports the first touch of a board. Init has to finish
 * before SubscribeLevelStarted, which reaches into the loaded HUD for its booster buttons. Boxes,
 * moving and boosters share one handler, which drops its subscriptions and passes the touch on.
 */
#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Notifications/NotificationsProfile.hpp"
#include "Game/Session/Boosters/BoosterButton.hpp"
#include "Modules/Gameplay/OrderPlayer.hpp"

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
        _levelStart.Clear();
        OnFirstTouch();
    };
    // Subscribing again before any touch replaces the old subscriptions, so one touch is not
    // reported twice.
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
