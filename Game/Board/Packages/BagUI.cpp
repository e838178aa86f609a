/*
 * Registers the bag's animator as a part that the template must supply.
 */
#include "Game/Board/Packages/BagUI.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BagUI);

void BagUI::Describe(MemberTable& table) { table.Member("Animator", &BagUI::_animator).Required(); }

} // namespace Corvanne::Pimbrel
