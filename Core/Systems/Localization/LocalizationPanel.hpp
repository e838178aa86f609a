#pragma once

#include "Core/Systems/Localization/StringTableLocalizer.hpp"
#include "Core/UI/Panels/Panel.hpp"
#include "Engine/Widgets/InputField.hpp"

namespace Corvanne::Core {

// For people who check translations: shows what a key says in every language.
class LocalizationPanel final : public Panel {
public:
    using Inherits = Panel;
    void Construct(StringTableLocalizer& localizer) { _localizer = &localizer; }
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    void ShowTranslation();

    Handle<Button> _closeButton, _checkButton, _prevLangButton, _nextLangButton;
    Handle<InputField> _inputKey;
    Handle<Label> _languageName, _uppercaseText, _lowercaseText;
    StringTableLocalizer* _localizer = nullptr;
};

} // namespace Corvanne::Core
