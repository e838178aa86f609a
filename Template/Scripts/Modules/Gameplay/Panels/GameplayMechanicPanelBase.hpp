#pragma once

#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Scripts/Session/LevelTimerController.hpp"
#include "Scripts/Session/Moving/Managers/MovingManager.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"

#include <functional>

namespace Corvanne::Pimbrel {

// How a level ended for the player.
enum class GameplayResult { Win, Lose };

// By these a level reports to the controller of its module.
struct GameplayCallbacks {
    std::function<void(GameplayResult)> OnResult;
    std::function<void()> OnPause, OnRestart;
    std::function<void()> OnStarted; // the player touched a board for the first time
};

// Plays the level of a gameplay module: brings up the HUD, and hears when the player first does something on a board.
class GameplayMechanicPanelBase : public Core::Panel {
public:
    // Ends when the first board can be played.
    Task<> Init(GameplayCallbacks callbacks);
    // The player may go on with a board that was lost.
    void OnRevive();

protected:
    virtual Task<> InitMechanic() = 0;
    virtual void OnStartLevelCompleted();
    void SubscribeLevelStarted();
    void UnSubscribeLevelStarted() { _levelStart.Clear(); }

    GameplayCallbacks Callbacks;
    Need<Core::IPanel<PimbrelGameplayHudPanel>> GameplayHudPanel{this};
    Need<BoardSettings> BoardSettings{this};
    Need<LevelTimerController> Timer{this};

private:
    Need<MovingManager> _movingManager{this};
    Disposables _levelStart;
};

} // namespace Corvanne::Pimbrel
