/*
 * Scales the emitting shape in proportion to a rectangle, each axis for itself. It runs on
 * creation; after a later change of size it has to be called again.
 */
#include "Game/Components/ParticleSystemShapeModifier.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ParticleSystemShapeModifier);

void ParticleSystemShapeModifier::Describe(MemberTable& table)
{
    table.Member("ParticleSystem", &ParticleSystemShapeModifier::_particleSystem).Required();
    table.Member("RectTransform", &ParticleSystemShapeModifier::_rectTransform).Required();
    table.Member("RefParticleShapeScale", &ParticleSystemShapeModifier::_refParticleShapeScale);
    table.Member("RefRectTransformSize", &ParticleSystemShapeModifier::_refRectTransformSize);
}

void ParticleSystemShapeModifier::ResizeParticleSystemShape()
{
    auto size = _rectTransform->LocalRect().Size();
    // With shape 1 by 1 for 100 by 100, a rectangle of 300 by 150 gives 3 by 1.5. Neither side of
    // the reference size may be 0.
    _particleSystem->ShapeScale = {_refParticleShapeScale.x * size.x / _refRectTransformSize.x,
                                   _refParticleShapeScale.y * size.y / _refRectTransformSize.y};
}

} // namespace Corvanne::Pimbrel
