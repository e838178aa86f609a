/*
 * Registers Popup as a scene component and adds Ok to the members described by PopupBase.
 */
#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(Popup);

void Popup::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Method("Ok", &Popup::Ok);
}

} // namespace Corvanne::Core
