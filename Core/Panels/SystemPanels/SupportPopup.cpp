/*
 * Turns the two buttons into the popup's result: support gives NeedSupport and cancel gives
 * Closed. Both buttons are required, so the subscriptions use them without a check.
 */
#include "Core/Panels/SystemPanels/SupportPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SupportPopup);

void SupportPopup::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("CancelButton", &SupportPopup::_cancelButton).Required();
    table.Member("SupportButton", &SupportPopup::_supportButton).Required();
}

void SupportPopup::Initialize()
{
    PopupWith::Initialize();
    _disposers += _supportButton->Clicked().Subscribe([this] { HideWithResult(Result::NeedSupport); });
    _disposers += _cancelButton->Clicked().Subscribe([this] { HideWithResult(Result::Closed); });
}

} // namespace Corvanne::Core
