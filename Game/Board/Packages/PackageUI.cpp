/*
 * Registers the parts of a package on a screen; the animator is required, the shadow optional.
 */
#include "Game/Board/Packages/PackageUI.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PackageUI);

void PackageUI::Describe(MemberTable& table)
{
    table.Member("Animator", &PackageUI::_animator).Required();
    table.Member("Shadow", &PackageUI::Shadow);
}

} // namespace Corvanne::Pimbrel
