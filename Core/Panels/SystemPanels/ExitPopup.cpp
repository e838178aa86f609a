/*
 * Turns a tap on either button into the popup's result: cancel gives Close and quit gives Ok. The
 * subscriptions are added after the base class has initialized itself.
 */
#include "Core/Panels/SystemPanels/ExitPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ExitPopup);

void ExitPopup::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("CancelButton", &ExitPopup::_cancelButton).Required();
    table.Member("QuitButton", &ExitPopup::_quitButton).Required();
}

void ExitPopup::Initialize()
{
    Popup::Initialize();
    _disposers += _cancelButton->Clicked().Subscribe([this] { HideWithResult(Result::Close); });
    _disposers += _quitButton->Clicked().Subscribe([this] { HideWithResult(Result::Ok); });
}

} // namespace Corvanne::Core
