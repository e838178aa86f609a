/*
 * Registers the component with the scene and ties its list of nodes to the member name
 * DisabledDrag.
 */
#include "Core/App/TabBar/NavigatorInputDisabledDrags.hpp"

#include "Engine/Scene/References.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(NavigatorInputDisabledDrags);

void NavigatorInputDisabledDrags::Describe(MemberTable& table)
{
    table.Member("DisabledDrag", &NavigatorInputDisabledDrags::_disabledDrag);
}

} // namespace Corvanne::Core
