#pragma once

#include "Scripts/Session/SessionToken.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

namespace Corvanne::Core {
class ModuleLifetime;
}

namespace Corvanne::Pimbrel {

class HotSessionPause;
class MergesBoard;
class MovesController;
class PimbrelEventService;
class PimbrelProgressService;
class PoolManager;
class SessionManager;
class UndoHistory;

// Plays the boards of an order one after the other. A board that was left in the middle goes on where it was.
class GameplayPimbrelMechanicPanel final : public GameplayMechanicPanelBase {
public:
    // The restart button of the HUD was confirmed.
    void RestartLevel() { Detach(RestartLevelAsync()); }

    // End the level at once, for controls of a scene.
    void OnSuccess();
    void OnFail();

    static void Describe(MemberTable& table);

protected:
    void DeInitialize() override;
    Task<> InitMechanic() override;

private:
    Task<> StartSubLevel(bool isFirstEntry);
    void GameFinished(SessionResult result);
    Task<> OnWinSubLevel();
    Task<> RestartLevelAsync();
    void UpdatePaginator(bool isComplete);

    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelEventService> _events{this};
    Need<UndoHistory> _history{this};
    Need<SessionManager> _session{this};
    Need<PoolManager> _pools{this};
    Need<MergesBoard> _board{this};
    Need<MovesController> _moves{this};
    Need<Core::ModuleLifetime> _lifetime{this};

    int _currentSubLevel = 1; // from 1
    int _levelsCount = 0;
    Subscription _gameFinished;
    std::shared_ptr<HotSessionPause> _hotSessionPause;
};

} // namespace Corvanne::Pimbrel
