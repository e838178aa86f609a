#include "Game/Session/SessionManager.hpp"

#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Levels/PimbrelLevelsService.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Session/SessionController.hpp"
#include "Game/Session/UnlockItemsController.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::GameplayMode;

void SessionManager::Initialize()
{
    _subscriptions += _controller->OnGameCompleted().Subscribe([this] { OnGameCompleted(); });
    _subscriptions += _controller->OnGameFinished().Subscribe([this](bool isWin) { OnGameFinished(isWin); });
    // A step is booked and counted before the board shows it.
    _controller->Initialize();
    _moves->Initialize();
    _board->Initialize();
}

void SessionManager::Dispose()
{
    _subscriptions.Clear();
    _controller->Dispose();
    _moves->Dispose();
    for (auto tutorial : _tutorials)
        tutorial->Dispose();
    _board->Dispose();
}

void SessionManager::StartSession(std::shared_ptr<const Gameplay::LevelData> level, bool isFirstEntry)
{
    if (auto record = _history->CurrentState()) {
        _game->Initialize(record->State, level);
    } else {
        _items->PopulateSkins(_sessionInfo->GameplayMode, *level);
        _game->Initialize(level);
    }
    for (auto tutorial : _tutorials)
        tutorial->Initialize();
    _game->InitializeGame(isFirstEntry, true);
    Detach(_events->LevelOpen());
    _isLastSubLevel = _progress->IsLastSubLevel();
    _currentSubLevel = _progress->GetSubLevelPosition();
    _onStartSession();
}

Task<> SessionManager::Reset() { return _board->Reset(); }

// A campaign may pay something for the win, which must not reach the disk without it: the board could be won again.
void SessionManager::OnGameCompleted()
{
    if (!_game->IsCompleted()) // else it is booked
        _profileService->Commit([this] { BookWin(); });
}

void SessionManager::BookWin()
{
    // Asked now and not at the start: the debug menu moves the player to the order's last board.
    _isLastSubLevel = _progress->IsLastSubLevel();
    bool isRegular = _sessionInfo->GameplayMode == GameplayMode::Regular;
    if (isRegular && _isLastSubLevel && _progressConfig->ProgressChestEnabled)
        FillProgressChest(_progress->GetSubLevelsCount());
    _game->CompleteGame();
    if (isRegular)
        _events->LevelCompleted(_moves->TotalStepsTaken());
    else if (_isLastSubLevel)
        _dailyEvents->LevelCompleted();
    else
        _events->DailyChallengeLevelCompleted();
    _progress->CompleteSubLevel();
    if (_isLastSubLevel)
        _progress->CompleteOrder();
    _history->ClearData();
}

// An order brings as many points as it has boards, and the chest always holds whole orders.
void SessionManager::FillProgressChest(int boards)
{
    auto model = _chest ? _chest->GetCurrentModel() : nullptr;
    if (!model)
        return;
    int points = _chest->Points();
    int target = std::clamp(points / boards + 1, 0, model->Capacity / boards) * boards;
    for (; points < target; ++points)
        _chest->AddProgress();
}

void SessionManager::OnGameFinished(bool isWin)
{
    using enum SessionResult;
    _onGameFinishedResult(!isWin ? FailLevel : _isLastSubLevel ? WinLevel : WinSubLevel);
    _levels->TryStartPrepareLevels();
}

} // namespace Corvanne::Pimbrel
