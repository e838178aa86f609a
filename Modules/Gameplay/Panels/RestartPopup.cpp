/*
 * Connects a required restart button to OnRestart at each opening, once the base class has set
 * itself up.
 */
#include "Modules/Gameplay/Panels/RestartPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(RestartPopup);

void RestartPopup::Describe(MemberTable& table)
{
    GameplayResultPopupBase::Describe(table);
    table.Member("RestartButton", &RestartPopup::_restartButton).Required();
}

void RestartPopup::Initialize()
{
    GameplayResultPopupBase::Initialize();
    Connect(_restartButton, [this] { return OnRestart(); });
}

} // namespace Corvanne::Pimbrel
