/*
 * Writes three translated texts into the popup and ties each of its two buttons to one result.
 */
#include "Core/UI/SystemPanels/SupportPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SupportPopup);

void SupportPopup::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("TitleKey", &SupportPopup::_titleKey);
    table.Member("SupportButtonKey", &SupportPopup::_supportButtonKey);
    table.Member("CancelButtonKey", &SupportPopup::_cancelButtonKey);
    table.Member("Title", &SupportPopup::_title).Required();
    table.Member("SupportButtonLabel", &SupportPopup::_supportButtonLabel).Required();
    table.Member("CancelButtonLabel", &SupportPopup::_cancelButtonLabel).Required();
    // Both buttons are required, because Initialize subscribes to them without a check.
    table.Member("CancelButton", &SupportPopup::_cancelButton).Required();
    table.Member("SupportButton", &SupportPopup::_supportButton).Required();
}

void SupportPopup::Initialize()
{
    PopupWith::Initialize();
    // The translation replaces the template's text without asking first whether there is one for
    // the key.
    _title->Text = _localizer->Translate(_titleKey);
    _supportButtonLabel->Text = _localizer->Translate(_supportButtonKey);
    _cancelButtonLabel->Text = _localizer->Translate(_cancelButtonKey);
    // Each click hides the popup and gives its result in one step, and the disposers hold the
    // subscriptions.
    _disposers += _supportButton->Clicked().Subscribe([this] { HideWithResult(Result::NeedSupport); });
    _disposers += _cancelButton->Clicked().Subscribe([this] { HideWithResult(Result::Closed); });
}

} // namespace Corvanne::Core
