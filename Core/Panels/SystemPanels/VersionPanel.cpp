/*
 * Registers the version label's component and its required debug button.
 */
#include "Core/Panels/SystemPanels/VersionPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(VersionPanel);

void VersionPanel::Describe(MemberTable& table) { table.Member("OpenDebug", &VersionPanel::_openDebug).Required(); }

} // namespace Corvanne::Core
