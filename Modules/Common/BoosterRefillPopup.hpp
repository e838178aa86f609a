#pragma once

#include "Modules/Common/BoosterOfferPopup.hpp"

namespace Corvanne::Pimbrel {

// More of a booster that has run out, for money or for a video.
class BoosterRefillPopup final : public BoosterOfferPopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Node> _adMarker; // says that it takes a video
    Handle<Label> _titleText, _subtitleText, _buttonText;
    Color _levelDataColor;
    std::string _titleKey = "pimbrel.popup.undo.title";
    std::string _subtitleInAppKey = "pimbrel.popup.inapp.subtitle", _buttonInAppKey = "pimbrel.popup.inapp.button";
    std::string _subtitleRewardKey = "pimbrel.popup.reward.subtitle", _buttonRewardKey = "pimbrel.popup.reward.button";
};

} // namespace Corvanne::Pimbrel
