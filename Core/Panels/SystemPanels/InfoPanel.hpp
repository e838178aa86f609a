#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Keys of texts, or texts themselves. An empty one leaves the panel's own.
struct InfoPanelArgs {
    std::string TitleKey, MessageKey, ButtonTextKey;
};

// Tells the player something that only needs an OK.
class InfoPanel final : public PopupWithArguments<InfoPanelArgs, Popup::Result> {
public:
    using Args = InfoPanelArgs;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;

private:
    Handle<Button> _okButton;
    Handle<Label> _title, _message, _buttonLabel;
    std::string _titleKey, _messageKey, _buttonTextKey;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
