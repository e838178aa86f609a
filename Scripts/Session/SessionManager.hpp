#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Scripts/Gameplay/Levels/LevelData.hpp"
#include "Scripts/Session/SessionToken.hpp"
#include "Scripts/Tutorials/ITutorialManager.hpp"

namespace Corvanne::Core {
class CommonProfile;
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
class SessionProfile;

// Plays the boards of an order: starts each, books a win at once, and reports the result when the player has seen it.
// Initialize, then a session for every board with a Reset between them, then Dispose.
class SessionManager final : public Engine::Object {
public:
    Engine::Subject<> OnStartSession;
    Engine::Subject<SessionResult> OnGameFinishedResult;

    void Construct(Gameplay::MergesGame& game, MergesBoard& board, SessionController& controller,
                   SessionProfile& profile, PimbrelProgressService& progress, MovesController& moves,
                   PimbrelEventService& events, SessionInfo& sessionInfo, Engine::All<ITutorialManager> tutorials,
                   Core::CommonProfile& common, ProgressConfig& progressConfig, Core::ProgressChestProcessor* chest,
                   PimbrelLevelsService& levels);
    void Initialize();
    void Dispose();

    // Goes on with the saved board of this mode, if there is one.
    void StartSession(std::shared_ptr<const Gameplay::LevelData> level, bool isFirstEntry);
    Engine::Task<> Reset();

    bool IsLastSubLevel() const { return _isLastSubLevel; }
    int CurrentSubLevel() const { return _currentSubLevel; } // from 1

    // The debug menu forces a win with both of these.
    void OnGameCompleted();
    void OnGameFinished(bool isWin);

private:
    void FillProgressChest(int boards);

    Gameplay::MergesGame* _game = nullptr;
    MergesBoard* _board = nullptr;
    SessionController* _controller = nullptr;
    SessionProfile* _profile = nullptr;
    PimbrelProgressService* _progress = nullptr;
    MovesController* _moves = nullptr;
    PimbrelEventService* _events = nullptr;
    SessionInfo* _sessionInfo = nullptr;
    Engine::All<ITutorialManager> _tutorials;
    Core::CommonProfile* _common = nullptr;
    ProgressConfig* _progressConfig = nullptr;
    Core::ProgressChestProcessor* _chest = nullptr;
    PimbrelLevelsService* _levels = nullptr;

    bool _isOrderCompleted = false;
    bool _isLastSubLevel = false;
    int _currentSubLevel = 1;
    Engine::Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
