/*
 * Declares the popup's text keys, labels and buttons, which Describe exposes by name and
 * Initialize fills and connects.
 */
#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Asks whether the player really wants to leave.
class ExitPopup final : public Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    // Defaults, so the keys may be left out where the labels and buttons may not.
    std::string _titleKey = "popup.exit.title", _descriptionKey = "popup.exit.subtitle",
                _cancelButtonKey = "button.cancel", _quitButtonKey = "button.quit";
    Handle<Label> _titleTMP, _descriptionTMP, _cancelButtonTMP, _quitButtonTMP;
    Handle<Button> _cancelButton, _quitButton;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
