/*
 * Walks from the node up to the root and answers false at the first Raycaster that is disabled.
 */
#include "Engine/Input/Raycaster.hpp"

namespace Corvanne {

SCENE_COMPONENT(Raycaster);

bool Raycaster::Reaches(const Node& node)
{
    for (auto above = &node; above; above = above->Parent())
        if (auto raycaster = above->Get<Raycaster>(); raycaster && !raycaster->IsEnabled())
            return false;
    return true;
}

} // namespace Corvanne
