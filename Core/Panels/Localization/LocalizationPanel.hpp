#pragma once

#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/Panel.hpp"
#include "Engine/Widgets/InputField.hpp"

namespace Corvanne::Core {

// For people who check translations: shows what a key says in every language.
class LocalizationPanel final : public Panel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    void ShowTranslation();

    Handle<Button> _closeButton, _checkButton, _prevLangButton, _nextLangButton;
    Handle<InputField> _inputKey;
    Handle<Label> _languageName, _uppercaseText, _lowercaseText;
    Need<StringTableLocalizer> _localizer{this};
};

} // namespace Corvanne::Core
