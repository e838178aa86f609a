#pragma once

#include "Modules/Common/BoosterOfferPopup.hpp"

namespace Corvanne::Core {
class PurchasesService;
}

namespace Corvanne::Pimbrel {

// More of anything that can run out, for its price or for a video. The keys name what it is.
class CommonRefillPopup final : public BoosterOfferPopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    std::string Subtitle(const Orbisk::ProductDef& product, bool isSold) const;

    Handle<Node> _adMarker; // says that it takes a video
    Handle<Label> _titleText, _subtitleText, _buttonText;
    Sprite _inAppButtonSprite, _rewardButtonSprite; // none leaves the button as it is
    Color _levelDataColor;
    std::string _titleKey = "popup.title.cells.core.template";
    std::string _subtitleKey = "get.booster.subtitle.core.template";
    std::string _subtitleKeyFree = "get.free.booster.subtitle.core.template";
    std::string _boosterNameKey = "cells.booster.core.template", _buttonKey = "get.now";
    Need<Core::PurchasesService> _purchases{this};
};

} // namespace Corvanne::Pimbrel
