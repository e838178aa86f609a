/*
 * Turns calls and clip events into animator parameters, a shake, sounds and haptics for a plain
 * box. Closing takes two steps: AnimateClose starts the clip, and the clip calls
 * OnEndCloseAnimationEvent for the sound and the positive haptic.
 */
#include "Game/Board/Boxes/PimbrelBoxAnimator.hpp"

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelBoxAnimator);

void PimbrelBoxAnimator::Describe(MemberTable& table)
{
    table.Member("Box", &PimbrelBoxAnimator::_box).Required();
    table.Member("Animator", &PimbrelBoxAnimator::_animator).Required();
    table.Member("WrongAnimCurve", &PimbrelBoxAnimator::_wrongAnimCurve);
    table.Member("HapticNegative", &PimbrelBoxAnimator::_hapticNegative);
    table.Member("HapticPositive", &PimbrelBoxAnimator::_hapticPositive);
    table.Member("OnCloseAudioInvoker", &PimbrelBoxAnimator::_onCloseAudioInvoker).Required();
    // Methods are bound by these names, so whatever calls them by name depends on the spelling.
    table.Method("AnimateClose", &PimbrelBoxAnimator::AnimateClose);
    table.Method("AnimateOut", &PimbrelBoxAnimator::AnimateOut);
    table.Method("AnimateWrong", &PimbrelBoxAnimator::AnimateWrong);
    table.Method("InitClose", &PimbrelBoxAnimator::InitClose);
    table.Method("OnEndCloseAnimationEvent", &PimbrelBoxAnimator::OnEndCloseAnimationEvent);
}

// The shaker keeps its own copy of the curve; a later change to the member wouldn't reach it.
void PimbrelBoxAnimator::Construct() { _boxShaker.ChangeEase(_wrongAnimCurve); }

void PimbrelBoxAnimator::Enabled()
{
    // The flag is never cleared, so the parameter is set again at each enabling.
    if (_startsClosed)
        _animator->SetBool("InitClose", true);
}

void PimbrelBoxAnimator::AnimateClose() { _animator->SetBool("Close", true); }
void PimbrelBoxAnimator::AnimateOut() { _animator->SetTrigger("Out"); }

void PimbrelBoxAnimator::AnimateWrong()
{
    // With a height of 4 the pivot lies 2 below the node's origin. The range 0 to 1 leaves the
    // curve's values unscaled, so they are the degrees.
    _boxShaker.Shake(GetNode(), -0.5f * _box->LocalBounds().height, 0, 1, 1);
    _service->PerformHaptic(_hapticNegative);
}

void PimbrelBoxAnimator::OnEndCloseAnimationEvent()
{
    _onCloseAudioInvoker->InvokeAudio();
    _service->PerformHaptic(_hapticPositive);
}

} // namespace Corvanne::Pimbrel
