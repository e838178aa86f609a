/*
 * Sends a change of state both to those who follow State and to the animator, and offers the steps
 * by name to clips and templates.
 */
#include "Game/Board/Packages/PackageAnimator.hpp"

#include "Engine/Motion/Animator.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PackageAnimator);

void PackageAnimator::Describe(MemberTable& table)
{
    table.Member("Animator", &PackageAnimator::_animator).Required();
    table.Method("AnimateOpened", &PackageAnimator::AnimateOpened);
    table.Method("AnimatePlaced", &PackageAnimator::AnimatePlaced);
    table.Method("AnimateClosing", &PackageAnimator::AnimateClosing);
    table.Method("AnimateClosed", &PackageAnimator::AnimateClosed);
    table.Method("AnimateMoveInBag", &PackageAnimator::AnimateMoveInBag);
    table.Method("OnEndCloseAnimationEvent", &PackageAnimator::OnEndCloseAnimationEvent);
    table.Method("OnEndMovingInBagAnimationEvent", &PackageAnimator::OnEndMovingInBagAnimationEvent);
}

void PackageAnimator::AnimatePlaced()
{
    // A second placing in a row would leave the animator's number unchanged, so the clip is played
    // directly; followers of State hear nothing of it.
    if (State.Value() == PackageState::Placed)
        _animator->Play("Placed_Packet");
    else
        SetAnimationState(PackageState::Placed);
}

void PackageAnimator::SetAnimationState(PackageState state)
{
    State.SetAndNotify(state);
    // The number is the place in the enum, Opened 0, Placed 1, Closing 2, so its order must match
    // the animator's transitions.
    _animator->SetInteger("State", static_cast<int>(state));
}

} // namespace Corvanne::Pimbrel
