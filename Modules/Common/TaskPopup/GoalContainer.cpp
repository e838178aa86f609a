/*
 * Binds the label and picture of a goal, both required because Setup writes to them directly.
 */
#include "Modules/Common/TaskPopup/GoalContainer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GoalContainer);

void GoalContainer::Describe(MemberTable& table)
{
    table.Member("CountText", &GoalContainer::_countText).Required();
    table.Member("IconImage", &GoalContainer::_iconImage).Required();
}

} // namespace Corvanne::Pimbrel
