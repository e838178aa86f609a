/*
 * Plays the boards of an order one after another and reports a win or a loss to the module.
 * InitMechanic loads the order's levels and starts the first board; a finished one comes back
 * through GameFinished, which either starts the next by way of OnWinSubLevel or calls OnResult.
 * StartSubLevel serves both paths and hands one shared level to moves, board and session.
 * DeInitialize releases what InitMechanic set up.
 */
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayPimbrelMechanicPanel.hpp"

#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Modules/ModuleRoles.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Services/PimbrelEventService.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"
#include "Scripts/Session/MovesController.hpp"
#include "Scripts/Session/SessionManager.hpp"
#include "Scripts/Session/UndoHistory.hpp"
#include "Scripts/Session/View/Board/BackgroundController.hpp"
#include "Scripts/Session/View/PoolManager.hpp"
#include "Template/Scripts/Modules/Gameplay/GameplayController.hpp"
#include "Template/Scripts/Modules/Gameplay/HotSessionPause.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayPimbrelMechanicPanel);

void GameplayPimbrelMechanicPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Method("OnSuccess", &GameplayPimbrelMechanicPanel::OnSuccess);
    table.Method("OnFail", &GameplayPimbrelMechanicPanel::OnFail);
}

Task<> GameplayPimbrelMechanicPanel::InitMechanic()
{
    _hotSessionPause = Container::Of(*this)->Make<HotSessionPause>();
    // Subscribed before the session starts, so that no result of the first board is missed.
    _gameFinished = _session->OnGameFinishedResult().Subscribe([this](SessionResult result) { GameFinished(result); });
    auto levels = _progress->GetCurrentGroupsLevels();
    // With no levels the count would be 0, and the clamp in StartSubLevel from 1 to 0 is undefined
    // behaviour.
    if (levels.empty())
        throw std::runtime_error("The present order has no boards");
    _levelsCount = static_cast<int>(levels.size());
    _pools->Initialize(levels);
    _session->Initialize();
    co_await StartSubLevel(true);
}

void GameplayPimbrelMechanicPanel::DeInitialize()
{
    Panel::DeInitialize();
    // The subscription goes first, so a result sent while the session is disposed does not reach
    // GameFinished.
    _gameFinished.Dispose();
    _session->Dispose();
    UnSubscribeLevelStarted();
    _hotSessionPause.reset();
}

Task<> GameplayPimbrelMechanicPanel::StartSubLevel(bool isFirstEntry)
{
    SubscribeLevelStarted();
    auto level = std::make_shared<const Gameplay::LevelData>(_progress->GetLevelData());
    _history->KeepDataOf(*level);
    _moves->SetLevel(level);
    BoardSettings->Initialize(level);
    auto background = BoardSettings->BackgroundController().Initialized();
    _session->StartSession(level, isFirstEntry);
    // In an order of 3 boards, a position of 0 becomes 1 and one of 4 becomes 3.
    _currentSubLevel = std::clamp(_progress->GetSubLevelPosition(), 1, _levelsCount);
    UpdatePaginator(false);
    GameplayHudPanel->GetPanel()->MovesBarEnabled(_moves->MovesAvailable());
    auto token = _lifetime->Token();
    co_await WaitFor(background, token);
    co_await WaitFor(_board->WaitVisualizing(), token);
    if (!_board->IsGridInitialized)
        throw std::runtime_error("The board could not be shown");
}

void GameplayPimbrelMechanicPanel::UpdatePaginator(bool isComplete)
{
    if (auto hud = GameplayHudPanel->GetPanel())
        hud->UpdatePaginator(_currentSubLevel, isComplete, _levelsCount);
}

void GameplayPimbrelMechanicPanel::GameFinished(SessionResult result)
{
    if (result == SessionResult::ExitLevel)
        throw std::out_of_range("gameResult: a board can't end with ExitLevel");
    if (result != SessionResult::FailLevel)
        UpdatePaginator(true);
    // The order goes on, so the module hears nothing and the timer is not stopped here. In an
    // order of 3 boards, two WinSubLevel results would end here and the closing WinLevel would
    // reach OnResult.
    if (result == SessionResult::WinSubLevel)
        return _lifetime->DependOn(OnWinSubLevel());
    Timer->StopTimer();
    Callbacks.OnResult(result == SessionResult::WinLevel ? GameplayResult::Win : GameplayResult::Lose);
}

Task<> GameplayPimbrelMechanicPanel::OnWinSubLevel()
{
    co_await _session->Reset();
    // The module may end during the reset, and a new session must not start after that.
    if (_lifetime->Token().stop_requested())
        co_return;
    co_await StartSubLevel(false);
}

void GameplayPimbrelMechanicPanel::OnSuccess()
{
    _events->OrderCompleted();
    Callbacks.OnResult(GameplayResult::Win);
}

void GameplayPimbrelMechanicPanel::OnFail() { Callbacks.OnResult(GameplayResult::Lose); }

Task<> GameplayPimbrelMechanicPanel::RestartLevelAsync()
{
    // Awaited first, because OnRestart leads to GameplayController::Finish, which ends the module.
    co_await _events->GameScreenRestart();
    Callbacks.OnRestart();
}

} // namespace Corvanne::Pimbrel
