/*
 * Puts the given or the panel's own texts into its labels and closes with Ok when the button is
 * tapped.
 */
#include "Core/Panels/SystemPanels/InfoPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(InfoPanel);

void InfoPanel::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("OkButton", &InfoPanel::_okButton).Required();
    table.Member("Title", &InfoPanel::_title);
    table.Member("Message", &InfoPanel::_message);
    table.Member("ButtonLabel", &InfoPanel::_buttonLabel);
    table.Member("TitleKey", &InfoPanel::_titleKey);
    table.Member("MessageKey", &InfoPanel::_messageKey);
    table.Member("ButtonTextKey", &InfoPanel::_buttonTextKey);
}

void InfoPanel::ArgumentsUpdated()
{
    // A given key replaces the stored one, so it also serves later updates: after "a", an empty
    // key shows "a" again. A missing label is skipped, but its key is still stored.
    auto show = [this](std::string& key, const std::string& given, const Handle<Label>& label) {
        if (!given.empty())
            key = given;
        if (label && !key.empty())
            label->Text = _localizer->TranslateOrKeep(key);
    };
    show(_titleKey, Arguments.TitleKey, _title);
    show(_messageKey, Arguments.MessageKey, _message);
    show(_buttonTextKey, Arguments.ButtonTextKey, _buttonLabel);
}

void InfoPanel::Initialize()
{
    PopupWithArguments::Initialize();
    _disposers += _okButton->Clicked().Subscribe([this] {
        // A tap while the panel is already hiding must not give a second result.
        if (IsShownOrShowing(State()))
            HideWithResult(Popup::Result::Ok);
    });
}

} // namespace Corvanne::Core
