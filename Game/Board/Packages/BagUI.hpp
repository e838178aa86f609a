#pragma once

#include "Game/Board/Packages/BagAnimator.hpp"

namespace Corvanne::Pimbrel {

// Lets a screen's template refer to the animator of the bag that it shows.
class BagUI final : public Component {
public:
    static void Describe(MemberTable& table);

private:
    Handle<BagAnimator> _animator;
};

} // namespace Corvanne::Pimbrel
