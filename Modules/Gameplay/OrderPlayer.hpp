#pragma once

#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Game/GameplayToken.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Session/SessionToken.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Core {
class AudioService;
class Wallet;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class GameplayHudController;
class GameplayLosePopup;
class GameplayMechanicPanelBase;
class GameplayResultPopupBase;
class InputManager;
class LevelTimerController;
class MergesBoard;
class MovesController;
class MovingController;
class PimbrelGameplayHudPanel;
class PimbrelProfile;
class PimbrelProgressService;
class PoolManager;
class RestartPopup;
class ScreenWatch;
class SessionController;
class SessionManager;
class UndoHistory;

// Whoever wants the level to pause.
struct IGameplayPauseController {
    virtual void OnGameplayPause() = 0;
    virtual ~IGameplayPauseController() = default;
};

// Plays an order, from its first picture to the player's choice of what comes next: starts its boards one after the
// other, pauses, asks after a won order and after a lost board, and lets the player pay for a revive. Each mode of the
// game derives its controller from it, with what starting again costs there and which offers come when.
class OrderPlayer : public Object,
                    public IInitializable,
                    public IDisposable,
                    public Core::IInitializableModuleAsync,
                    public Core::IBeginable,
                    public IGameplayPauseController {
public:
    void Initialize() override;
    Task<> InitializeAsync() override;
    void Begin() override;
    void OnGameplayPause() override { Detach(Pause()); }
    void Dispose() override;

    void OnFirstTouch();             // the player does something on the present board
    void OnGameplayResult(bool won); // the player has seen the end of the order, or of a lost board
    Task<> Leave() { return Finish(ModuleResult::Menu); } // for the menu, without asking

    // Whether the player has a revive, if need be after an offer. The player is told of a video that could not begin.
    virtual Task<bool> TryGetRevive(bool isVideo);
    // For the debug menu: a revive that costs nothing, as soon as the board is at rest and nothing lies over it.
    Task<> ReviveAtRest();

protected:
    using Campaign = std::shared_ptr<Core::CampaignHandle>;

    explicit OrderPlayer(Gameplay::GameplayMode mode);

    // ---- What each mode does in its own way
    virtual Task<> LevelStarted() = 0; // after the first touch of a board
    virtual void LevelFailed() = 0;    // before the player is asked what to do
    // Whether the player may start again or leave, from the HUD, the pause or the lose popup.
    virtual Task<bool> TryLeave(ModuleResult choice, GameplaySource from) = 0;
    virtual Task<> BeforeFinish(ModuleResult result) = 0;
    // The campaigns that wait after a loss, and the reports that run them. A video here is one that begins at once,
    // without a screen of its own.
    virtual Campaign LoseCampaign() const = 0;
    virtual Task<> LoseScreenOpen(bool isVideo) = 0;
    virtual Campaign ReviveCampaign(bool isAskedFor) const = 0; // else only looked for, which nobody hears of
    virtual Task<Core::CampaignResult> LoseScreenRevive() = 0;
    virtual void OnLoseAnswered(ModuleResult choice, bool wasReviveOffered) = 0;
    virtual void Revive() = 0; // a paid one: makes the board playable again
    // Praises the player and asks what comes next.
    virtual Task<ModuleResult> OnWin();

    const Gameplay::GameplayMode Mode;
    Need<PimbrelEventService> Events{this};
    Need<PimbrelProgressService> Progress{this};
    Need<PimbrelProfile> Profile{this};
    Need<MovesController> Moves{this};
    Need<Gameplay::MergesGame> Game{this};
    Need<Core::IPanel<GameplayLosePopup>> LosePopup{this};

private:
    Task<> StartBoard(bool isFirstEntry);
    Task<> StartNextBoard();
    void OnBoardFinished(SessionResult result);
    void UpdatePaginator(bool isComplete);

    Task<> Pause();
    Task<> RestartFromHud();
    // No move and no booster may change a board that is lost or given up, however long an offer takes.
    Subscription CloseBoard();
    Task<> ShowResult(bool won);
    Task<ModuleResult> OnLose();
    Task<ModuleResult> ShowAndWaitReviveResult(bool isVideo);
    // Ends when the board is at rest and nothing lies over it; false if the module ends before.
    Task<bool> AwaitVisualizing();
    Task<> Finish(ModuleResult result);

    Need<Core::IPanel<Core::Panel>, PanelIds::GameplayBackground> _backgroundPanel{this};
    Need<Core::IPanel<GameplayMechanicPanelBase>> _mechanicPanel{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hudPanel{this};
    Need<Core::IPanel<GameplayResultPopupBase>, PanelIds::Win> _winPopup{this};
    Need<Core::IPanel<GameplayResultPopupBase>, PanelIds::Pause> _pausePopup{this};
    Need<Core::IPanel<Pimbrel::RestartPopup>> _restartPopup{this};
    Need<Core::IPanel<Core::ErrorPanel>*> _errorPanel{this};
    Need<GameplayToken> _token{this};
    Need<Core::ModuleLifetime> _lifetime{this};
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
    Need<GameplayHudController> _hud{this};
    Need<SessionManager> _session{this};
    Need<SessionController> _sessionController{this};
    Need<UndoHistory> _history{this};
    Need<PoolManager> _pools{this};
    Need<BoardSettings> _boardSettings{this};
    Need<MergesBoard> _board{this};
    Need<InputManager> _input{this};
    Need<MovingController> _movingController{this};
    Need<LevelTimerController> _timer{this};
    Need<ScreenWatch> _screen{this};
    Need<Core::Wallet> _wallet{this};
    Need<Core::AudioService> _audio{this};

    int _boardNumber = 1; // from 1
    int _boardsCount = 0;
    bool _disablePause = false; // from a board's win to the start of the next
    bool _isAsking = false;     // the pause or the restart button of the HUD is at work
    bool _isResulting = false;  // so is the end of a board
    Disposables _disposable;    // what the player can do until the end is decided
    Disposables _subscriptions; // to the end of the module
};

} // namespace Corvanne::Pimbrel
