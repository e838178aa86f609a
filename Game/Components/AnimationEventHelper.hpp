#pragma once

#include "Engine/Motion/AnimatedMember.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// Lets one event of a clip do several things, which the template lists as "Card/Stars:ParticleSystem.Play".
class AnimationEventHelper final : public Component {
public:
    void SendEvent();

    void Created() override;
    static void Describe(MemberTable& table);

private:
    std::vector<std::string> _event;
    std::vector<AnimatedMethod> _methods;
};

} // namespace Corvanne::Pimbrel
