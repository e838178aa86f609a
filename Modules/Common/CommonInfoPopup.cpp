/*
 * Puts three translated texts on the two-button popup. Configure just stores the keys, and
 * Initialize turns them into text, so new keys stay unseen until Initialize runs again.
 */
#include "Modules/Common/CommonInfoPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CommonInfoPopup);

void CommonInfoPopup::Describe(MemberTable& table)
{
    using P = CommonInfoPopup;
    CommonPopup::Describe(table);
    table.Member("Title", &P::_title).Required();
    table.Member("Message", &P::_message).Required();
    table.Member("ButtonLabel", &P::_buttonLabel).Required();
    table.Member("TitleKey", &P::_titleKey);
    table.Member("MessageKey", &P::_messageKey);
    table.Member("ButtonKey", &P::_buttonKey);
}

// The keys come by value, so a subclass may hand back the popup's own _titleKey or _buttonKey:
// they are copied before the members are overwritten.
void CommonInfoPopup::Configure(std::string titleKey, std::string messageKey, std::string buttonKey)
{
    _titleKey = std::move(titleKey);
    _messageKey = std::move(messageKey);
    _buttonKey = std::move(buttonKey);
}

void CommonInfoPopup::Initialize()
{
    CommonPopup::Initialize();
    _title->Text = _localizer->Translate(_titleKey);
    _message->Text = _localizer->Translate(_messageKey);
    _buttonLabel->Text = _localizer->Translate(_buttonKey);
}

} // namespace Corvanne::Pimbrel
