/*
 * Registers the popup as a scene component that adds no members to Popup's.
 */
#include "Modules/Gameplay/Panels/PimbrelPauseHotSessionPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelPauseHotSessionPopup);

void PimbrelPauseHotSessionPopup::Describe(MemberTable& table) { Popup::Describe(table); }

} // namespace Corvanne::Pimbrel
