#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne {
class ParticleSystem;
}

namespace Corvanne::Pimbrel {

// Shrinks the area where particles come from, as soon as it comes alive.
class FinishedBuildingParticles final : public Component {
public:
    void Started() override;
    static void Describe(MemberTable& table);

private:
    Handle<ParticleSystem> _particleSystem;
    Curve _radiusCurve; // the share of the radius that is gone
    float _duration = 1;
};

} // namespace Corvanne::Pimbrel
