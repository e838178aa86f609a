/*
 * Fills the alert's texts from translation keys, once, when the panel is initialised.
 */
#include "Core/UI/SystemPanels/ContactUsAlertPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ContactUsAlertPanel);

void ContactUsAlertPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("TitleKey", &ContactUsAlertPanel::_titleKey);
    table.Member("DescriptionKey", &ContactUsAlertPanel::_descriptionKey);
    table.Member("CloseButtonKey", &ContactUsAlertPanel::_closeButtonKey);
    table.Member("Title", &ContactUsAlertPanel::_title).Required();
    table.Member("Description", &ContactUsAlertPanel::_description).Required();
    // Not required, so a template may do without this label and Initialize checks for it.
    table.Member("CloseButtonLabel", &ContactUsAlertPanel::_closeButtonLabel);
}

void ContactUsAlertPanel::Initialize()
{
    Panel::Initialize();
    _title->Text = _localizer->Translate(_titleKey);
    if (_closeButtonLabel)
        _closeButtonLabel->Text = _localizer->Translate(_closeButtonKey);
    // The address from the configuration goes in as an argument, so it can change without touching
    // the translations.
    _description->Text = _localizer->Translate(_descriptionKey, {_socialConfig->MailAddress});
}

} // namespace Corvanne::Core
