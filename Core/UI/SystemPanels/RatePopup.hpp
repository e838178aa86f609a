/*
 * Declares a popup that answers with a RateResult, and the translation keys it uses by default.
 */
#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Closed comes first, so it is also the value of a zero-initialised result.
enum class RateResult { Closed, RateSuccess };

// Asks whether the player wants to rate the game.
class RatePopup : public PopupWith<RateResult> {
public:
    using Result = RateResult;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    // Defaults that Describe lets a template replace.
    std::string _titleKey = "rate.review.title", _closeButtonKey = "rate.review.no.button",
                _rateButtonKey = "rate.review.yes.button";
    // May be empty.
    Handle<Button> _rateButton;
    Handle<Label> _title, _closeButtonLabel, _rateButtonLabel;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
