/*
 * Fills a label with a translated text that has the mail address from the settings put in.
 */
#include "Core/Money/Social/ContactUsAlertPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ContactUsAlertPanel);

void ContactUsAlertPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("DescriptionKey", &ContactUsAlertPanel::_descriptionKey);
    // Required, because Initialize writes to the label without checking it.
    table.Member("Description", &ContactUsAlertPanel::_description).Required();
}

void ContactUsAlertPanel::Initialize()
{
    Panel::Initialize();
    _description->Text = _localizer->Translate(_descriptionKey, {_socialConfig->MailAddress});
}

} // namespace Corvanne::Core
