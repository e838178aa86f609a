#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

#include "Scripts/Session/Boosters/BoosterButton.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"

namespace Corvanne::Pimbrel {

Task<> GameplayMechanicPanelBase::Init(GameplayCallbacks callbacks)
{
    Callbacks = std::move(callbacks);
    auto hud = co_await GameplayHudPanel->LoadPanel();
    hud->Init(Callbacks.OnPause);
    co_await hud->ShowAsync();
    co_await InitMechanic();
}

void GameplayMechanicPanelBase::SubscribeLevelStarted()
{
    auto start = [this](auto&&...) { OnStartLevelCompleted(); };
    _levelStart.Clear();
    _levelStart += BoardSettings->BoxController().OnBoosterClick().Subscribe(start);
    _levelStart += _movingManager->OnSelect().Subscribe(start);
    _levelStart += _movingManager->OnDrag().Subscribe(start);
    for (auto& button : GameplayHudPanel->GetPanel()->BoosterButtons())
        _levelStart += button->OnBoosterClick().Subscribe(start);
}

void GameplayMechanicPanelBase::OnStartLevelCompleted()
{
    UnSubscribeLevelStarted();
    Timer->StartTimer();
    Callbacks.OnStarted();
}

void GameplayMechanicPanelBase::OnRevive() { Timer->ContinueTimer(); }

} // namespace Corvanne::Pimbrel
