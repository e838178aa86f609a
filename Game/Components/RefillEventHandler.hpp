#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

class AnimationEventHelper;

// Lets something happen whenever a reward arrives at the node's counter.
class RefillEventHandler final : public Component {
public:
    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<AnimationEventHelper> _onFinished;
};

} // namespace Corvanne::Pimbrel
