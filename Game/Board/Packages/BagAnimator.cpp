/*
 * Plays the closing sound when the clip says so and, after a delay, tells subscribers that the bag
 * is closed; a second event of the clip vibrates.
 */
#include "Game/Board/Packages/BagAnimator.hpp"

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BagAnimator);

void BagAnimator::Describe(MemberTable& table)
{
    table.Member("HapticOnClose", &BagAnimator::_hapticOnClose);
    table.Member("OnCloseAudioInvoker", &BagAnimator::_onCloseAudioInvoker).Required();
    table.Member("CloseDelay", &BagAnimator::_closeDelay);
    table.Method("OnCloseAnimationEvent", &BagAnimator::OnCloseAnimationEvent);
    table.Method("OnEndCloseAnimationEvent", &BagAnimator::OnEndCloseAnimationEvent);
}

void BagAnimator::OnCloseAnimationEvent() { Detach(Close()); }

Task<> BagAnimator::Close()
{
    _onCloseAudioInvoker->InvokeAudio();
    // If the component is destroyed during the delay, the news is never sent, so whoever waits for
    // it needs a way out of their own.
    if (co_await TryDelay(_closeDelay, DestroyToken()))
        _onBagAnimationFinished();
}

void BagAnimator::OnEndCloseAnimationEvent() { _service->PerformHaptic(_hapticOnClose); }

} // namespace Corvanne::Pimbrel
