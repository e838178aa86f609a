#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Scripts/Gameplay/Steps/MergesStep.hpp"

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
class PanelHelper;
class RefillService;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class CellInputOperationController;
class MovingManager;
class PimbrelGameplayHudPanel;
class PimbrelSessionConfig;
class TipsTutorialManager;
class NonActiveTip;

// Leads the HUD through a board: clears it away for a won one, and points at a booster when the player does nothing for
// a while.
class GameplayHudController final : public Engine::Object,
                                    public Engine::IInitializable,
                                    public Engine::ITickable,
                                    public Engine::IDisposable {
public:
    Engine::Subject<> OnRestartButtonClick;

    void Construct(Core::IPanel<PimbrelGameplayHudPanel>& hud, TipsTutorialManager& tips, Core::PanelHelper& panels,
                   Core::RefillService& refill, Gameplay::MergesGame& game, PimbrelSessionConfig& config,
                   CellInputOperationController& operations, MovingManager& movingManager,
                   BoardSettings& boardSettings);
    void Initialize() override;
    void Tick() override;
    void Dispose() override;

    void SetWinInvisibleObjectsState(bool isVisible);

private:
    void OnGameChange(const Gameplay::StepPtr& step);
    // Takes the tip away; the player has to be idle anew for the next one.
    void CancelNonActiveTip();
    bool IsAnyBoosterActive() const;

    Core::IPanel<PimbrelGameplayHudPanel>* _hud = nullptr;
    TipsTutorialManager* _tips = nullptr;
    Core::PanelHelper* _panels = nullptr;
    Core::RefillService* _refill = nullptr;
    Gameplay::MergesGame* _game = nullptr;
    PimbrelSessionConfig* _config = nullptr;
    CellInputOperationController* _operations = nullptr;
    MovingManager* _movingManager = nullptr;
    BoardSettings* _boardSettings = nullptr;

    bool _isShowNonActiveTip = false; // the tip may come
    bool _isHeld = false;             // time stands still for it
    double _idleSeconds = 0;
    std::shared_ptr<NonActiveTip> _nonActiveTip;
    Engine::Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
