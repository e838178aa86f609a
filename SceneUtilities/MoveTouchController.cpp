/*
 * Moves the referenced node to each drag event's world position in x and y and keeps the node's
 * own world z, so its depth stays.
 */
#include "SceneUtilities/MoveTouchController.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(MoveTouchController);

void MoveTouchController::Describe(MemberTable& table)
{
    table.Member("Transform", &MoveTouchController::_transform).Required();
}

void MoveTouchController::OnDrag(PointerEvent& event)
{
    if (_transform)
        _transform->SetWorldPosition({event.World().Flat(), _transform->WorldZ()});
}

} // namespace Corvanne::Utilities
