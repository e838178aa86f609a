/*
 * Cancels the summed local rotations of all the nodes above its own, so that the node itself stays
 * upright.
 */
#include "Core/Offers/SpinOffers/StaysUpright.hpp"

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(StaysUpright);

void StaysUpright::LateUpdate()
{
    float turn = 0;
    for (auto above = GetNode().Parent(); above; above = above->Parent())
        turn += above->LocalRotation();
    GetNode().SetLocalRotation(-turn);
}

} // namespace Corvanne::Core
