/*
 * Registers the bag's parts and fits its effects to the camera.
 */
#include "Game/Board/Packages/BagObject.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BagObject);

void BagObject::Describe(MemberTable& table)
{
    table.Member("BagAnimator", &BagObject::_bagAnimator).Required();
    table.Member("Effects", &BagObject::_effects);
}

void BagObject::Initialize(float cameraControllerScaleModifier)
{
    // This multiplies the present scale, so calls add up: two with 2 make an effect four times as
    // large.
    for (auto& effect : _effects)
        effect->SetLocalScale(effect->LocalScale() * cameraControllerScaleModifier);
}

} // namespace Corvanne::Pimbrel
