/*
 * Sets up a board effect; one spawned under an inactive parent switches itself off, so it won't
 * appear later with that parent.
 */
#include "Game/Board/CellEffect.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CellEffect);

void CellEffect::Initialize(CellEffectType type)
{
    _type = type;
    _startPosition = GetNode().WorldPosition();
    if (!GetNode().IsActiveInHierarchy())
        GetNode().SetActive(false);
}

} // namespace Corvanne::Pimbrel
