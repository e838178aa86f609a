#pragma once

#include "Engine/Observables/Property.hpp"
#include "Engine/Scene/Node.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne {
class Animator;
}

namespace Corvanne::Pimbrel {

// Leads a package on a screen through its states. Clips and templates call it; whoever shows the package follows State.
class PackageAnimator final : public Component {
public:
    enum class PackageState { Opened, Placed, Closing, Closed, MovingInBag, InBag }; // the animator's "State"

    Property<PackageState> State;

    void AnimateOpened() { SetAnimationState(PackageState::Opened); }
    void AnimatePlaced(); // again from its start if something was placed just before
    void AnimateClosing() { SetAnimationState(PackageState::Closing); }
    void AnimateClosed() { SetAnimationState(PackageState::Closed); }
    void AnimateMoveInBag() { SetAnimationState(PackageState::MovingInBag); }

    // Called by the clips.
    void OnEndCloseAnimationEvent() { SetAnimationState(PackageState::Closed); }
    void OnEndMovingInBagAnimationEvent() { State = PackageState::InBag; }

    static void Describe(MemberTable& table);

private:
    void SetAnimationState(PackageState state);

    Handle<Animator> _animator;
};

} // namespace Corvanne::Pimbrel
