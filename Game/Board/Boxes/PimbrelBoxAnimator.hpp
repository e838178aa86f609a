#pragma once

#include "Core/Base/Device/VibrationService.hpp"
#include "Game/Board/Boxes/BoxShaker.hpp"

namespace Corvanne {
class Animator;
class SpriteRenderer;
} // namespace Corvanne

namespace Corvanne::Core {
class AudioInvoker;
}

namespace Corvanne::Pimbrel {

// Gives a plain box on a screen its feedback: it closes, leaves, and shakes at a wrong move.
class PimbrelBoxAnimator final : public Component {
public:
    void Construct() override;

    void AnimateClose();
    void AnimateOut();
    void AnimateWrong();
    // Shows the box closed from its next appearance on.
    void InitClose() { _startsClosed = true; }
    void OnEndCloseAnimationEvent(); // called by the clip

    void Enabled() override;
    static void Describe(MemberTable& table);

private:
    Handle<SpriteRenderer> _box;
    Handle<Animator> _animator;
    Curve _wrongAnimCurve;
    Core::HapticType _hapticNegative = Core::HapticType::LightImpact, _hapticPositive = Core::HapticType::LightImpact;
    Handle<Core::AudioInvoker> _onCloseAudioInvoker;
    BoxShaker _boxShaker;
    Need<Core::VibrationService> _service{this};
    bool _startsClosed = false;
};

} // namespace Corvanne::Pimbrel
