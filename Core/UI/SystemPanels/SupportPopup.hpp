/*
 * Declares a popup that answers with a SupportResult, which its two buttons decide between.
 */
#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Closed is what the cancel button gives, and NeedSupport the support button.
enum class SupportResult { Closed, NeedSupport };

// Asks whether the player needs help.
class SupportPopup : public PopupWith<SupportResult> {
public:
    using Result = SupportResult;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    // Default keys, which can be replaced through Describe.
    std::string _titleKey = "contact.us.title", _supportButtonKey = "contact.us.yes.button",
                _cancelButtonKey = "contact.us.no.button";
    // Initialize uses these labels and buttons unchecked, so they all have to be set.
    Handle<Label> _title, _supportButtonLabel, _cancelButtonLabel;
    Handle<Button> _cancelButton, _supportButton;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
