/*
 * Shows the text of a typed key and steps through the languages. The check, previous and next
 * buttons all end in ShowTranslation, which reads the selection and the input field afresh.
 * Stepping works on the localizer's own tables, so it changes and stores the language of the whole
 * game, not just of this panel.
 */
#include "Core/Panels/Localization/LocalizationPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(LocalizationPanel);

void LocalizationPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("CloseButton", &LocalizationPanel::_closeButton).Required();
    table.Member("CheckButton", &LocalizationPanel::_checkButton).Required();
    table.Member("PrevLangButton", &LocalizationPanel::_prevLangButton).Required();
    table.Member("NextLangButton", &LocalizationPanel::_nextLangButton).Required();
    table.Member("InputKey", &LocalizationPanel::_inputKey).Required();
    table.Member("LanguageName", &LocalizationPanel::_languageName).Required();
    table.Member("UppercaseText", &LocalizationPanel::_uppercaseText).Required();
    table.Member("LowercaseText", &LocalizationPanel::_lowercaseText).Required();
}

void LocalizationPanel::Initialize()
{
    Panel::Initialize();
    _languageName->Text = _localizer->Tables().Selected().Name;
    // Initialize runs at each show. Panel::DeInitialize clears _disposers, without which a panel
    // shown twice would answer one click twice.
    _disposers += _checkButton->Clicked().Subscribe([this] { ShowTranslation(); });
    _disposers += _prevLangButton->Clicked().Subscribe([this] {
        _localizer->Tables().SelectPrevious();
        ShowTranslation();
    });
    _disposers += _nextLangButton->Clicked().Subscribe([this] {
        _localizer->Tables().SelectNext();
        ShowTranslation();
    });
    _disposers += _closeButton->Clicked().Subscribe([this] { Hide(); });
}

void LocalizationPanel::ShowTranslation()
{
    _languageName->Text = _localizer->Tables().Selected().Name;
    // A key without a text appears as itself, because Translate hands it back.
    _uppercaseText->Text = _lowercaseText->Text = _localizer->Translate(_inputKey->Text);
}

} // namespace Corvanne::Core
