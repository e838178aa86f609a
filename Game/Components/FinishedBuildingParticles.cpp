/*
 * Runs one tween from the start that scales the radius of a particle system down along a curve.
 */
#include "Game/Components/FinishedBuildingParticles.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/ParticleSystem.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(FinishedBuildingParticles);

void FinishedBuildingParticles::Describe(MemberTable& table)
{
    table.Member("ParticleSystem", &FinishedBuildingParticles::_particleSystem).Required();
    table.Member("RadiusCurve", &FinishedBuildingParticles::_radiusCurve);
    table.Member("Duration", &FinishedBuildingParticles::_duration);
}

void FinishedBuildingParticles::Started()
{
    auto& particles = *_particleSystem;
    // The radius at the start is captured, so every value counts from it and not from one already
    // reduced: with 10 and a curve value of 0.3 the radius is 7.
    Tweens::Value(0, 1, _duration, [&particles, curve = _radiusCurve, radius = particles.Radius](float value) {
        particles.Radius = radius * (1 - curve.Evaluate(value));
    }).Owner(particles);
}

} // namespace Corvanne::Pimbrel
