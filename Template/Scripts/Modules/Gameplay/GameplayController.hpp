#pragma once

#include "Core/App/Modules/ModuleRoles.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Scripts/App/GameplayToken.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayLoseProgressPopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Template/Scripts/Modules/PanelIds.hpp"

namespace Corvanne::Core {
class AnalyticsService;
class AudioService;
class ErrorPanel;
class PanelHelper;
class Wallet;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class GameplayHudController;
class GameplayLosePopup;
class GameplayResultPopupBase;
class MergesBoard;
class MovesController;
class MovingController;
class PimbrelEventService;
class PimbrelProfile;
class PimbrelProgressService;
class PimbrelSessionConfig;
class PurchaseMadeHandler;
class RestartPopup;
class SessionController;
class SessionManager;

// Whoever wants the level to pause.
struct IGameplayPauseController {
    virtual void OnGameplayPause() = 0;
    virtual ~IGameplayPauseController() = default;
};

// Leads the gameplay module from its first picture to the player's choice of what comes next: it pauses, asks after a
// won order and after a lost board, and lets the player pay for a revive.
class GameplayController final : public Object,
                                 public IInitializable,
                                 public IDisposable,
                                 public Core::IInitializableModuleAsync,
                                 public Core::IBeginable,
                                 public IGameplayPauseController {
public:
    using Reason = GameplayLoseProgressPopup::Reason;

    void Initialize() override;
    Task<> InitializeAsync() override;
    void Begin() override;
    void OnGameplayPause() override { Detach(Pause()); }
    void Dispose() override;

    // Whether the player may start again or leave. Where that costs the order's progress, the player is asked.
    Task<bool> TryApplyRestart(Reason reason);
    // Whether the player has a revive, if need be after an offer. A video that begins without a screen of its own can't
    // tell the player that there is no internet, so that is done here.
    Task<bool> TryGetRevive(bool isRewardedCampaignWithNoUI);

private:
    Task<> Pause();
    Task<> RestartFromHud();
    Task<bool> TryApplyFullRestart(Reason reason);
    void ApplyRestart();

    Task<> OnGameplayResult(GameplayResult result);
    Task<ModuleResult> OnWin();
    Task<ModuleResult> OnLose();
    Task<ModuleResult> ShowAndWaitRestartResult(bool isRewardedCampaignWithNoUI);
    Task<ModuleResult> ShowAndWaitReviveResult(bool isRewardedCampaignWithNoUI);
    void Revive();
    // Ends when the board is at rest and nothing lies over it; false if the module ends before.
    Task<bool> AwaitVisualizing();
    Task<> Finish(ModuleResult result);

    Need<Core::IPanel<Core::Panel>, PanelIds::GameplayBackground> _backgroundPanel{this};
    Need<Core::IPanel<GameplayMechanicPanelBase>> _mechanicPanel{this};
    Need<Core::IPanel<GameplayResultPopupBase>, PanelIds::Win> _winPopup{this};
    Need<Core::IPanel<GameplayLosePopup>> _losePopup{this};
    Need<Core::IPanel<GameplayResultPopupBase>, PanelIds::Pause> _pausePopup{this};
    Need<Core::IPanel<GameplayLoseProgressPopup>> _loseProgressPopup{this};
    Need<Core::IPanel<Pimbrel::RestartPopup>> _restartPopup{this};
    Need<GameplayToken> _token{this};
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
    Need<SessionManager> _session{this};
    Need<SessionController> _sessionController{this};
    Need<MovesController> _moves{this};
    Need<GameplayHudController> _hud{this};
    Need<Gameplay::MergesGame> _game{this};
    Need<MergesBoard> _board{this};
    Need<MovingController> _movingController{this};
    Need<Core::PanelHelper> _panels{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelProfile> _profile{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<PimbrelEventService> _events{this};
    Need<PurchaseMadeHandler> _purchases{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::Wallet> _wallet{this};
    Need<Core::RefillService> _refill{this};
    Need<Core::AudioService> _audio{this};
    Need<Core::ModuleLifetime> _lifetime{this};
    Need<Core::AnalyticsService> _analytics{this};
    Need<Core::IPanel<Core::ErrorPanel>*> _errorPanel{this};

    Handle<GameplayMechanicPanelBase> _gameplayMechanic;
    bool _disablePause = false; // from a board's win to the start of the next
    bool _restartByLose = false;
    bool _isAsking = false;     // the pause or the restart button of the HUD is at work
    bool _isResulting = false;  // so is the end of a board
    Disposables _disposable;    // what the player can do until the end is decided
    Disposables _subscriptions; // to the end of the module
};

} // namespace Corvanne::Pimbrel
