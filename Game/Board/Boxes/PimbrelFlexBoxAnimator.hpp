#pragma once

#include "Core/Base/Device/VibrationService.hpp"
#include "Engine/Flows/Task.hpp"
#include "Game/Board/Boxes/BoxShaker.hpp"

namespace Corvanne {
class Animator;
class SpriteRenderer;
} // namespace Corvanne

namespace Corvanne::Core {
class AudioInvoker;
}

namespace Corvanne::Pimbrel {

// Gives a box that grows by bought places its feedback. The button that sells them hangs below the box and moves along.
class PimbrelFlexBoxAnimator final : public Component {
public:
    void Construct() override;

    void AnimateClose();
    void AnimateIn();
    void AnimateOut();
    // With so many places; without any there is nothing to shake.
    void AnimateWrong(int count);
    // Grows to so many places, three at most. At the fourth only the ghost of a further one goes.
    Task<> AnimateGrowUp(int count, bool fromInit);
    Task<> SetInitCount(int count) { return AnimateGrowUp(count, true); }
    void OnEndCloseAnimationEvent(); // called by the clip

    static void Describe(MemberTable& table);

private:
    void ShowGrownParts(Sequence& growth, bool keepsGhost);

    Handle<SpriteRenderer> _boxSpriteRenderer;
    Handle<Node> _morePlacesBooster;
    Handle<Node> _ghostBox, _boxSides, _boosterWorldBox, _boosterCanvasBox, _plateFrame;
    Handle<Animator> _animator;
    Vector2 _basicBoxSize, _basicMorePlacesSize, _basicMorePlacesPosition; // before any growth
    float _sizeDifference = 0;                                             // height of one place
    float _moreButtonPadding = 0;
    Curve _wrongAnimCurve;
    Core::HapticType _hapticNegative = Core::HapticType::LightImpact, _hapticPositive = Core::HapticType::LightImpact;
    Handle<Core::AudioInvoker> _onCloseAudioInvoker;
    BoxShaker _boxShaker;
    Need<Core::VibrationService> _service{this};
    Sequence _growUpsSequence;
    bool _wasGrowUpToSecondState = false;
};

} // namespace Corvanne::Pimbrel
