#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Scripts/Tutorial/ITutorialManager.hpp"
#include "Scripts/Tutorial/TutorialType.hpp"

#include <memory>
#include <stop_token>

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class InputManager;
class NonActiveTip;
class PimbrelGameplayHudPanel;
class PimbrelSessionConfig;
class ScreenWatch;
class SessionController;

// A tip on the screen.
struct TutorialScenario {
    virtual ~TutorialScenario() = default;
};

// Helps in the middle of a board. When no move is left, the player has a while to use a booster; then the board is
// lost. An idle player is reminded of the boosters.
class TipsTutorialManager final : public Object, public ITutorialManager {
public:
    // Null when a tip of that kind is on the screen already, or none fits.
    std::shared_ptr<TutorialScenario> ShowTip(TutorialType type);

    void Initialize() override {}
    void Dispose() override;

private:
    struct FailTip;
    std::shared_ptr<TutorialScenario> ShowNonActiveTip();
    Task<> LoseUnlessHelped(std::shared_ptr<FailTip> tip);
    bool IsPlayerBusy() const;

    std::shared_ptr<FailTip> _failTip;
    std::shared_ptr<NonActiveTip> _nonActiveTip;
    Need<SessionController> _session{this};
    Need<InputManager> _input{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<ScreenWatch> _screen{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>*> _hud{this};
};

} // namespace Corvanne::Pimbrel
