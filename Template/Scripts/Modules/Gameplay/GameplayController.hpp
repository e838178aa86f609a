#pragma once

#include "Core/App/Modules/ModuleRoles.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/GameplayToken.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayLoseProgressPopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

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
    template <class TPanel, FixedText Id>
    using NamedPanel = Named<Core::IPanel<TPanel>, Id>;

    void Construct(NamedPanel<Core::Panel, "GameplayBackgroundPanel"> backgroundPanel,
                   Core::IPanel<GameplayMechanicPanelBase>& mechanicPanel,
                   NamedPanel<GameplayResultPopupBase, "win_popup"> winPopup,
                   Core::IPanel<GameplayLosePopup>& losePopup,
                   NamedPanel<GameplayResultPopupBase, "pause_popup"> pausePopup,
                   Core::IPanel<GameplayLoseProgressPopup>& loseProgressPopup,
                   Core::IPanel<Pimbrel::RestartPopup>& restartPopup, GameplayToken& token,
                   Core::IPlatformNavigationStack& navigationStack, SessionManager& session,
                   SessionController& sessionController, MovesController& moves, GameplayHudController& hud,
                   Gameplay::MergesGame& game, MergesBoard& board, MovingController& movingController,
                   Core::PanelHelper& panels, PimbrelProgressService& progress, PimbrelProfile& profile,
                   PimbrelSessionConfig& config, PimbrelEventService& events, PurchaseMadeHandler& purchases,
                   Core::QuellonService& quellon, Core::Wallet& wallet, Core::RefillService& refill,
                   Core::AudioService& audio, Core::ModuleLifetime& lifetime, Core::AnalyticsService& analytics,
                   Core::IPanel<Core::ErrorPanel>* errorPanel);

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

    Core::IPanel<Core::Panel>* _backgroundPanel = nullptr;
    Core::IPanel<GameplayMechanicPanelBase>* _mechanicPanel = nullptr;
    Core::IPanel<GameplayResultPopupBase>* _winPopup = nullptr;
    Core::IPanel<GameplayLosePopup>* _losePopup = nullptr;
    Core::IPanel<GameplayResultPopupBase>* _pausePopup = nullptr;
    Core::IPanel<GameplayLoseProgressPopup>* _loseProgressPopup = nullptr;
    Core::IPanel<Pimbrel::RestartPopup>* _restartPopup = nullptr;
    GameplayToken* _token = nullptr;
    Core::IPlatformNavigationStack* _navigationStack = nullptr;
    SessionManager* _session = nullptr;
    SessionController* _sessionController = nullptr;
    MovesController* _moves = nullptr;
    GameplayHudController* _hud = nullptr;
    Gameplay::MergesGame* _game = nullptr;
    MergesBoard* _board = nullptr;
    MovingController* _movingController = nullptr;
    Core::PanelHelper* _panels = nullptr;
    PimbrelProgressService* _progress = nullptr;
    PimbrelProfile* _profile = nullptr;
    PimbrelSessionConfig* _config = nullptr;
    PimbrelEventService* _events = nullptr;
    PurchaseMadeHandler* _purchases = nullptr;
    Core::QuellonService* _quellon = nullptr;
    Core::Wallet* _wallet = nullptr;
    Core::RefillService* _refill = nullptr;
    Core::AudioService* _audio = nullptr;
    Core::ModuleLifetime* _lifetime = nullptr;
    Core::AnalyticsService* _analytics = nullptr;
    Core::IPanel<Core::ErrorPanel>* _errorPanel = nullptr;

    Handle<GameplayMechanicPanelBase> _gameplayMechanic;
    bool _disablePause = false; // from a board's win to the start of the next
    bool _restartByLose = false;
    bool _isAsking = false;     // the pause or the restart button of the HUD is at work
    bool _isResulting = false;  // so is the end of a board
    Disposables _disposable;    // what the player can do until the end is decided
    Disposables _subscriptions; // to the end of the module
};

} // namespace Corvanne::Pimbrel
