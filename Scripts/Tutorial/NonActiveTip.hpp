#pragma once

#include "Engine/Object.hpp"
#include "Engine/Scene/SceneObject.hpp"
#include "Scripts/Tutorial/TipsTutorialManager.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

class BoosterButton;

// Reminds an idle player of the boosters: their buttons bounce twice, and again after a while, until it is cancelled.
class NonActiveTip final : public Object, public TutorialScenario {
public:
    // The pause between two pairs of bounces ends and waits with all tweens of this id.
    static constexpr char TimerId[] = "NonActiveTip";

    NonActiveTip(std::vector<Handle<BoosterButton>> buttons, int pause) : _buttons(std::move(buttons)), _pause(pause) {}
    void Apply();
    void CancelBouncing() { _end.request_stop(); }
    bool IsCancelled() const { return _end.stop_requested(); }

private:
    Task<> Bounce();

    std::vector<Handle<BoosterButton>> _buttons;
    int _pause;
    std::stop_source _end;
};

} // namespace Corvanne::Pimbrel
