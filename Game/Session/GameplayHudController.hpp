#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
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
class ScreenWatch;
class TipsTutorialManager;
class TutorialTip;

// Leads the HUD through a board: clears it away for a won one, and points at a booster when the player does nothing for
// a while.
class GameplayHudController final : public Object, public IInitializable, public ITickable, public IDisposable {
public:
    const Subject<>& OnRestartButtonClick() const { return _onRestartButtonClick; }

    void Initialize() override;
    void Tick() override;
    void Dispose() override;

    void SetWinInvisibleObjectsState(bool isVisible);

private:
    Subject<> _onRestartButtonClick;

    void OnGameChange(const Gameplay::StepPtr& step);
    // Takes the tip away; the player has to be idle anew for the next one.
    void CancelNonActiveTip();

    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<TipsTutorialManager> _tips{this};
    Need<ScreenWatch> _screen{this};
    Need<Gameplay::MergesGame> _game{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<CellInputOperationController> _operations{this};
    Need<MovingManager> _movingManager{this};
    Need<BoardSettings> _boardSettings{this};

    bool _isShowNonActiveTip = false; // the tip may come
    bool _isHeld = false;             // time stands still for it
    double _idleSeconds = 0;
    TutorialTip* _nonActiveTip = nullptr;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
