#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/RatePopup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// The question for a rating with a title of its own.
class RatePopupWithHeader final : public RatePopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Label> _header, _noButton;
    std::string _headerKey = "rate.us.core.template", _noButtonKey = "rate.review.no.button";
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
