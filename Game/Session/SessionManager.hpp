#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Game/Session/SessionToken.hpp"
#include "Game/Tutorial/ITutorialManager.hpp"
#include "Rules/Levels/LevelData.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class ProfileService;
class ProgressChestProcessor;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class MergesBoard;
class MovesController;
class PimbrelEventService;
class PimbrelLevelsService;
class PimbrelProgressService;
class ProgressConfig;
class SessionController;
class SessionInfo;
class UndoHistory;
class UnlockItemsController;

// Plays the boards of an order: starts each, books a win at once, and reports the result when the player has seen it.
// Initialize, then a session for every board with a Reset between them, then Dispose.
class SessionManager final : public Object {
public:
    const Subject<>& OnStartSession() const { return _onStartSession; }
    const Subject<SessionResult>& OnGameFinishedResult() const { return _onGameFinishedResult; }

    void Initialize();
    void Dispose();

    // Goes on with the saved board of this mode, if there is one.
    void StartSession(std::shared_ptr<const Gameplay::LevelData> level, bool isFirstEntry);
    Task<> Reset();

    bool IsLastSubLevel() const { return _isLastSubLevel; }
    int CurrentSubLevel() const { return _currentSubLevel; } // from 1

    // The debug menu forces a win with both of these.
    void OnGameCompleted();
    void OnGameFinished(bool isWin);

private:
    Subject<> _onStartSession;
    Subject<SessionResult> _onGameFinishedResult;

    void BookWin();
    void FillProgressChest(int boards);

    Need<Gameplay::MergesGame> _game{this};
    Need<MergesBoard> _board{this};
    Need<SessionController> _controller{this};
    Need<UndoHistory> _history{this};
    Need<UnlockItemsController> _items{this};
    Need<PimbrelProgressService> _progress{this};
    Need<MovesController> _moves{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<All<ITutorialManager>> _tutorials{this};
    Need<Core::ProfileService> _profileService{this};
    Need<ProgressConfig> _progressConfig{this};
    Need<Core::ProgressChestProcessor*> _chest{this};
    Need<PimbrelLevelsService> _levels{this};

    bool _isLastSubLevel = false;
    int _currentSubLevel = 1;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
